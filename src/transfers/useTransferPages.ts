import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import type { ApiEnvelope } from '../server/envelope';
import type { TransferPage } from '../server/services/payloads';
import type { StockTransferRow } from '../state/records';
import { readData, usePagedList } from '../ui';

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
    question: null,
    readPage: async (page) => {
      const { stockTransfers = [], pagination } = readData(await ask(page), refused);
      return { rows: stockTransfers, total: pagination?.total };
    },
    idOf: transferId,
    failure,
  });
  const { load } = list;
  useFocusEffect(
    useCallback(() => {
      if (storeId > 0) void load('replace');
    }, [storeId, load]),
  );
  return {
    list,
    /** The page that failed: the first one while nothing is shown, else the next. */
    retry: () => void load(list.rows.length === 0 ? 'replace' : 'append'),
  };
}
