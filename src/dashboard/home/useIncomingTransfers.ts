import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import {
  showsIncomingTransfers,
  TRANSFER_RECEIVE_FEATURE,
} from '../../centers/transfers/transferTabs';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { idAsNumber, type RecordId } from '../../state/ids';

/** How many transfers from other stores wait to be received, asked each time the screen gains focus. */
export function useIncomingTransfers(storeId: RecordId | undefined): {
  count: number | null;
  ask: () => Promise<void>;
} {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  const maySee = showsIncomingTransfers(isOwner, canUserDo(TRANSFER_RECEIVE_FEATURE));
  const [count, setCount] = useState<number | null>(null);
  const latest = useRef(0);
  const id = maySee ? idAsNumber(storeId) : null;

  const ask = useCallback(async () => {
    latest.current += 1;
    const asked = latest.current;
    const answered = id ? await countOf(id) : null;
    if (asked === latest.current) setCount(answered);
  }, [id]);
  useFocusEffect(useCallback(() => void ask(), [ask]));
  return { count, ask };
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
