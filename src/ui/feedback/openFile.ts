import { openInAppBrowser } from '../../platform/inAppBrowser';
import { logFailure } from '../../platform/log';
import { showMessage } from './messages';

/** Shows a file that the service has made. On phones it stays open until the user closes it, so nothing waits for it. */
export function openFile(address: string, failure: string): void {
  openInAppBrowser(address).catch((error) => {
    logFailure('Could not open the file', error);
    showMessage(failure);
  });
}
