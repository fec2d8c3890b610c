import { useState } from 'react';
import { useLive } from '../../ui';
import type { PrinterUpdateDialogProps } from './PrinterUpdateDialog';
import { printingAppLauncher } from './printingAppLauncher';
import { type PrinterUpdateChoice, printerUpdateChoices, type ReceiptKind } from './printRules';

export interface ReceiptPrintJob {
  receipt: ReceiptKind;
  /**
   * Starts the printing app. `takesBalance` is false when the cashier prints on an app that is too old
   * to be told what the customer owes.
   */
  send: (takesBalance: boolean) => Promise<void>;
  /** Hands the receipt over another way, where there is one. */
  share?: () => unknown;
}

/**
 * Prints receipts, one at a time. The screen shows `<PrinterUpdateDialog {...promptProps} />`, which
 * opens when the printing app is too old, and says with `onError` what went wrong.
 */
export function useReceiptPrinter(onError: (text: string) => void): {
  print: (job: ReceiptPrintJob) => void;
  printing: boolean;
  promptProps: PrinterUpdateDialogProps;
} {
  const [printing, setPrinting, printingNow] = useLive(false);
  const [asked, setAsked] = useState<ReceiptPrintJob | null>(null);
  // Outlives the question, so that the dialog doesn't fall in while it fades.
  const [choices, setChoices] = useState<PrinterUpdateChoice[]>([]);
  const [updating, setUpdating, updatingNow] = useLive(false);

  async function send(job: ReceiptPrintJob, takesBalance: boolean) {
    if (printingNow.current) return;
    setPrinting(true);
    try {
      await job.send(takesBalance);
    } catch (error) {
      onError(printingAppLauncher.printErrorText(error));
    } finally {
      setPrinting(false);
    }
  }

  function ask(job: ReceiptPrintJob) {
    setChoices(printerUpdateChoices(job.receipt, { canShare: job.share !== undefined }));
    setAsked(job);
  }

  async function update(job: ReceiptPrintJob) {
    setUpdating(true);
    try {
      const problem = await printingAppLauncher.openPrintingAppUpdate();
      // The question about another receipt may have come up meanwhile.
      setAsked((current) => (current === job ? null : current));
      if (problem) onError(problem);
    } finally {
      setUpdating(false);
    }
  }

  function choose(choice: PrinterUpdateChoice) {
    if (!asked || updatingNow.current) return;
    if (choice === 'update') {
      void update(asked);
      return;
    }
    setAsked(null);
    if (choice === 'share') asked.share?.();
    else void send(asked, false);
  }

  return {
    print(job) {
      if (printingNow.current) return;
      if (printingAppLauncher.checkBeforePrinting(job.receipt) === 'ask-update') ask(job);
      else void send(job, true);
    },
    printing,
    promptProps: {
      visible: asked !== null,
      choices,
      busy: updating,
      onChoose: choose,
      onDismiss: () => setAsked(null),
    },
  };
}
