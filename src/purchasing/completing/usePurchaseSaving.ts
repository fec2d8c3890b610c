import type { ApiEnvelope } from '../../server/envelope';
import { keepItemChanges } from '../../server/loader/itemChanges';
import { readAgain } from '../../server/loader/keeper';
import { dispatchForStore } from '../../server/loader/openStore';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { PurchaseService } from '../../server/services/PurchaseService';
import type { Purchase, PurchaseItem } from '../../state/records';
import type { CostPriceRow } from '../../state/rules';
import { isRecord } from '../../state/rules/isRecord';
import { setCostPrices } from '../../state/slices/businessItemsSlice';
import { removePurchaseItem } from '../../state/slices/newPurchaseDataSlice';
import { addPurchase } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';
import { endingDraft, judgeSent, showMessage, useAppNavigation, useSending } from '../../ui';
import { purchaseLineThing } from '../cart/addToPurchase';
import { PURCHASE_DRAFT } from '../cart/purchaseDraft';
import { hundredthsOf } from '../hundredths';
import { type ListedOutcomes, sameGoods, sendOrFind } from '../madeAfterAll';
import { costPricesUpdatedSuffix, sellingPricesUpdatedSuffix } from '../priceTexts';
import { realId } from '../returns/returnTexts';
import { sellingPricesUpdatedIn } from './sellingPrices';

type PurchaseAnswer = ApiEnvelope<{ purchase?: Purchase; costPricesUpdated?: unknown }>;

const costPricesIn = (listed: unknown): CostPriceRow[] =>
  (Array.isArray(listed) ? listed : [])
    .filter(isRecord)
    .map(({ businessItemId, costPrice }) => ({ businessItemId, costPrice }) as CostPriceRow);

/** Takes a made purchase into the state; gives the text that tells of it. */
function keepPurchase(sent: Purchase, { data }: PurchaseAnswer): string {
  const costPrices = costPricesIn(data?.costPricesUpdated);
  const sellingPrices = sellingPricesUpdatedIn(data);
  if (data?.purchase) dispatchForStore(sent.storeId, addPurchase(data.purchase));
  dispatchForStore(sent.storeId, setCostPrices(costPrices));
  if (costPrices.length > 0) void keepItemChanges(sent.storeId, [setCostPrices(costPrices)]);
  void appDataLoader.applySellingPrices(sent.storeId, sellingPrices);
  // Whatever was added to the cart meanwhile has not been bought.
  for (const line of sent.purchaseItems) store.dispatch(removePurchaseItem(line));
  readAgain(sent.storeId, appDataLoader.loadPurchases);
  return `Purchase Successfully Made${costPricesUpdatedSuffix(costPrices.length)}${sellingPricesUpdatedSuffix(sellingPrices.length)}`;
}

/** Sends a purchase, and goes back past the cart after a success. Lines that are on their way can't be bought again. */
export function usePurchaseSaving(lines: readonly PurchaseItem[]) {
  const navigation = useAppNavigation();
  const { busy, keepsUser, leave, ...sending } = useSending({
    things: lines.map(purchaseLineThing),
  });

  const save = (purchase: Purchase) => {
    const endDraft = endingDraft(PURCHASE_DRAFT);
    const outcomes: ListedOutcomes<PurchaseAnswer> = {
      judge: (answer) => judgeSent(answer, Boolean(answer.data)),
      done: (answer) => {
        endDraft();
        showMessage(keepPurchase(purchase, answer));
        return leave(() => navigation.pop(2), 1000);
      },
      refused: 'An error occurred while saving the Purchase!',
      lost: {
        happened: 'The purchase has been saved',
        look: 'look at the Purchases',
        right: 'purchase.list',
      },
      // It may have changed prices, too.
      lookAgain: () => [
        appDataLoader.loadPurchases(purchase.storeId),
        appDataLoader.refreshStock(purchase.storeId),
      ],
      log: 'Could not save the purchase',
    };
    sendOrFind(sending, () => PurchaseService.makePurchase(purchase.storeId, purchase), outcomes, {
      storeId: purchase.storeId,
      load: appDataLoader.loadPurchases,
      listed: () => store.getState().purchases.purchases,
      isSame: (made) =>
        realId(made.supplierId) === realId(purchase.supplierId) &&
        hundredthsOf(made.grandTotal) === hundredthsOf(purchase.grandTotal) &&
        sameGoods(made.purchaseItems, purchase.purchaseItems),
      chosen: () => {
        const { drafts, newPurchaseDataSlice } = store.getState();
        return [drafts.touched[PURCHASE_DRAFT], ...newPurchaseDataSlice.purchaseItems];
      },
      answerWith: (made) => ({ success: true, data: { purchase: made } }),
    });
  };
  return { busy, keepsUser, save };
}
