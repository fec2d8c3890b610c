import { logFailure } from '../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../server/envelope';
import { dispatchForStore } from '../../server/loader/openStore';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { PurchaseService } from '../../server/services/PurchaseService';
import type { Purchase } from '../../state/records';
import type { CostPriceRow } from '../../state/rules';
import { isRecord } from '../../state/rules/isRecord';
import { setCostPrices } from '../../state/slices/businessItemsSlice';
import { removePurchaseItem } from '../../state/slices/newPurchaseDataSlice';
import { addPurchase } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';
import { showMessage, useAppNavigation, useWrite, type WriteOutcome } from '../../ui';
import { dropWhileSending } from '../dropWhileSending';
import { costPricesUpdatedSuffix, sellingPricesUpdatedSuffix } from '../priceTexts';
import { sellingPricesUpdatedIn } from './sellingPrices';

const PURCHASE_FAILED = 'An error occurred while saving the Purchase!';

type PurchaseAnswer = ApiEnvelope<{ purchase?: Purchase; costPricesUpdated?: unknown }>;

/** An error page has no data, and says nothing about the purchase. */
const judge = ({ success, data }: PurchaseAnswer): WriteOutcome => {
  if (success === false) return 'refused';
  return data ? 'done' : 'unknown';
};

const costPricesIn = (listed: unknown): CostPriceRow[] =>
  (Array.isArray(listed) ? listed : [])
    .filter(isRecord)
    .map(({ businessItemId, costPrice }) => ({ businessItemId, costPrice }) as CostPriceRow);

/** The list shows whether a purchase has arrived, whatever its answer said. */
const reload = ({ storeId }: Purchase) => void appDataLoader.loadPurchases(storeId).catch(() => {});

/** Takes a made purchase into the state; gives the text that tells of it. */
function keepPurchase(sent: Purchase, { data }: PurchaseAnswer): string {
  const costPrices = costPricesIn(data?.costPricesUpdated);
  const sellingPrices = sellingPricesUpdatedIn(data);
  if (data?.purchase) dispatchForStore(sent.storeId, addPurchase(data.purchase));
  dispatchForStore(sent.storeId, setCostPrices(costPrices));
  void appDataLoader.applySellingPrices(sent.storeId, sellingPrices);
  // Whatever was added to the cart meanwhile has not been bought.
  for (const line of sent.purchaseItems) store.dispatch(removePurchaseItem(line));
  reload(sent);
  return `Purchase Successfully Made${costPricesUpdatedSuffix(costPrices.length)}${sellingPricesUpdatedSuffix(sellingPrices.length)}`;
}

const sendOne = dropWhileSending();

/** Sends purchases, one at a time, and goes back past the cart after a success. */
export function usePurchaseSaving() {
  const navigation = useAppNavigation();
  const { busy, run, leave } = useWrite();

  const save = (purchase: Purchase) => {
    sendOne((settled) =>
      run(() => PurchaseService.makePurchase(purchase.storeId, purchase), {
        judge,
        done: async (answer) => {
          showMessage(keepPurchase(purchase, answer));
          settled();
          await leave(() => navigation.pop(2), 1000);
        },
        refused: (answer) => showMessage(apiErrorText(answer, PURCHASE_FAILED)),
        unknown: (error) => {
          logFailure('Could not save the purchase', error);
          showMessage(PURCHASE_FAILED);
          reload(purchase);
        },
        late: (answer) => showMessage(keepPurchase(purchase, answer)),
      }),
    );
  };
  return { busy, save };
}
