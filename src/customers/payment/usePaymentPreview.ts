import { useEffect, useState } from 'react';
import { apiErrorText } from '../../server/envelope';
import { owesAskedFor } from '../../server/loader/customerOwes';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import type { PaymentPreview } from '../../state/records';

const TYPING_PAUSE_MS = 300;

interface Preview {
  question: string;
  preview?: PaymentPreview;
  error?: string;
}

/**
 * Asks what an amount would pay off, once the typing pauses; null asks nothing. The same amount pays off
 * something else when what is owed has changed.
 */
export function usePaymentPreview(
  storeId: RecordId,
  customerId: RecordId,
  amount: string | null,
  owed: number | null,
): Pick<Preview, 'preview' | 'error'> {
  const [shown, setShown] = useState<Preview | null>(null);
  const question = `${amount} of ${owed}`;

  useEffect(() => {
    if (amount === null) return;
    let overtaken = false;
    const ask = async () => {
      const owes = owesAskedFor(storeId, customerId);
      const answer = await CustomerService.previewPayment(storeId, customerId, amount);
      if (overtaken) return;
      const { success, data } = answer;
      const owesAfter = owes.withoutUnsent(data?.owesAfter, -Number(amount));
      setShown(
        success && data
          ? { question, preview: { ...data, owesAfter } }
          : { question, error: apiErrorText(answer, "Couldn't work out what this pays off.") },
      );
    };
    // Without an answer the payment can still be saved, so nothing is said.
    const timer = setTimeout(() => ask().catch(() => {}), TYPING_PAUSE_MS);
    return () => {
      overtaken = true;
      clearTimeout(timer);
    };
  }, [storeId, customerId, amount, question]);

  return amount !== null && shown?.question === question ? shown : {};
}
