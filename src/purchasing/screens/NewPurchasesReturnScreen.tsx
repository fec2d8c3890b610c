import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo } from 'react';
import { useItemAdding } from '../../items/picker/useItemAdding';
import { keepActive } from '../../state/activeRecord';
import { sameAsTexts } from '../../state/ids';
import { linesTotal } from '../../state/money';
import { useCurrency, useOpenStore } from '../../state/openStore';
import type { BusinessItem, PurchasesReturnItem } from '../../state/records';
import { store, useAppSelector } from '../../state/store';
import {
  CartScreen,
  EmptyState,
  everyLineHasQuantity,
  hideMessage,
  QUANTITY_MISSING_ON_A_LINE,
  Screen,
  showMessage,
  useAppNavigation,
  useDraft,
  useSending,
} from '../../ui';
import { PurchasesReturnItemInput } from '../returns/PurchasesReturnItemInput';
import {
  addToReturn,
  fitReturn,
  isTouched,
  NOTHING_CHOSEN,
  NOTHING_TO_RETURN,
  PURCHASES_RETURN_DRAFT,
  startReturn,
} from '../returns/returnDraft';
import { returnLimits, returnLineMax } from '../returns/returnLimits';
import { returnThing } from '../returns/returnRecords';
import { useMayReturn } from '../returns/useMayReturn';

const TITLE = 'New Purchases Return';

const activePurchase = () => store.getState().purchases.activePurchase;

function add(item: BusinessItem) {
  const purchase = activePurchase();
  const problem = purchase && addToReturn(purchase, item);
  if (problem) showMessage(problem);
}

/** What goes back of a purchase. */
export function NewPurchasesReturnScreen() {
  const { goBack } = useAppNavigation();
  if (useMayReturn()) return <ReturnCart />;
  return (
    <Screen title={TITLE} onBackPress={goBack}>
      <EmptyState
        icon="lock-outline"
        title="You can't make purchase returns."
        text="Ask the store owner to give you this permission."
        style={{ flex: 1 }}
      />
    </Screen>
  );
}

function ReturnCart() {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const purchase = useAppSelector((state) => state.purchases.activePurchase);
  const lines = useAppSelector((state) => state.newPurchasesReturnDataSlice.purchasesReturnItems);
  const limits = useMemo(() => (purchase ? returnLimits(purchase) : new Map()), [purchase]);
  const storeId = useOpenStore()?.storeId;
  const purchaseId = purchase?.purchaseId;
  // What is on its way leaves the return with its answer, and no more than the rest can go back then.
  const { busy } = useSending({ things: [returnThing(storeId, purchaseId)] });
  const { actions, picker } = useItemAdding(add);
  useFocusEffect(useCallback(() => keepActive('purchase'), []));

  const { latest } = useDraft(PURCHASES_RETURN_DRAFT, NOTHING_CHOSEN);
  useEffect(() => {
    const picked = activePurchase();
    const begun = latest();
    // Whoever only had a look elsewhere goes on with what they had counted.
    const goesOn = sameAsTexts(begun.purchaseId, purchaseId) && isTouched(begun);
    if (picked && !goesOn) startReturn(picked);
  }, [purchaseId, latest]);
  useEffect(() => {
    if (purchase && !busy) fitReturn(purchase);
  }, [purchase, busy]);

  const finish = () => {
    if (lines.length === 0) return showMessage(NOTHING_TO_RETURN);
    if (!everyLineHasQuantity(lines)) return showMessage(QUANTITY_MISSING_ON_A_LINE);
    hideMessage();
    navigation.navigate('CompletePurchasesReturnScreen');
  };

  return (
    <CartScreen
      title={TITLE}
      onBackPress={navigation.goBack}
      sending={{ keepsUser: busy }}
      lines={lines}
      draft={PURCHASES_RETURN_DRAFT}
      renderLine={(line: PurchasesReturnItem, number) => (
        <PurchasesReturnItemInput
          key={line.purchasesReturnItemId}
          purchasesReturnItem={line}
          itemNumber={number}
          maxQuantity={returnLineMax(lines, line.purchasesReturnItemId, limits)}
        />
      )}
      emptyText="Add or scan a product to start a new return"
      total={linesTotal(lines)}
      currency={currency}
      actions={[...actions, { icon: 'check', label: 'Finish', onPress: finish, primary: true }]}
    >
      {picker}
    </CartScreen>
  );
}
