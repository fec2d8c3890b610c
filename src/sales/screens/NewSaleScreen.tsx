import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { BusinessItemScanDialog } from '../../items/picker/BusinessItemScanDialog';
import { BusinessItemSelectionDialog } from '../../items/picker/BusinessItemSelectionDialog';
import { useStockRefreshOnFocus } from '../../items/stockRefresh';
import type { BusinessItem, SaleItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { CartScreen, showMessage } from '../../ui';
import { addToCart } from '../cart/addToCart';
import { SaleItemInput } from '../cart/SaleItemInput';
import type { SalesNavigation } from '../routes';

const renderLine = (line: SaleItem, number: number) => (
  <SaleItemInput key={line.saleItemId} saleItem={line} itemNumber={number} />
);

function add(item: BusinessItem) {
  const problem = addToCart(item);
  if (problem) showMessage(problem);
}

/** The cart. */
export function NewSaleScreen() {
  const navigation = useNavigation<SalesNavigation>();
  const lines = useAppSelector((state) => state.newSaleDataSlice.saleItems);
  const currency = useAppSelector((state) => state.deriziZudire.activeStore?.storeCurrency ?? '');
  const [adding, setAdding] = useState<'pick' | 'scan' | null>(null);
  const close = () => setAdding(null);
  useStockRefreshOnFocus();

  const finish = () => {
    if (lines.length > 0) navigation.navigate('CompleteSaleScreen');
    else showMessage('Please add some products to finish making the sale!');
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
      {adding === 'pick' && <BusinessItemSelectionDialog close={close} handleSelectResult={add} />}
      {adding === 'scan' && (
        <BusinessItemScanDialog
          close={close}
          handleScanResult={(item) => (item ? add(item) : showMessage('Product Not Found!'))}
        />
      )}
    </CartScreen>
  );
}
