import { openInAppBrowser } from '../../platform/inAppBrowser';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import { showMessage, useWrite } from '../../ui';

const FAILED = "Couldn't export your customers. Please try again.";

/** Has the service write the store's customers into a file, and opens it. */
export function useCustomerExport(storeId: RecordId | undefined) {
  const { busy, run } = useWrite();
  const noAnswer = (error: unknown) => {
    logFailure('Could not export the customers', error);
    showMessage("Couldn't export your customers. Check your connection and try again.");
  };
  const exportCustomers = () => {
    if (storeId === undefined) return;
    void run(() => CustomerService.exportCustomers(storeId), {
      done: ({ data }) => {
        // Ends only when the user closes the file, so the button doesn't wait for it.
        if (data?.reportUrl) openInAppBrowser(data.reportUrl).catch(noAnswer);
        else showMessage(FAILED);
      },
      refused: (answer) => showMessage(apiErrorText(answer, FAILED)),
      unknown: noAnswer,
    });
  };
  return { exporting: busy, exportCustomers };
}
