import { refreshStockWhenSaved } from '../../items/stockRefresh';
import { readAgain } from '../../server/loader/keeper';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { PurchasesReturnService } from '../../server/services/PurchasesReturnService';
import { type RecordId, sameAsTexts } from '../../state/ids';
import type { Purchase, PurchasesReturn, PurchasesReturnItem } from '../../state/records';
import { updatePurchase } from '../../state/slices/purchaseSlice';
import { addPurchasesReturn } from '../../state/slices/purchasesReturnsSlice';
import { store } from '../../state/store';
import { hideMessage, type Sending, showMessage } from '../../ui';
import { type ListedOutcomes, sameGoods, sendOrFind } from '../madeAfterAll';
import { judgeReturn, RETURN_MADE, type ReturnAnswer } from './returnAnswers';
import { withSentBack } from './returnLimits';
import { realId } from './returnTexts';

/** One without a purchase names none. */
type ReturnBody = Pick<PurchasesReturn, 'purchaseId' | 'supplierId' | 'returnReason'> & {
  purchasesReturnItems: readonly Pick<PurchasesReturnItem, 'businessItemId' | 'itemQuantity'>[];
};

interface ReturnForm {
  /** What is chosen in it by now, in parts. */
  chosen: () => readonly unknown[];
  /** Whether the form still shows what was sent. */
  showsSent: () => boolean;
  /** Empties what was sent, and closes its screen. */
  made: () => unknown;
  /** Gives the text that tells of the refusal. */
  refused: (answer: ReturnAnswer) => string | Promise<string>;
}

const listedPurchase = (id: RecordId | null | undefined) =>
  store.getState().purchases.purchases.find(({ purchaseId }) => sameAsTexts(purchaseId, id));

/** The same goods must not be offered again, whether or not the lists can be read now. */
function showMade(storeId: RecordId, made: PurchasesReturn, whenSent: Purchase | undefined): void {
  dispatchForStore(storeId, addPurchasesReturn(made));
  const purchase = listedPurchase(made.purchaseId);
  if (purchase) {
    const items = made.purchasesReturnItems ?? [];
    dispatchForStore(storeId, updatePurchase(withSentBack(purchase, items, whenSent)));
  }
}

/** Sends a return to a supplier, and takes what becomes of it into the app. */
export function useReturnSaving(sending: Sending) {
  const { loadPurchases, loadPurchasesReturns, refreshStock } = useAppDataLoader();

  return (
    storeId: RecordId,
    body: ReturnBody,
    { chosen, showsSent, made, refused }: ReturnForm,
  ) => {
    // What kept an earlier press from saving would cover what comes of this one.
    hideMessage();
    const whenSent = listedPurchase(body.purchaseId);
    const outcomes: ListedOutcomes<ReturnAnswer> = {
      judge: judgeReturn,
      showsSent,
      done: (answer) => {
        refreshStockWhenSaved(answer, storeId, refreshStock);
        const { purchasesReturn } = answer.data ?? {};
        if (purchasesReturn) showMade(storeId, purchasesReturn, whenSent);
        readAgain(storeId, loadPurchasesReturns, loadPurchases);
        showMessage(RETURN_MADE);
        return made();
      },
      refused: (answer) => {
        // An answer may call itself a success and an error at once: then the stock may have changed.
        refreshStockWhenSaved(answer, storeId, refreshStock);
        return refused(answer);
      },
      lost: {
        happened: 'The return has been made',
        look: 'look at the Purchases Returns',
        right: 'purchasesReturn.list',
      },
      lookAgain: () => [
        loadPurchasesReturns(storeId),
        loadPurchases(storeId),
        refreshStock(storeId),
      ],
      log: 'Could not save the return',
    };
    sendOrFind(sending, () => PurchasesReturnService.makePurchasesReturn(storeId, body), outcomes, {
      storeId,
      load: loadPurchasesReturns,
      listed: () => store.getState().purchasesReturnsSlice.purchasesReturns,
      isSame: (made) =>
        realId(made.purchaseId) === realId(body.purchaseId) &&
        realId(made.supplierId) === realId(body.supplierId) &&
        made.returnReason === body.returnReason &&
        sameGoods(made.purchasesReturnItems, body.purchasesReturnItems),
      chosen,
      answerWith: (purchasesReturn) => ({ success: true, data: { purchasesReturn } }),
    });
  };
}
