import { useEffect, useRef, useState } from 'react';
import type { RecordId } from '../../state/ids';
import type { Purchase } from '../../state/records';
import { useNetworkStatus, useReading } from '../../ui';
import { keptReceiptNote } from './deliveryTexts';
import { deliveryIds, findKeptReceipt } from './receipts';
import { useActivePurchaseReload } from './useActivePurchaseReload';

interface Settings {
  /** The delivery on the screen has been sent, and no answer has come. */
  isOpen: boolean;
  /** What is still to come is known again after an earlier delivery. */
  onChecked: (fresh: Purchase) => void;
  /** The service refused the delivery on the screen because it had recorded it before. */
  onFound: (fresh: Purchase) => void;
}

/**
 * The id that the next delivery of a purchase is saved under. An earlier delivery whose answer never came
 * may have been recorded: that is found out first, as only then is it clear what is still to come.
 */
export function useKeptDelivery(
  storeId: RecordId,
  { purchaseId }: Purchase,
  { isOpen, onChecked, onFound }: Settings,
) {
  const { isOffline } = useNetworkStatus();
  const [clientReceiptId, setClientReceiptId] = useState('');
  const [step, setStep] = useState<'recalling' | 'checking' | 'done'>('recalling');
  const [note, setNote] = useState<string | null>(null);

  useEffect(() => {
    let left = false;
    void deliveryIds.recall(storeId).then(() => {
      if (left) return;
      const { id, kept } = deliveryIds.opening(storeId, purchaseId);
      setClientReceiptId(id);
      setStep(kept ? 'checking' : 'done');
    });
    return () => {
      left = true;
    };
  }, [storeId, purchaseId]);

  const isChecking = step === 'checking';
  const {
    data: fresh,
    error,
    reload,
  } = useReading({
    question: isChecking && !isOffline ? clientReceiptId : null,
    read: useActivePurchaseReload(),
    failure: 'Could not reload the purchase',
  });
  const take = useRef((_: Purchase) => {});
  take.current = (read) => {
    const recorded = findKeptReceipt(read.receipts, clientReceiptId);
    if (!isChecking && !recorded) return;
    if (recorded) {
      deliveryIds.answered(storeId, purchaseId, 'done');
      setClientReceiptId(deliveryIds.opening(storeId, purchaseId).id);
      setNote(keptReceiptNote(recorded));
    }
    if (isChecking) onChecked(read);
    else onFound(read);
    setStep('done');
  };
  useEffect(() => {
    if (fresh && !isOpen) take.current(fresh);
  }, [fresh, isOpen]);

  const check: typeof step | 'failed' = isChecking && error ? 'failed' : step;
  return { clientReceiptId, check, note, reload };
}
