import type { ApiEnvelope } from '../../../server/envelope';
import type { ReportAnswer } from '../../../server/services/payloads';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { judgeSent } from '../../feedback/judgeAnswers';
import { openFile } from '../../feedback/openFile';
import { useSending } from '../../feedback/useSending';

/** Has the service write all of the store's customers or suppliers into a file, and opens it. */
export function useContactExport(
  /** "customers". */
  nouns: string,
  send: (storeId: RecordId) => Promise<ApiEnvelope<ReportAnswer>>,
): { exporting: boolean; exportAll: () => void } {
  const storeId = useOpenStore()?.storeId;
  const { busy, run } = useSending();
  const failed = `Couldn't export your ${nouns}.`;
  const lost = `${failed} Check your connection and try again.`;
  const exportAll = () => {
    if (storeId === undefined) return;
    void run(() => send(storeId), {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.reportUrl)),
      done: ({ data }) => data && openFile(data.reportUrl, lost),
      refused: `${failed} Please try again.`,
      lost,
      log: `Could not export the ${nouns}`,
    });
  };
  return { exporting: busy, exportAll };
}
