/*
 * Checks how a return is built from a sale, cut down to what may still come back, kept or replaced
 * as a draft, and recognised later in a list of returns. The line builders are fed plain records,
 * while the draft tests go through the real store and read the result back from its slices. That
 * store is shared by the tests here, so what one of them leaves behind is there for the next.
 */
import type { Sale, SaleItem, SalesReturn } from '../../state/records';
import { changeDraft } from '../../state/slices/draftsSlice';
import {
  removeSalesReturnItem,
  updateSalesReturnItem,
} from '../../state/slices/newSalesReturnDataSlice';
import { setSalesReturns } from '../../state/slices/salesReturnsSlice';
import { store } from '../../state/store';
import { openSaleView, toggleOpenSale } from '../returns/openSale';
import {
  buildReturnItemsFromSale,
  fitReturnToSale,
  SALES_RETURN_DRAFT,
  startReturnFromSale,
  withReturnedQuantity,
} from '../returns/returnLines';
import { unsettledReturns } from '../returns/unsettledReturns';

/**
 * Ids and amounts are strings here, and the results below are numbers. The line adds up: 3 * 10.00
 * - 1.00 = 29.00.
 */
const sold = (changes: object) =>
  ({
    saleItemId: '31',
    businessItemId: '4',
    businessItemName: 'Nails',
    businessItemMeasurementUnit: 'KG',
    itemQuantity: '3',
    itemPrice: '10.00',
    itemDiscount: '1.00',
    itemTotal: '29.00',
    ...changes,
  }) as unknown as SaleItem;

const saleOf = (...saleItems: SaleItem[]) => ({ saleId: 42, saleItems }) as unknown as Sale;

// The discount is shared out by quantity: 2 of 3 gives 0.67, and 20.00 - 0.67 = 19.33. For 1.5 of
// 2 the share of 0.50 is 0.375, rounded up to 0.38, which leaves 6.00 - 0.38 = 5.62. A discount
// above the price stops at a total of 0 instead of 30 - 47 = -17, and a sold quantity of 0 must
// not lead to a division by zero.
it.each([
  ['all', {}, 3, { itemQuantity: 3, itemDiscount: 1, itemTotal: 29 }],
  ['a part, with its share of the discount', {}, 2, { itemDiscount: 0.67, itemTotal: 19.33 }],
  ['nothing', {}, 0, { itemDiscount: 0, itemTotal: 0 }],
  ['no more than was sold', {}, 7, { itemQuantity: 3, itemTotal: 29 }],
  [
    'half cents, rounded up',
    { itemQuantity: 2, itemPrice: 4, itemDiscount: 0.5 },
    1.5,
    { itemDiscount: 0.38, itemTotal: 5.62 },
  ],
  ['no money for what was free', { itemDiscount: 47 }, 3, { itemDiscount: 47, itemTotal: 0 }],
  ['no discount of a line of none', { itemQuantity: 0 }, 1, { itemQuantity: 0, itemDiscount: 0 }],
])('gives back %s', (_, changes, wanted, expected) => {
  const sale = saleOf(sold(changes));
  const [line] = buildReturnItemsFromSale(sale);
  if (!line) throw new Error('no line');
  expect(withReturnedQuantity(sale, line, wanted)).toMatchObject(expected);
});

it('offers for the rest of a sold line what earlier returns have left of it, and nothing after that', () => {
  const sale = saleOf(sold({}));
  const cameBack = (
    saleId: number,
    itemQuantity: number,
    itemDiscount: string,
    itemTotal: string,
  ) =>
    ({
      saleId,
      salesReturnItems: [
        { businessItemId: 4, itemPrice: '10.00', itemQuantity, itemDiscount, itemTotal },
      ],
    }) as unknown as SalesReturn;
  // The two returns add up to the sold line exactly: 0.66 + 0.34 = 1.00 and 19.34 + 9.66 = 29.00.
  const two = cameBack(42, 2, '0.66', '19.34');
  const all = [two, cameBack(42, 1, '0.34', '9.66')];
  // The return of sale 41 holds the same item at the same price and must not count against sale
  // 42. The last unit gets what is left of the money, 29.00 - 19.34 = 9.66; a fresh third of the
  // discount would give 10.00 - 0.33 = 9.67, a cent too much over all returns.
  const [line] = buildReturnItemsFromSale(sale, [two, cameBack(41, 3, '1.00', '29.00')]);
  if (!line) throw new Error('no line');
  expect(line).toMatchObject({ itemQuantity: 1, itemTotal: 9.66 });
  expect(buildReturnItemsFromSale(sale, all)).toEqual([]);
  expect(withReturnedQuantity(sale, line, 1, [two])).toMatchObject({ itemTotal: 9.66 });
  expect(withReturnedQuantity(sale, line, 1, all)).toMatchObject({ itemTotal: 0 });
});

it('keeps a line whose sold line is unknown from growing', () => {
  const [line] = buildReturnItemsFromSale(saleOf(sold({})));
  if (!line) throw new Error('no line');
  // Without the sale there is no upper limit to look up, so the line's own quantity of 3 is the
  // limit and the 9 asked for is not granted.
  expect(withReturnedQuantity(null, line, 9)).toMatchObject({ itemQuantity: 3, itemDiscount: 1 });
});

