import { useState } from 'react';
import { Dimensions } from 'react-native';
import { useItemAdding } from '../../items/picker/useItemAdding';
import { useStockRefreshOnFocus } from '../../items/stockRefresh';
import { ShiftStatusBar } from '../../shifts/ShiftStatusBar';
import { linesTotal } from '../../state/money';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem, SaleItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { CartScreen, showMessage, useAppNavigation } from '../../ui';
import { addToCart } from '../cart/addToCart';
import { keptPriceNotice } from '../cart/keptPrice';
import { SaleItemInput } from '../cart/SaleItemInput';

let takeBackRefusal = () => {};

function add(item: BusinessItem) {
  const problem = addToCart(item);
  // The item may be the one that was refused just before. Other messages stay: nothing else may tell what they do.
  takeBackRefusal();
  if (problem) takeBackRefusal = showMessage(problem);
  else {
    const notice = keptPriceNotice(item);
    if (notice) showMessage(notice, { ms: 8000 });
  }
}

/** Made once: it has nothing to do with the cart, and isn't drawn anew at each key typed there. */
const shiftBar = <ShiftStatusBar />;
const scrollingBar = <ShiftStatusBar style={{ marginHorizontal: 0 }} />;

/** The cart. */
export function NewSaleScreen() {
  const navigation = useAppNavigation();
  const lines = useAppSelector((state) => state.newSaleDataSlice.saleItems);
  const currency = useCurrency();
  const { actions, picker, asksQuantity } = useItemAdding(add);
  const renderLine = (line: SaleItem, number: number) => (
    <SaleItemInput
      key={line.saleItemId}
      saleItem={line}
      itemNumber={number}
      asksQuantity={asksQuantity && number === lines.length}
    />
  );
  useStockRefreshOnFocus();
  // The keyboard leaves a low screen no room for both the bar and the line that is typed in.
  // Asked once: a browser's window gets lower with the keyboard, and a bar that moved would lose its open dialog.
  const [isLow] = useState(() => Dimensions.get('window').height < 720);

  const finish = () => {
    if (lines.length === 0) {
      showMessage('Please add some products to finish making the sale!');
      return;
    }
    navigation.navigate('CompleteSaleScreen');
  };

  return (
    <CartScreen
      title="New Sale"
      onBackPress={navigation.goBack}
      banner={isLow ? undefined : shiftBar}
      form={isLow ? scrollingBar : undefined}
      lines={lines}
      renderLine={renderLine}
      emptyText="Add or scan a product to start a new sale"
      total={linesTotal(lines)}
      currency={currency}
      actions={[...actions, { icon: 'check', label: 'Finish', onPress: finish, primary: true }]}
    >
      {picker}
    </CartScreen>
  );
}
