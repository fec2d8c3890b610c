import { useEffect, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { useIsStoreOwner } from '../../state/accessRights';
import type { Purchase, SellingPriceUpdate, Store } from '../../state/records';
import { store as appStore } from '../../state/store';
import { showMessage } from '../../ui';
import { NOTHING_TO_BUY } from '../cart/addToPurchase';
import { DELIVERY_PENDING } from '../deliveries/deliveryStatus';
import { createNewPurchase } from '../purchaseRecords';
import { type CostPriceChange, costPriceChanges, fromCostsNow, initialTicks } from './costPrices';
import { itemsNow } from './itemsNow';
import { linesWithNoPrice } from './noPrice';
import { amountPaid, isTooLittleCash, NOT_ENOUGH_CASH } from './purchasePayment';
import {
  anyChoiceProblem,
  choicesFor,
  type SellingPriceRow,
  sellingPriceRows,
  sellingPriceUpdates,
} from './sellingPrices';
import type { PurchaseForm } from './usePurchaseForm';
import { usePurchaseSaving } from './usePurchaseSaving';

type Step = 'form' | 'costs' | 'prices';

const storeItems = () => appStore.getState().businessItems.businessItems;

/**
 * The way from the form to the saved purchase. The owner passes two more steps when the goods cost
 * something else than before; what was decided in them lives in the form.
 */
export function usePurchaseSteps(form: PurchaseForm, store: Store) {
  const isOwner = useIsStoreOwner();
  const { busy, keepsUser, save } = usePurchaseSaving(form.lines);
  const [step, setStep] = useState<Step>('form');
  const [noPriceNames, setNoPriceNames] = useState<string[]>([]);
  const [changes, setChanges] = useState<CostPriceChange[]>([]);
  const ticked = initialTicks(
    changes.map(({ businessItemId }) => businessItemId),
    form.unticked,
  );
  const [rows, setRows] = useState<SellingPriceRow[]>([]);
  const choices = choicesFor(rows, form.choices);
  const reading = useRef<ReturnType<typeof itemsNow>>(undefined);
  const [isAwaited, setIsAwaited] = useState(false);
  const [mayBeOld, setMayBeOld] = useState(false);
  const blocked = anyChoiceProblem(rows, choices);
  useEffect(() => () => void reading.current?.stop(), []);

  const goTo = (next: Step) => {
    Keyboard.dismiss();
    setStep(next);
  };

  const savePurchaseToServer = (costIds?: readonly number[], prices: SellingPriceUpdate[] = []) => {
    const purchase: Purchase = {
      ...createNewPurchase(),
      storeId: store.storeId,
      purchaseItems: form.lines,
      supplierId: form.supplierId,
      amountPaid: amountPaid(form.paidText, form.due),
      paymentMethod: form.method,
      overallDiscount: form.discount,
      grandTotal: form.due,
      deliveryStatus: DELIVERY_PENDING,
      // An empty list says that the owner decided against every change.
      ...(isOwner && costIds && { updateCostPriceItemIds: [...costIds] }),
      ...(isOwner && prices.length > 0 && { updateSellingPrices: prices }),
    };
    save(purchase);
  };

  const decidePrices = () => {
    const found = costPriceChanges(form.lines, storeItems());
    if (!isOwner || found.length === 0) return savePurchaseToServer();
    setChanges(found);
    reading.current?.stop();
    reading.current = itemsNow(
      store.storeId,
      found.map(({ businessItemId }) => businessItemId),
    );
    goTo('costs');
  };

  return {
    step,
    busy: busy || isAwaited,
    keepsUser: keepsUser || isAwaited,
    mayBeOld,
    changes,
    ticked,
    rows,
    choices,
    blocked,
    noPriceNames,

    handleCompleteSale() {
      if (form.lines.length === 0) return showMessage(NOTHING_TO_BUY);
      if (isTooLittleCash(form.method, form.paidText, form.due)) {
        return showMessage(NOT_ENOUGH_CASH);
      }
      const names = linesWithNoPrice(form.lines);
      if (names.length === 0) return decidePrices();
      Keyboard.dismiss();
      setNoPriceNames(names);
    },
    keepEditing: () => setNoPriceNames([]),
    saveAnyway() {
      setNoPriceNames([]);
      decidePrices();
    },

    async handleSaveWithCosts() {
      if (ticked.length === 0) return savePurchaseToServer(ticked);
      setIsAwaited(true);
      const newest = (await reading.current?.come()) ?? [];
      setIsAwaited(false);
      setMayBeOld(newest.length < changes.length);
      const items = [...storeItems(), ...newest];
      const next = sellingPriceRows(fromCostsNow(changes, items), ticked, items);
      setRows(next);
      goTo('prices');
    },

    handleSaveWithPrices() {
      if (blocked) return;
      Keyboard.dismiss();
      savePurchaseToServer(ticked, sellingPriceUpdates(rows, choices));
    },

    stepBack() {
      if (!keepsUser && !isAwaited) goTo(step === 'prices' ? 'costs' : 'form');
    },
  };
}
