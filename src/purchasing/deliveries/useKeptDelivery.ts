import { useEffect, useRef, useState } from 'react';
import type { RecordId } from '../../state/ids';
import type { Purchase } from '../../state/records';
import { useNetworkStatus } from '../../ui';
import { keptReceiptNote } from './deliveryTexts';
import { deliveryIds, findKeptReceipt } from './receipts';
import { useActivePurchaseReload } from './useActivePurchaseReload';

/**
 * The id that the next delivery of a purchase is saved under. An earlier delivery whose answer never came
 * may have been recorded: that is found out first, as only then is it clear what is still to come.
 */
export function useKeptDelivery(
  storeId: RecordId,
  { purchaseId }: Purchase,
  onChecked: (fresh: Purchase) => void,
) {
  const { isOffline } = useNetworkStatus();
  const reload = useActivePurchaseReload();
  const [opening] = useState(() => deliveryIds.opening(storeId, purchaseId));
  const [clientReceiptId, setClientReceiptId] = useState(opening.id);
  const [check, setCheck] = useState<'checking' | 'failed' | 'done'>(
    opening.kept ? 'checking' : 'done',
  );
  const [note, setNote] = useState<string | null>(null);
  const looking = useRef(false);

  const look = useRef(async () => {});
  look.current = async () => {
    looking.current = true;
    const fresh = await reload();
    looking.current = false;
    if (!fresh) return setCheck('failed');
    const recorded = findKeptReceipt(fresh.receipts, opening.id);
    if (recorded) {
      deliveryIds.answered(storeId, purchaseId, 'done');
      setClientReceiptId(deliveryIds.opening(storeId, purchaseId).id);
      setNote(keptReceiptNote(recorded));
    }
    onChecked(fresh);
    setCheck('done');
  };
  useEffect(() => {
    if (check === 'checking' && !isOffline && !looking.current) void look.current();
  }, [check, isOffline]);

  return { clientReceiptId, check, note, checkAgain: () => setCheck('checking') };
}
