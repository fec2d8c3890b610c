import { StockTransferService } from '../../server/services/StockTransferService';
import { idAsNumber, type RecordId } from '../../state/ids';
import { useReading } from '../../ui';
import { useTransferRights } from '../useTransferRights';

/** How many transfers from other stores wait to be received, asked each time the screen gains focus. */
export function useIncomingTransfers(storeId: RecordId | undefined): {
  /** Null while nothing is known of any. */
  count: number | null;
  ask: () => Promise<void>;
  /** For whoever learns the count from elsewhere. */
  setCount: (count: number) => void;
} {
  const { mayReceive } = useTransferRights();
  const id = mayReceive ? idAsNumber(storeId) : null;
  const { data, error, reload, replace } = useReading<{ id: number | null; count: unknown }>({
    question: id ? String(id) : null,
    read: async () => {
      const { success, data } = await StockTransferService.incomingCount(Number(id));
      return { id, count: success === true ? data?.inTransit : null };
    },
    failure: 'Could not count the incoming transfers',
    onFocus: true,
  });
  const isKnown = id && error === null && data?.id === id && typeof data.count === 'number';
  return {
    count: isKnown ? Number(data.count) : null,
    ask: async () => {
      if (id) await reload();
    },
    setCount: (count) => replace({ id, count }),
  };
}
