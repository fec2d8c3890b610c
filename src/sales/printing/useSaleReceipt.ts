/*
 * Connects a sale's receipt to printing and to PDF sharing, both for the store that is open.
 * `printReceipt` only describes the job and leaves the version check, the update question and
 * errors to `useReceiptPrinter`. Sharing starts from that question or directly through
 * `shareReceipt`.
 */
import { useState } from 'react';
import { useOpenStore } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { printingAppLauncher } from './printingAppLauncher';
import { receiptKindForSale } from './printRules';
import { generateAndShareReceipt } from './shareReceipt';
import { useReceiptPrinter } from './useReceiptPrinter';

interface ReceiptOf {
  sale: Sale;
  /** The service makes the PDF, and only of sales that it has. */
  sent: boolean;
  customerOwes?: string | null;
}

/** Prints a sale's receipt, or shares it as a PDF. `say` shows how that went. */
export function useSaleReceipt(say: (text: string) => void) {
  const store = useOpenStore();
  const { print, printing, promptProps } = useReceiptPrinter(say);
  const [sharing, setSharing] = useState(false);

  async function shareReceipt(sale: Sale) {
    if (!store) {
      say('Sale or store information is missing');
      return;
    }
    setSharing(true);
    // The flag is cleared without a `finally`, which relies on this call not rejecting; otherwise
    // `sharing` would stay true.
    await generateAndShareReceipt(sale, store, say, say);
    setSharing(false);
  }

  function printReceipt({ sale, sent, customerOwes }: ReceiptOf) {
    if (!store) {
      say('Sale or store information is missing');
      return;
    }
    print({
      receipt: receiptKindForSale(sale),
      // With null, `printedSale` leaves the balance out of what the app is sent.
      send: (takesBalance) =>
        printingAppLauncher.printReceipt(sale, store, {
          customerOwes: takesBalance ? customerOwes : null,
        }),
      share: sent ? () => shareReceipt(sale) : undefined,
    });
  }

  return { printReceipt, printing, shareReceipt, sharing, promptProps };
}
