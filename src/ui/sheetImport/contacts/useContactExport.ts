import type { ApiEnvelope } from '../../../server/envelope';
import type { ReportAnswer } from '../../../server/services/payloads';
import type { RecordId } from '../../../state/ids';
import { useOpenStore } from '../../../state/openStore';
import { fileOutcomes } from '../../feedback/openFile';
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
  const exportAll = () => {
    if (storeId === undefined) return;
    const outcomes = fileOutcomes(
      `Could not export the ${nouns}`,
      `${failed} Please try again.`,
      `${failed} Check your connection and try again.`,
    );
    void run(() => send(storeId), outcomes);
  };
  return { exporting: busy, exportAll };
}
