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
  const [clientReceiptId, setClientReceiptId] = useState('');
  const [check, setCheck] = useState<'recalling' | 'checking' | 'failed' | 'done'>('recalling');
  const [note, setNote] = useState<string | null>(null);
  const looking = useRef(false);

  useEffect(() => {
    let left = false;
    void deliveryIds.recall(storeId).then(() => {
      if (left) return;
      const { id, kept } = deliveryIds.opening(storeId, purchaseId);
      setClientReceiptId(id);
      setCheck(kept ? 'checking' : 'done');
    });
    return () => {
      left = true;
    };
  }, [storeId, purchaseId]);

  const look = useRef(async () => {});
  look.current = async () => {
    looking.current = true;
    const fresh = await reload();
    looking.current = false;
    if (!fresh) return setCheck('failed');
    const recorded = findKeptReceipt(fresh.receipts, clientReceiptId);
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
