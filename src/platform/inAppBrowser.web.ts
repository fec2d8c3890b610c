import * as WebBrowser from 'expo-web-browser';
import { systemAlert } from './alert';
import { openAddress } from './links';

// A sign-in window that has come back hands its address to the page that opened it, and is closed.
WebBrowser.maybeCompleteAuthSession();

export async function openInAppBrowser(url: string): Promise<void> {
  if (await openAddress(url)) return;
  // Browsers open pages only right after a press: a file that took its time needs another one.
  const pressed = await systemAlert({
    title: 'Ready to open',
    message: 'Your browser opens it when you press Open.',
    choices: [
      { key: 'cancel', label: 'Cancel' },
      { key: 'open', label: 'Open' },
    ],
    dismissible: true,
  });
  if (pressed === 'open' && !(await openAddress(url))) {
    throw new Error('The browser did not open the page.');
  }
}

/** As on the phone, but a page can only come back to its own site: same path, the page's origin. */
export async function signInWithBrowser(url: string, returnUrl: string): Promise<string | null> {
  const ownReturnUrl = returnUrl.replace(/^[^:]+:\/\//, `${window.location.origin}/`);
  const result = await WebBrowser.openAuthSessionAsync(url, ownReturnUrl);
  return result.type === 'success' && result.url ? result.url : null;
}
