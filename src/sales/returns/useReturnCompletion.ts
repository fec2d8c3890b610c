import { useState } from 'react';
import { returnSplit, returnSplitText } from '../../customers/returnSplit';
import { systemAlert } from '../../platform/alert';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { isInDoubt, readAgain } from '../../server/loader/keeper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { SalesReturnService } from '../../server/services/SalesReturnService';
import { useAppAccessControl } from '../../state/accessRights';
import { sameAsTexts } from '../../state/ids';
import type { Sale, SalesReturn, SalesReturnItem, Store } from '../../state/records';
import { endDraft } from '../../state/slices/draftsSlice';
import { resetNewSalesReturnData } from '../../state/slices/newSalesReturnDataSlice';
import { addSalesReturn } from '../../state/slices/salesReturnsSlice';
import { store as appStore } from '../../state/store';
import {
  hideMessage,
  judgeSent,
  paddedId,
  showMessage,
  useAppNavigation,
  useSending,
} from '../../ui';
import { createNewSalesReturn, SALES_RETURN_DRAFT, salesReturnThing } from './returnLines';
import { listedReturnIds, unsettledReturns } from './unsettledReturns';

const TIME_TO_READ_MS = 2000;

const EARLIER_ONE_UNKNOWN =
  "An earlier return from this sale got no answer, and the sales returns can't be read now to look for it. Nothing new was sent. Try again when the connection is better.";

const ASK_FIRST =
  'An earlier return from this sale got no answer. It may have been saved: ask somebody who may see the sales returns before you try again.';

export const customerOf = (sale: Sale | null): string =>
  sale?.customer?.customerName?.trim() || 'the customer';

type Answer = ApiEnvelope<{ salesReturn?: SalesReturn }>;

interface ReturnToSave {
  sale: Sale;
  lines: SalesReturnItem[];
  reason: string;
  store: Store;
}

/** Saves a return from the sale and tells how the money goes back. */
export function useReturnCompletion(sale: Sale | null) {
  const navigation = useAppNavigation();
  const sending = useSending({ things: [salesReturnThing(sale?.saleId)] });
  const { canUserDo } = useAppAccessControl();
  const { loadSalesReturns, loadCustomers, refreshStock } = useAppDataLoader();
  const [outcome, setOutcome] = useState<string | null>(null);
  const leave = () => navigation.pop(2);
  const mayList = canUserDo('salesReturn.list');

  /** Ends when the user has been told, and may have left the screen. */
  async function saved({ sale, lines, store }: ReturnToSave, data: Answer['data']): Promise<void> {
    const { storeId } = store;
    if (data?.salesReturn) dispatchForStore(storeId, addSalesReturn(data.salesReturn));
    const draft = appStore.getState().newSalesReturnDataSlice;
    // By now the cashier may be at work on another return, of this sale or the next.
    const stillShown = draft.salesReturnItems === lines;
    if (stillShown) {
      appStore.dispatch(resetNewSalesReturnData());
      appStore.dispatch(endDraft(SALES_RETURN_DRAFT));
    }
    void refreshStock(storeId);
    // Puts the new return where the service has it: on top. Whoever may not list them is given none.
    if (mayList) readAgain(storeId, loadSalesReturns);
    const split = returnSplit(data);
    if (split && split.onAccount > 0) readAgain(storeId, loadCustomers);

    const text = returnSplitText(split, customerOf(sale), store.storeCurrency ?? '');
    if (!stillShown || !sending.inFocus()) {
      const another = !stillShown && sameAsTexts(draft.referenceSale?.saleId, sale.saleId);
      const message = [
        `An earlier return from sale ${paddedId(sale.saleId)} was saved.`,
        text,
        another && "What you have chosen now isn't saved yet.",
      ];
      void systemAlert({ title: 'Return saved', message: message.filter(Boolean).join(' ') });
    } else if (text) {
      // It may say still that nobody knows.
      hideMessage();
      setOutcome(text);
    } else {
      showMessage('Sales Return Successfully Made');
      await sending.leave(leave, TIME_TO_READ_MS);
    }
  }

  /** Looks for an earlier return from the sale that got no answer; the cashier is told if it was made. */
  async function mayFollow(toSend: SalesReturn, toSave: ReturnToSave): Promise<boolean> {
    if (!mayList) {
      // Who may not list the returns is told once to ask, also after a restart that left one without an answer.
      if (unsettledReturns.has(toSend)) return true;
      if (!(await unsettledReturns.recall(toSend, () => {}))) return true;
      showMessage(ASK_FIRST, { lasting: true });
      return false;
    }
    let isOpen = true;
    let mayGo = false;
    const look = async () => {
      const tell = (salesReturn: SalesReturn, { salesReturnItems: lines }: SalesReturn) =>
        void saved({ ...toSave, lines }, { salesReturn });
      isOpen = unsettledReturns.has(toSend) || (await unsettledReturns.recall(toSend, tell));
      if (isOpen) await loadSalesReturns(toSend.storeId);
      // If the answer is lost, an earlier return that isn't listed yet would pass for this one.
      else if (isInDoubt(loadSalesReturns)) await loadSalesReturns(toSend.storeId).catch(() => {});
      return { success: true };
    };
    await sending.run(look, {
      done: () => {
        mayGo = !isOpen || unsettledReturns.settled(toSend);
      },
      refused: EARLIER_ONE_UNKNOWN,
      lost: EARLIER_ONE_UNKNOWN,
      log: 'Could not look for the earlier return',
    });
    return mayGo;
  }

  const save = async (toSave: ReturnToSave) => {
    const { storeId } = toSave.store;
    const toSend: SalesReturn = {
      ...createNewSalesReturn(),
      storeId,
      saleId: Number(toSave.sale.saleId),
      returnReason: toSave.reason,
      salesReturnItems: toSave.lines,
    };
    if (!(await mayFollow(toSend, toSave))) return;

    const idsBefore = listedReturnIds();
    const lookForIt = () => {
      void refreshStock(storeId);
      unsettledReturns.add({
        sent: toSend,
        idsBefore,
        onFound: (salesReturn) => {
          sending.settled();
          void saved(toSave, { salesReturn });
        },
      });
    };
    await sending.run(
      async () => {
        await unsettledReturns.willSend(toSend, idsBefore);
        return SalesReturnService.makeSalesReturn(storeId, toSend);
      },
      {
        // A service that broke down can't say that nothing was recorded.
        judge: (answer) =>
          (answer.httpStatus ?? 0) >= 500 ? 'unknown' : judgeSent(answer, Boolean(answer.data)),
        done: ({ data }) => {
          unsettledReturns.settled(toSend);
          return saved(toSave, data);
        },
        refused: (answer) => {
          unsettledReturns.settled(toSend);
          // Another phone may have taken some of it back, and the return would go on offering that.
          if (mayList) readAgain(storeId, loadSalesReturns);
          return apiErrorText(answer, 'An error occurred while saving the sale!');
        },
        lost: {
          happened: 'The return has been saved',
          look: mayList
            ? 'look at the sales returns'
            : 'ask somebody who may see the sales returns',
        },
        unclear: lookForIt,
        lookAgain: () => loadSalesReturns(storeId),
        log: 'The return could not be saved',
      },
    );
  };

  return {
    save,
    busy: sending.busy,
    outcome,
    closeOutcome() {
      setOutcome(null);
      void sending.leave(leave);
    },
  };
}
