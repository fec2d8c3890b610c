import { useItemAdding } from '../../items/picker/useItemAdding';
import { linesTotal } from '../../state/money';
import { useCurrency } from '../../state/openStore';
import type { PurchaseItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import {
  CartScreen,
  everyLineHasQuantity,
  hideMessage,
  QUANTITY_MISSING_ON_A_LINE,
  showMessage,
  useAppNavigation,
} from '../../ui';
import { addToPurchase, NOTHING_TO_BUY } from '../cart/addToPurchase';
import { PurchaseItemInput } from '../cart/PurchaseItemInput';
import { PURCHASE_DRAFT } from '../cart/purchaseDraft';

/** The goods to buy. They stay while the user is elsewhere. */
export function NewPurchaseScreen() {
  const navigation = useAppNavigation();
  const currency = useCurrency();
  const lines = useAppSelector((state) => state.newPurchaseDataSlice.purchaseItems);
  const { actions, picker, asksQuantity } = useItemAdding(addToPurchase);

  const finish = () => {
    if (lines.length === 0) return showMessage(NOTHING_TO_BUY);
    if (!everyLineHasQuantity(lines)) return showMessage(QUANTITY_MISSING_ON_A_LINE);
    hideMessage();
    navigation.navigate('CompletePurchaseScreen');
  };

  return (
    <CartScreen
      title="New Purchase"
      onBackPress={navigation.goBack}
      lines={lines}
      draft={PURCHASE_DRAFT}
      renderLine={(line: PurchaseItem, number) => (
        <PurchaseItemInput
          key={line.purchaseItemId}
          purchaseItem={line}
          itemNumber={number}
          asksQuantity={asksQuantity && number === lines.length}
        />
      )}
      emptyText="Add or scan a product to start a new purchase"
      total={linesTotal(lines)}
      currency={currency}
      actions={[...actions, { icon: 'check', label: 'Finish', onPress: finish, primary: true }]}
    >
      {picker}
    </CartScreen>
  );
}
