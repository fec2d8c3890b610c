import type { ApiEnvelope } from '../server/envelope';
import type { TransferPage } from '../server/services/payloads';
import type { StockTransferRow } from '../state/records';
import { readData, useOnReturn, usePagedList } from '../ui';

export const transferId = (row: StockTransferRow) => row.stockTransferId;

interface Settings {
  storeId: number;
  ask: (page: number) => Promise<ApiEnvelope<TransferPage>>;
  /** "Could not load the transfers." */
  refused: string;
  failure: string;
}

/** Transfers page by page, read anew whenever the user comes back: others handle them meanwhile. */
export function useTransferPages({ storeId, ask, refused, failure }: Settings) {
  const list = usePagedList<StockTransferRow>({
    question: storeId > 0 ? String(storeId) : null,
    readPage: async (page) => {
      const { stockTransfers = [], pagination } = readData(await ask(page), refused);
      return { rows: stockTransfers, total: pagination?.total };
    },
    idOf: transferId,
    failure,
  });
  useOnReturn(() => {
    if (storeId > 0) void list.load();
  });
  return list;
}
