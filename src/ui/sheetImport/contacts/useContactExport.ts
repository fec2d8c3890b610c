import { openInAppBrowser } from '../../../platform/inAppBrowser';
import { logFailure } from '../../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../../server/envelope';
import type { ReportAnswer } from '../../../server/services/payloads';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { showMessage } from '../../feedback/messages';
import { useWrite } from '../../feedback/useWrite';
import { doneWhen } from '../../feedback/writeOutcomes';

/** Has the service write all of the store's customers or suppliers into a file, and opens it. */
export function useContactExport(
  /** "customers". */
  nouns: string,
  send: (storeId: RecordId) => Promise<ApiEnvelope<ReportAnswer>>,
): { exporting: boolean; exportAll: () => void } {
  const storeId = useOpenStore()?.storeId;
  const { busy, run } = useWrite();
  const failed = `Couldn't export your ${nouns}.`;
  const lost = (error: unknown) => {
    logFailure(`Could not export the ${nouns}`, error);
    showMessage(`${failed} Check your connection and try again.`);
  };
  const exportAll = () => {
    if (storeId === undefined) return;
    void run(() => send(storeId), {
      judge: doneWhen(({ success, data }) => success === true && Boolean(data?.reportUrl)),
      done: ({ data }) => {
        // Ends only when the user closes the file, so the button doesn't wait for it.
        if (data) openInAppBrowser(data.reportUrl).catch(lost);
      },
      refused: (answer) => {
        const text = `${failed} Please try again.`;
        showMessage(answer.success === true ? text : apiErrorText(answer, text));
      },
      unknown: lost,
    });
  };
  return { exporting: busy, exportAll };
}
