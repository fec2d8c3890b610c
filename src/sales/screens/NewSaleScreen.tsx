import { useRef, useState } from 'react';
import { BusinessItemScanDialog } from '../../items/picker/BusinessItemScanDialog';
import { BusinessItemSelectionDialog } from '../../items/picker/BusinessItemSelectionDialog';
import { useStockRefreshOnFocus } from '../../items/stockRefresh';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem, SaleItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { CartScreen, hideMessage, showMessage, useAppNavigation } from '../../ui';
import { addToCart } from '../cart/addToCart';
import { SaleItemInput } from '../cart/SaleItemInput';

function add(item: BusinessItem) {
  const problem = addToCart(item);
  if (problem) showMessage(problem);
}

/** The cart. */
export function NewSaleScreen() {
  const navigation = useAppNavigation();
  const lines = useAppSelector((state) => state.newSaleDataSlice.saleItems);
  const currency = useCurrency();
  const [adding, setAdding] = useState<'pick' | 'scan' | null>(null);
  const close = () => setAdding(null);
  // The search has the keyboard up already: the quantity can follow at once. Scans follow each other.
  const picked = useRef(false);
  const pick = (item: BusinessItem) => {
    picked.current = true;
    add(item);
  };
  const scan = (item: BusinessItem) => {
    picked.current = false;
    add(item);
  };
  const renderLine = (line: SaleItem, number: number) => (
    <SaleItemInput
      key={line.saleItemId}
      saleItem={line}
      itemNumber={number}
      asksQuantity={picked.current && number === lines.length}
    />
  );
  useStockRefreshOnFocus();

  const finish = () => {
    if (lines.length === 0) {
      showMessage('Please add some products to finish making the sale!');
      return;
    }
    hideMessage();
    navigation.navigate('CompleteSaleScreen');
  };

  return (
    <CartScreen
      title="New Sale"
      onBackPress={navigation.goBack}
      lines={lines}
      renderLine={renderLine}
      emptyText="Add or scan a product to start a new sale"
      currency={currency}
      actions={[
        { icon: 'plus', label: 'Item', onPress: () => setAdding('pick') },
        { icon: 'camera', label: 'Scan', onPress: () => setAdding('scan') },
        { icon: 'check', label: 'Finish', onPress: finish, primary: true },
      ]}
    >
      {adding === 'pick' && <BusinessItemSelectionDialog close={close} handleSelectResult={pick} />}
      {adding === 'scan' && (
        <BusinessItemScanDialog
          close={close}
          handleScanResult={(item) => (item ? scan(item) : showMessage('Product Not Found!'))}
        />
      )}
    </CartScreen>
  );
}