it('starts a return in place of the one before', () => {
  // The total is worked out anew from quantity and price: without a discount it is 3 * 10.00 = 30,
  // although the record still says 29.00.
  const bare = sold({ itemDiscount: undefined, businessItemMeasurementUnit: null });
  startReturnFromSale(store, saleOf(sold({}), sold({ saleItemId: 32 })));
  startReturnFromSale(store, saleOf(bare));
  expect(store.getState().newSalesReturnDataSlice).toMatchObject({
    referenceSale: { saleId: 42 },
    salesReturnItems: [
      { salesReturnItemId: 31, businessItemMeasurementUnit: '', itemDiscount: 0, itemTotal: 30 },
    ],
  });
});

it('goes on with what was counted from a sale, as far as it has not come back meanwhile', () => {
  const sale = saleOf(sold({}), sold({ saleItemId: 32, businessItemId: 5 }));
  const counted = () =>
    store
      .getState()
      .newSalesReturnDataSlice.salesReturnItems.map(({ itemQuantity }) => itemQuantity);
  const cameBack = (itemQuantity: number) =>
    store.dispatch(
      setSalesReturns([
        { saleId: 42, salesReturnItems: [{ businessItemId: 4, itemPrice: 10, itemQuantity }] },
      ] as unknown as SalesReturn[]),
    );
  const chooseReason = () =>
    store.dispatch(changeDraft({ name: SALES_RETURN_DRAFT, changes: { reason: 'refund' } }));
  // Splitting gives one piece more than there are matches, so this counts how many drafts hold the
  // reason.
  const reasons = () => JSON.stringify(store.getState().drafts).split('refund').length - 1;
  // A reason chosen for sale 41 must not carry over to sale 42, hence the 0 below.
  startReturnFromSale(store, { ...sale, saleId: 41 });
  chooseReason();
  startReturnFromSale(store, sale);
  expect([counted(), reasons()]).toEqual([[3, 3], 0]);

  chooseReason();
  const [first, second] = store.getState().newSalesReturnDataSlice.salesReturnItems;
  if (!first || !second) throw new Error('no lines');
  store.dispatch(updateSalesReturnItem(withReturnedQuantity(sale, first, 2)));
  store.dispatch(removeSalesReturnItem(second));
  // Starting again from the same sale keeps the lowered quantity and the reason. The removed line
  // is listed again, but with 0, so it can be counted anew without being returned by accident.
  startReturnFromSale(store, sale);
  expect([counted(), reasons()]).toEqual([[2, 0], 1]);

  cameBack(2);
  // 2 of the 3 sold have come back in the meantime, so the counted 2 shrinks to the 1 that is
  // left.
  fitReturnToSale(store);
  expect(counted()).toEqual([1, 0]);
  cameBack(3);
  // With all 3 back, the only line of this sale has nothing left, and the call answers with a text
  // to show.
  expect(startReturnFromSale(store, saleOf(sold({})))).toMatch(/has come back already/);
  store.dispatch(setSalesReturns([]));
});

it('shows the items of one opened sale', () => {
  // The ids are compared by value whether they are text or numbers, and the open id is kept as
  // text. Picking the open sale closes it.
  expect(toggleOpenSale('42', 42)).toBeNull();
  expect(toggleOpenSale('41', 42)).toBe('42');
  const line = sold({ itemQuantity: 2, itemPrice: 1234.5, itemDiscount: 0, itemTotal: 2469 });
  expect(openSaleView(saleOf(line), 'ZMW')).toMatchObject({
    lines: [{ name: 'Nails', detail: 'Qty 2 kg · Price 1,234.50', total: '2,469.00' }],
    canReturn: true,
    totalHeading: 'Total (ZMW)',
  });
  expect(openSaleView(saleOf(), '')).toMatchObject({ emptyText: 'No items', canReturn: false });
});

it('finds a return whose answer was lost in the first list that shows it, and only once', () => {
  const made = (changes: object) =>
    ({
      storeId: 1,
      salesReturnId: 9,
      saleId: '42',
      returnReason: 'refund',
      salesReturnItems: [{ businessItemId: 4, itemQuantity: '2.00' }],
      ...changes,
    }) as unknown as SalesReturn;
  const onFound = jest.fn();
  const sent = made({ salesReturnId: 0 });
  const before = made({ salesReturnId: 8 });
  const list = (...returns: SalesReturn[]) => store.dispatch(setSalesReturns(returns));

  unsettledReturns.add({ sent, idsBefore: new Set([8]), onFound });
  // None of these is the return that was sent: the first was known before sending, the second
  // belongs to another sale and the third has other items.
  list(before, made({ saleId: 41 }), made({ salesReturnItems: [] }));
  expect(onFound).not.toHaveBeenCalled();
  // This question is broader than the match in a list: a return of the same sale gets a yes
  // although its items differ.
  expect(unsettledReturns.has(made({ salesReturnItems: [] }))).toBe(true);

  list(before, made({}));
  expect(onFound).toHaveBeenCalledWith(made({}));
  expect(unsettledReturns.has(sent)).toBe(false);
  // Return 10 looks just like the one sent, but the entry was dropped once return 9 had been
  // found, so nothing is reported again.
  list(before, made({}), made({ salesReturnId: 10 }));
  expect(onFound).toHaveBeenCalledTimes(1);
});
