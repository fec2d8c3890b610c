import { appDataLoader } from '../../server/loader/useAppDataLoader';
import type { BusinessItem, Store } from '../../state/records';
import { setBusinessItems, updateBusinessItem } from '../../state/slices/businessItemsSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { resetNewSaleData, updateItemQty } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { addToCart } from '../cart/addToCart';
import { followTaxTypes } from '../cart/followTaxTypes';
import { keptPriceNotice } from '../cart/keptPrice';

const SOAP = {
  businessItemId: 4,
  businessItemName: 'Soap',
  businessItemSellingPrice: '116',
  businessItemApplicableTax: 'A',
  businessItemStockTrackingEnabled: 1,
  stockLevel: '3',
} as BusinessItem;

const readItem = jest.spyOn(appDataLoader, 'loadBusinessItem').mockResolvedValue();

const cart = () => store.getState().newSaleDataSlice.saleItems;

beforeEach(() => {
  store.dispatch(resetNewSaleData());
  store.dispatch(
    setActiveStore({ storeId: 3, storeAllowNegativeStock: 0, storeCurrency: 'ZMW' } as Store),
  );
});

it('adds units to one line until the stock is used up, and looks then whether more has come', () => {
  expect([1, 2, 3].map(() => addToCart(SOAP))).toEqual([null, null, null]);
  expect(readItem).not.toHaveBeenCalled();
  expect(addToCart(SOAP)).toBe('Soap: Only 3 in stock');
  expect(addToCart(SOAP)).toBe('Soap: Only 3 in stock');
  expect(readItem.mock.calls).toEqual([[3, 4]]);
  expect(cart()).toMatchObject([
    { businessItemId: '4', itemQuantity: 3, itemTotal: 348, itemTaxAmount: 48 },
  ]);
});

it('keeps a fraction exact when a unit is added to it', () => {
  addToCart(SOAP);
  store.dispatch(updateItemQty({ id: cart()[0]?.saleItemId ?? 0, quantity: 0.57 }));
  addToCart(SOAP);
  expect(cart()).toMatchObject([{ itemQuantity: 1.57 }]);
});

it.each(['', null, 'abc', '1,200'])('gives nothing away whose price reads "%s"', (price) => {
  const item = { ...SOAP, businessItemSellingPrice: price } as BusinessItem;
  expect(addToCart(item)).toContain("Soap: the selling price can't be read");
  expect(cart()).toEqual([]);
});

it('takes a corrected tax type over, but no new price, and says so', () => {
  followTaxTypes();
  addToCart(SOAP);
  expect(keptPriceNotice(SOAP)).toBeNull();
  store.dispatch(setBusinessItems([SOAP]));
  const corrected = { ...SOAP, businessItemApplicableTax: 'C3', businessItemSellingPrice: '200' };
  store.dispatch(updateBusinessItem(corrected));
  expect(cart()).toMatchObject([{ itemTaxCode: 'C3', itemTaxAmount: 0, itemTotal: 116 }]);
  store.dispatch(setBusinessItems([{ ...corrected, businessItemApplicableTax: 'B' }]));
  expect(cart()).toMatchObject([{ itemTaxCode: 'B', itemTaxAmount: 16, itemTotal: 116 }]);
  addToCart(corrected);
  expect(cart()).toMatchObject([{ itemQuantity: 2, itemTotal: 232 }]);
  expect(keptPriceNotice(corrected)).toBe(
    'Soap costs ZMW 200 now. Remove it and add it again to sell at that price.',
  );
});
