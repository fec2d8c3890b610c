import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { StockTransferService } from '../../server/services/StockTransferService';
import { idAsNumber, type RecordId } from '../../state/ids';
import { useTransferRights } from '../useTransferRights';

/** How many transfers from other stores wait to be received, asked each time the screen gains focus. */
export function useIncomingTransfers(storeId: RecordId | undefined): {
  count: number | null;
  ask: () => Promise<void>;
  /** For whoever learns the count from elsewhere. */
  setCount: (count: number) => void;
} {
  const { mayReceive } = useTransferRights();
  const [count, setCount] = useState<number | null>(null);
  const latest = useRef(0);
  const id = mayReceive ? idAsNumber(storeId) : null;

  const ask = useCallback(async () => {
    latest.current += 1;
    const asked = latest.current;
    const answered = id ? await countOf(id) : null;
    if (asked === latest.current) setCount(answered);
  }, [id]);
  useFocusEffect(useCallback(() => void ask(), [ask]));
  return { count, ask, setCount };
}

/** A missing count only hides a notice, so why it is missing doesn't matter. */
async function countOf(storeId: number): Promise<number | null> {
  try {
    const { success, data } = await StockTransferService.incomingCount(storeId);
    return success === true && typeof data?.inTransit === 'number' ? data.inTransit : null;
  } catch {
    return null;
  }
}
