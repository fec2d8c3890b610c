import type { BusinessItem } from '../../state/records';
import { checkFields } from '../../ui';
import { findItemByBarcode } from '../barcodes';
import {
  costPriceText,
  createNewBusinessItem,
  itemBodyForSave,
  sellingPriceText,
  stockTrackingOn,
  turningTrackingBackOn,
} from '../businessItem';
import { itemChecks, withPlainNumbers, withStoredPrices } from '../form/itemFormRules';
import { firstPictureUrl } from '../itemPictures';
import { cardStock } from '../list/cardStock';
import { asShown, priceBreakdown, rateText } from '../price/priceBreakdown';
import { getAllowedTaxTypes, getDefaultTaxCode, getTaxRate } from '../taxTypes';
import { businessItemLabels } from '../useBusinessItemLabels';

it('offers a store the tax types of its profile, and an item its own', () => {
  const codes = (...given: Parameters<typeof getAllowedTaxTypes>) =>
    getAllowedTaxTypes(...given).map(({ code }) => code);
  expect(codes(null)).toHaveLength(15);
  expect(codes({ allowedTaxCodes: ['D', 'A'] }, 'TOT')).toEqual(['A', 'D', 'TOT']);
  expect(codes({})).toEqual([]);
  expect([null, { defaultTaxCode: null }, { defaultTaxCode: '' }].map(getDefaultTaxCode)).toEqual([
    'A',
    'A',
    '',
  ]);
  expect([getTaxRate('TL'), getTaxRate('a')]).toEqual([0.015, 0]);
});

it('never lets anybody but the owner blank a cost price', () => {
  const blank = { name: 'Soap', businessItemCostPrice: ' ' };
  expect(itemBodyForSave(blank, false)).toEqual({ name: 'Soap' });
  expect(itemBodyForSave(blank, true)).toBe(blank);
  expect(itemBodyForSave({ businessItemCostPrice: 0 }, false)).toEqual({
    businessItemCostPrice: 0,
  });
  expect([' 12.50 ', '12,5', null].map(costPriceText)).toEqual(['12.50', null, null]);
});

it('shows prices as they are stored, and none for an item without', () => {
  const texts = ['4.50', null].map((businessItemSellingPrice) =>
    sellingPriceText('ZMW', { businessItemSellingPrice } as BusinessItem),
  );
  expect(texts).toEqual(['ZMW 4.50', 'ZMW ']);
});

it('reads the tracking switch', () => {
  expect([true, 1, '1', 'true', 0, null].map(stockTrackingOn)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(turningTrackingBackOn(0, true)).toBe(true);
  expect(turningTrackingBackOn(null, true)).toBe(false);
});

it('finds the first item with a barcode', () => {
  const items = ['', null, '0123', 123, '123', '0123', '6 009510 800012', 'A 1'].map(
    (businessItemBarcode, place) =>
      ({ businessItemId: place, businessItemBarcode }) as BusinessItem,
  );
  const found = (code: string) => findItemByBarcode(items, code)?.businessItemId;
  expect(found('0123')).toBe(2);
  expect(found('00123')).toBe(3);
  expect(found('123')).toBe(3);
  expect(found('')).toBeUndefined();
  expect(found('9')).toBeUndefined();
  expect(found('6009510800012')).toBe(6);
  expect(found('A1')).toBeUndefined();
});

it('takes the tax out of a price', () => {
  expect(priceBreakdown('116 each', 'A', '80')).toMatchObject({
    tax: 16,
    withoutTax: 100,
    profit: 20,
  });
  const noProfit = priceBreakdown('1.16', 'A', '1')?.profit ?? Number.NaN;
  expect([noProfit, -0.001, -0.01].map(asShown)).toEqual([0, 0, -0.01]);
  expect(priceBreakdown('116', 'A', '')?.profit).toBeNull();
  expect(priceBreakdown('', 'A')).toBeNull();
  expect(priceBreakdown('5', '')).toBeNull();
  expect([0.16, 0.015, 0].map(rateText)).toEqual(['16%', '1.5%', '0%']);
});

it.each([
  ['3,500', '3500', undefined],
  ['1 864 000.50', '1864000.50', undefined],
  ['12,50', '12,50', 'Selling price must be a number'],
  ['0,500', '0,500', 'Selling price must be a number'],
  ['1.500', '1.500', 'Write 1500, without a point'],
  ['1.234.567', '1.234.567', 'Write 1234567, without a point'],
  ['0.125', '0.125', undefined],
  ['1500.25', '1500.25', undefined],
])('a price typed as %s is sent as %s', (businessItemSellingPrice, sent, problem) => {
  const item = { ...createNewBusinessItem(), businessItemSellingPrice };
  expect(withPlainNumbers(item)).toEqual({ ...item, businessItemSellingPrice: sent });
  const { errors } = checkFields<BusinessItem>(item, itemChecks('Item'));
  expect(errors.businessItemSellingPrice || undefined).toBe(problem);
});

it("refuses no price that the service sent, and a cost's point like that of a price", () => {
  const prices = { businessItemSellingPrice: '24.125', businessItemCostPrice: '12.345' };
  const check = (item: BusinessItem) => checkFields(item, itemChecks('Item')).errors;
  const sent = { ...createNewBusinessItem(), ...prices };
  expect(check(withStoredPrices(sent)).businessItemSellingPrice).toBeNull();
  expect(check(withStoredPrices(sent)).businessItemCostPrice).toBeNull();
  expect(check(sent).businessItemCostPrice).toBe('Write 12345, without a point');
});

it('finds a picture in every form of the answer', () => {
  const picture = { businessItemImageId: 1, businessItemImageUrl: ' a.png ' };
  for (const data of [[picture], { businessItemImages: [{}, picture] }, { images: [picture] }]) {
    expect(firstPictureUrl({ data })).toBe('a.png');
  }
  expect(firstPictureUrl({ data: [{ businessItemUrl: 'b.png' }] })).toBe('b.png');
  expect(firstPictureUrl({ success: false })).toBeUndefined();
});

it('warns of low stock', () => {
  expect(cardStock('3', 3)).toEqual({ text: '3', low: true });
  expect(cardStock(3, 0).low).toBe(false);
  expect(cardStock('many', 5)).toEqual({ text: 'many', low: false });
  expect(cardStock('', 5).text).toBe('—');
});

it("names items in the store type's words", () => {
  const type = { storeTypeId: 1, storeTypeLabel: '', storeTypeBusinessItemSingular: 'SPARE  part' };
  expect(businessItemLabels(type)).toMatchObject({
    singularTitle: 'Spare  Part',
    plural: 'Business Items',
  });
});
