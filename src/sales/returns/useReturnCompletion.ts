import { useState } from 'react';
import { returnSplit, returnSplitText } from '../../customers/returnSplit';
import { logFailure } from '../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { anotherStoreIsOpen } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { SalesReturnService } from '../../server/services/SalesReturnService';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { Sale, SalesReturn, SalesReturnItem, Store } from '../../state/records';
import { resetNewSalesReturnData } from '../../state/slices/newSalesReturnDataSlice';
import { addSalesReturn } from '../../state/slices/salesReturnsSlice';
import { store as appStore } from '../../state/store';
import { isAccepted, showMessage, useAppNavigation, useWrite } from '../../ui';
import { createNewSalesReturn } from './returnLines';
import { unsettledReturns } from './unsettledReturns';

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
  const leave = () => navigation.pop(2);

  async function send(storeId: RecordId, toSend: SalesReturn): Promise<Answer> {
    if (unsettledReturns.has(toSend)) {
      unsettledReturns.mark(toSend, { onItsWay: true });
      await loadSalesReturns(storeId);
      const salesReturn = unsettledReturns.findMade(toSend, knownReturns());
      if (salesReturn) return { success: true, data: { salesReturn } };
    }
    unsettledReturns.sending(toSend, knownReturns());
    return SalesReturnService.makeSalesReturn(storeId, toSend);
  }

  /** Ends when the user has been told, and may have left the screen. */
  async function saved({ sale, store }: ReturnToSave, data: Answer['data']): Promise<void> {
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

  const save = async (toSave: ReturnToSave) => {
    const { sale, lines, reason, store } = toSave;
    const { storeId } = store;
    const toSend: SalesReturn = {
      ...createNewSalesReturn(),
      storeId,
      saleId: Number(sale.saleId),
      returnReason: reason,
      salesReturnItems: lines,
    };
    if (unsettledReturns.isOnItsWay(toSend)) {
      showMessage('This return is already being saved, please wait.');
      return;
    }
    const settle = (data: Answer['data']) => {
      unsettledReturns.settled(toSend);
      return saved(toSave, data);
    };
    await write.run(() => send(storeId, toSend), {
      judge: (answer) => (!isAccepted(answer) ? 'refused' : answer.data ? 'done' : 'unknown'),
      done: ({ data }) => settle(data),
      refused: (answer) => {
        // A service that broke down, or a gateway in front of it, can't say that nothing was recorded.
        if ((answer.httpStatus ?? 0) >= 500) unsettledReturns.mark(toSend, { onItsWay: false });
        else unsettledReturns.settled(toSend);
        showMessage(apiErrorText(answer, SAVE_FAILED));
      },
      unknown: async (error) => {
        logFailure('The return could not be saved', error);
        unsettledReturns.mark(toSend, { onItsWay: false });
        void refreshStock(storeId);
        await loadSalesReturns(storeId).catch(() => {});
        const salesReturn = unsettledReturns.findMade(toSend, knownReturns());
        if (salesReturn) await settle({ salesReturn });
        else showMessage(SAVE_FAILED);
      },
      late: ({ data }) => {
        if (unsettledReturns.has(toSend)) void settle(data);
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
