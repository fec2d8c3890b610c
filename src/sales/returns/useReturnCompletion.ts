import { useRef, useState } from 'react';
import { returnSplit, returnSplitText } from '../../customers/returnSplit';
import { logFailure } from '../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { anotherStoreIsOpen } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { SalesReturnService } from '../../server/services/SalesReturnService';
import { sameAsTexts } from '../../state/ids';
import type { Sale, SalesReturn, SalesReturnItem, Store } from '../../state/records';
import { resetNewSalesReturnData } from '../../state/slices/newSalesReturnDataSlice';
import { addSalesReturn } from '../../state/slices/salesReturnsSlice';
import { store as appStore } from '../../state/store';
import { isAccepted, showMessage, useAppNavigation, useWrite } from '../../ui';
import { findLostReturn, type LostReturn } from './lostReturn';
import { createNewSalesReturn } from './returnLines';

const SAVE_FAILED = 'An error occurred while saving the sale!';
const TIME_TO_READ_MS = 2000;

type Answer = ApiEnvelope<{ salesReturn?: SalesReturn }>;

interface ReturnToSave {
  sale: Sale;
  lines: SalesReturnItem[];
  reason: string;
  store: Store;
}

const knownReturns = () => appStore.getState().salesReturns.salesReturns;

/** Saves a return and tells how the money goes back. */
export function useReturnCompletion() {
  const navigation = useAppNavigation();
  const write = useWrite();
  const { loadSalesReturns, loadCustomers, refreshStock } = useAppDataLoader();
  const [outcome, setOutcome] = useState<string | null>(null);
  const lost = useRef<LostReturn | null>(null);
  const leave = () => navigation.pop(2);

  async function send({ sale, lines, reason, store }: ReturnToSave): Promise<Answer> {
    if (lost.current) {
      await loadSalesReturns(store.storeId);
      const salesReturn = findLostReturn(lost.current, knownReturns());
      if (salesReturn) return { success: true, data: { salesReturn } };
    }
    const sent: SalesReturn = {
      ...createNewSalesReturn(),
      storeId: store.storeId,
      saleId: Number(sale.saleId),
      returnReason: reason,
      salesReturnItems: lines,
    };
    const idsBefore = new Set(knownReturns().map(({ salesReturnId }) => salesReturnId));
    lost.current = { sent, idsBefore };
    return SalesReturnService.makeSalesReturn(store.storeId, sent);
  }

  /** Ends when the user has been told, and may have left the screen. */
  async function saved({ sale, store }: ReturnToSave, data: Answer['data']): Promise<void> {
    lost.current = null;
    const { storeId } = store;
    if (anotherStoreIsOpen(storeId)) return;
    const made = data?.salesReturn;
    if (made && !knownReturns().some(({ salesReturnId }) => salesReturnId === made.salesReturnId)) {
      appStore.dispatch(addSalesReturn(made));
    }
    const { referenceSale } = appStore.getState().newSalesReturnDataSlice;
    // By now the cashier may be at work on the return of another sale.
    if (sameAsTexts(referenceSale?.saleId, sale.saleId)) {
      appStore.dispatch(resetNewSalesReturnData());
    }
    void refreshStock(storeId);
    // Puts the new return where the service has it: on top.
    loadSalesReturns(storeId).catch(() => {});
    const split = returnSplit(data);
    if (split && split.onAccount > 0) loadCustomers(storeId).catch(() => {});

    const customer = sale.customer?.customerName?.trim() || 'the customer';
    const text = returnSplitText(split, customer, store.storeCurrency ?? '');
    if (text && write.inFocus()) {
      setOutcome(text);
      return;
    }
    showMessage(text ?? 'Sales Return Successfully Made');
    await write.leave(leave, TIME_TO_READ_MS);
  }

  const save = (toSave: ReturnToSave) => {
    const { storeId } = toSave.store;
    return write.run(() => send(toSave), {
      judge: (answer) => (!isAccepted(answer) ? 'refused' : answer.data ? 'done' : 'unknown'),
      done: ({ data }) => saved(toSave, data),
      refused: (answer) => {
        lost.current = null;
        showMessage(apiErrorText(answer, SAVE_FAILED));
      },
      unknown: async (error) => {
        logFailure('The return could not be saved', error);
        void refreshStock(storeId);
        await loadSalesReturns(storeId).catch(() => {});
        const salesReturn = lost.current && findLostReturn(lost.current, knownReturns());
        if (salesReturn) await saved(toSave, { salesReturn });
        else showMessage(SAVE_FAILED);
      },
      late: ({ data }) => {
        if (lost.current) void saved(toSave, data);
      },
    });
  };

  return {
    save,
    busy: write.busy,
    outcome,
    closeOutcome() {
      setOutcome(null);
      void write.leave(leave);
    },
  };
}
