/*
 * Runs actions through a complete app store and checks the state that the slices leave behind. The
 * tests share `store`, which is made anew before each one, so no list or draft carries over. Many
 * of them mix ids written as numbers and as text, because the same record can arrive either way,
 * and some use toBe to prove that untouched state keeps its very identity. The drafts at the end
 * follow a cart and a purchase line through a series of changes where each step builds on the
 * last.
 */
import type {
  AiChat,
  BusinessItem,
  Customer,
  IntegrationFailure,
  PurchaseItem,
  Sale,
  SaleItem,
  Shift,
  ZraSyncLogEntry,
} from '../records';
import { addMessageToActiveChat, setActiveChat, setChats } from '../slices/aiChatSlice';
import { setUpdateDecision, setUpdatePopupVisible } from '../slices/appUpdateSlice';
import {
  addBusinessItem,
  deleteBusinessItem,
  setActiveBusinessItem,
  setBusinessItems,
  setCostPrices,
  setSellingPrices,
  setStockLevels,
  setTopSellingBusinessItems,
  updateBusinessItem,
} from '../slices/businessItemsSlice';
import { saveCustomer, setCustomers, updateCustomer } from '../slices/customersSlice';
import { replaceIntegrationFailure, setIntegrationFailures } from '../slices/integrationsSlice';
import * as newPurchase from '../slices/newPurchaseDataSlice';
import * as newSale from '../slices/newSaleDataSlice';
import { addSale, setSales } from '../slices/saleSlice';
import {
  currentShiftAnswered,
  currentShiftFromCopy,
  setCurrentShift,
  setShifts,
  upsertShift,
} from '../slices/shiftsSlice';
import { appendSyncLog } from '../slices/zraSlice';
import { createAppStore } from '../store';

let store: ReturnType<typeof createAppStore>;
beforeEach(() => {
  store = createAppStore();
});

/**
 * Price and level are text by default, which is what lets the tests below compare them with
 * numbers from a reload.
 */
const item = (businessItemId: number | string, rest: Partial<BusinessItem> = {}): BusinessItem => ({
  businessItemId,
  businessItemName: `Item ${businessItemId}`,
  businessItemSellingPrice: '10',
  stockLevel: '5',
  ...rest,
});

describe('items', () => {
  const items = () => store.getState().businessItems;

  test('a stock reload that changes no level leaves the very same list', () => {
    store.dispatch(setBusinessItems([item(1), item(2, { stockLevel: 7 })]));
    const before = store.getState();
    // The 5 equals the stored '5', and a null level leaves the 7 as it was. With nothing to
    // change, the whole state must stay the same object, so nothing that selects from it has a
    // reason to render again.
    store.dispatch(
      setStockLevels([
        { businessItemId: '1', stockLevel: 5 },
        { businessItemId: 2, stockLevel: null },
      ]),
    );
    expect(store.getState()).toBe(before);
  });

  test('fresh levels and items reach the list and the item on screen, the last row winning', () => {
    store.dispatch(setBusinessItems([item(1), item(2)]));
    store.dispatch(setActiveBusinessItem(item(1)));
    store.dispatch(setTopSellingBusinessItems([item(1)]));
    // This is the stored row of item 2 itself, kept to show further down that a change to item 1
    // doesn't copy it.
    const [, untouched] = items().businessItems;
    // Item 1 is listed twice, and the later 3 wins over the 4. It is stored as the text '3'.
    store.dispatch(
      setStockLevels([
        { businessItemId: 1, stockLevel: 4 },
        { businessItemId: 1, stockLevel: 3 },
      ]),
    );
    expect(items().businessItems[0]?.stockLevel).toBe('3');
    expect(items().businessItems[1]).toBe(untouched);
    expect(items().activeBusinessItem?.stockLevel).toBe('3');
    // The top sellers keep their old level: a stock reload doesn't reach that list.
    expect(items().topSellingBusinessItems[0]?.stockLevel).toBe('5');
    // The id is text this time, and the item on screen, opened as 1, still takes the new price.
    store.dispatch(setBusinessItems([item('1', { businessItemSellingPrice: '12' })]));
    expect(items().activeBusinessItem?.businessItemSellingPrice).toBe('12');
  });

  test('selling prices reach the top sellers too, cost prices do not', () => {
    store.dispatch(setBusinessItems([item(1)]));
    store.dispatch(setTopSellingBusinessItems([item(1)]));
    store.dispatch(setSellingPrices([{ businessItemId: '1', sellingPrice: '12' }]));
    // A row with a null cost price and one without the field are different things; the null sent
    // alone further down is stored as null.
    store.dispatch(setCostPrices([{ businessItemId: 1, costPrice: null }, { businessItemId: 1 }]));
    // toEqual passes over undefined fields but not over null, so a null cost price that reached
    // the top sellers would fail here.
    expect(items().topSellingBusinessItems[0]).toEqual(item(1, { businessItemSellingPrice: '12' }));
    store.dispatch(setCostPrices([{ businessItemId: 1, costPrice: null }]));
    expect(items().businessItems[0]).toEqual(
      item(1, { businessItemSellingPrice: '12', businessItemCostPrice: null }),
    );
  });

  test('new items come first; updates find ids written as text, deletes must match exactly', () => {
    store.dispatch(setBusinessItems([item(1), item(2)]));
    store.dispatch(addBusinessItem(item(3)));
    // '2' finds item 2 and replaces it where it stands.
    store.dispatch(updateBusinessItem(item('2', { businessItemName: 'Salt' })));
    // No item 9 is listed, and an update doesn't add one.
    store.dispatch(updateBusinessItem(item(9)));
    // Deleting compares type and value, so '1' leaves item 1 in the list; the delete with the
    // number 1 further down removes it.
    store.dispatch(deleteBusinessItem(item('1')));
    expect(items().businessItems.map(({ businessItemName }) => businessItemName)).toEqual([
      'Item 3',
      'Item 1',
      'Salt',
    ]);
    store.dispatch(deleteBusinessItem(item(1)));
    expect(items().businessItems).toHaveLength(2);
  });
});

test('a new sale comes first; one that is already listed is replaced in its place', () => {
  const sale = (saleId: number | string, paymentMethod: string) =>
    ({ saleId, paymentMethod }) as Sale;
  store.dispatch(setSales([sale(2, '01'), sale(1, '01')]));
  // '1' is taken for sale 1, which keeps its place at the end and takes over the new record, text
  // id included.
  store.dispatch(addSale(sale('1', '06')));
  store.dispatch(addSale(sale(3, '01')));
  expect(store.getState().sales.sales).toEqual([sale(3, '01'), sale(2, '01'), sale('1', '06')]);
});

test('customers keep the service order until one changes, then the walk-in comes first', () => {
  const customer = (customerId: number | string, customerName?: string, customerIsDefault = 0) =>
    ({ customerId, customerName, customerIsDefault }) as Customer;
  const ids = () => store.getState().customers.customers.map(({ customerId }) => customerId);
  // The walk-in stands second here and stays there, as setting the list doesn't sort it.
  store.dispatch(
    setCustomers([customer(7, 'Zoe'), customer(8, 'Walk-in', 1), customer(9, 'émile')]),
  );
  expect(ids()).toEqual([7, 8, 9]);
  // This change sorts the list: the default customer first, then Doris before émile. Customer 7 is
  // found by '7', not added a second time.
  store.dispatch(saveCustomer(customer('7', 'Doris')));
  expect(ids()).toEqual([8, '7', 9]);
  // A customer who loses their name sorts as if it were empty, ahead of Doris but still behind the
  // walk-in.
  store.dispatch(updateCustomer(customer(9, undefined)));
  expect(ids()).toEqual([8, 9, '7']);
});

describe('shifts', () => {
  const shift = (shiftId: number | string, shiftStatus = 'open') =>
    ({ shiftId, shiftStatus }) as Shift;
  const shifts = () => store.getState().shifts;

  test('only an open shift is ever the current one', () => {
    // A closed shift is turned away as the current one, yet the question counts as answered:
    // loaded, with no shift.
    store.dispatch(setCurrentShift(shift(1, 'closed')));
    expect(shifts()).toMatchObject({ currentShift: null, currentShiftLoaded: true });
    // A shift from the device's copy is marked as such until the service has answered, and that
    // answer also replaces `mustOpenShift`.
    store.dispatch(currentShiftFromCopy({ shift: shift(1), mustOpenShift: true, savedAt: '' }));
    expect(shifts()).toMatchObject({ currentShiftFromDevice: true, mustOpenShift: true });
    store.dispatch(currentShiftAnswered({ shift: shift(1), mustOpenShift: false }));
    expect(shifts()).toMatchObject({ currentShiftFromDevice: false, mustOpenShift: false });

    store.dispatch(upsertShift(shift(2)));
    // The closed record ends the current shift although its id is text, and it stays in the list
    // beside shift 2.
    store.dispatch(upsertShift(shift('1', 'closed')));
    expect(shifts().currentShift).toBeNull();
    expect(shifts().shifts.map(({ shiftId }) => shiftId)).toEqual(['1', 2]);
  });

  test('managing shifts takes a plain yes', () => {
    // 1 is truthy but not true, so it grants nothing, and null in place of the list becomes an
    // empty one.
    store.dispatch(setShifts({ shifts: null, canManage: 1 }));
    expect(shifts()).toMatchObject({ shifts: [], canManage: false });
  });
});

test('the sync log shows no entry twice, and its first page starts it over', () => {
  const entry = (zraSyncLogId: number) => ({ zraSyncLogId }) as ZraSyncLogEntry;
  store.dispatch(appendSyncLog({ entries: [entry(1)], page: 1 }));
  // The second page repeats entry 1, as happens when rows move between pages, and only entry 2 is
  // added.
  store.dispatch(appendSyncLog({ entries: [entry(1), entry(2)], page: 2 }));
  expect(store.getState().zra.syncLog).toEqual([entry(1), entry(2)]);
  // Page 1 throws away what was gathered, so a refresh can't leave old entries under new ones.
  store.dispatch(appendSyncLog({ entries: [entry(3)], page: 1 }));
  expect(store.getState().zra).toMatchObject({ syncLog: [entry(3)], syncLogPage: 1 });
});

test('a retried failure takes its place on its page, and needs the page to be there', () => {
  const failure = (id: number | string, status: string) =>
    ({ integrationDispatchFailureId: id, status }) as IntegrationFailure;
  // No page is loaded for this key yet, so the failure is dropped; no page is made up around it.
  store.dispatch(replaceIntegrationFailure({ key: 'odoo', failure: failure(1, 'succeeded') }));
  expect(store.getState().integrations.failures).toEqual({});
  const page = { failures: [failure(1, 'retrying'), failure(2, 'retrying')], total: 30 };
  store.dispatch(setIntegrationFailures({ key: 'odoo', page }));
  // The text '1' finds failure 1. Its place and the total of 30 stay, as the total counts more
  // than this page.
  store.dispatch(replaceIntegrationFailure({ key: 'odoo', failure: failure('1', 'succeeded') }));
  expect(store.getState().integrations.failures.odoo).toEqual({
    failures: [failure('1', 'succeeded'), failure(2, 'retrying')],
    total: 30,
  });
});

test('what is said in the open chat stays out of the list', () => {
  const chat: AiChat = { aiChatId: 1, chatTitle: 'Stock', createdAt: '', updatedAt: '' };
  const message = { role: 'user', content: 'Hello' };
  store.dispatch(setChats([chat]));
  // No chat is open, so this message goes nowhere. The messages checked below hold just one, the
  // one sent after setActiveChat.
  store.dispatch(addMessageToActiveChat(message));
  store.dispatch(setActiveChat(chat));
  store.dispatch(addMessageToActiveChat(message));
  expect(store.getState().aiChats).toMatchObject({
    chats: [chat],
    activeChat: { ...chat, messages: [message] },
  });
});

test('only an optional update can be offered in a popup', () => {
  const target = { type: 'play' } as const;
  // Without a decision there is nothing to offer, and the popup stays hidden.
  store.dispatch(setUpdatePopupVisible(true));
  expect(store.getState().appUpdate.popupVisible).toBe(false);
  store.dispatch(setUpdateDecision({ kind: 'optional', latestVersion: null, target }));
  store.dispatch(setUpdatePopupVisible(true));
  expect(store.getState().appUpdate.popupVisible).toBe(true);
  // A forced update closes the popup that the optional one had open, without a separate call to
  // hide it.
  store.dispatch(setUpdateDecision({ kind: 'forced', latestVersion: null, target }));
  expect(store.getState().appUpdate.popupVisible).toBe(false);
});

describe('drafts', () => {
  // Each step works on what the last one left in the cart, so the order of the dispatches matters
  // throughout.
  test('a cart line is worked out again, the others are left alone', () => {
    const line = (saleItemId: number) =>
      ({
        saleItemId,
        itemPrice: 10,
        itemQuantity: 1,
        itemDiscount: 0,
        itemTaxRate: 0.16,
      }) as SaleItem;
    for (const id of [1, 2, 3]) store.dispatch(newSale.addSaleItem(line(id)));
    const before = store.getState().newSaleDataSlice.saleItems;
    store.dispatch(newSale.updateItemQty({ id: 2, quantity: 3 }));
    store.dispatch(newSale.updateItemDiscount({ id: 2, discount: 5 }));
    const after = store.getState().newSaleDataSlice.saleItems;
    expect(after[1]).toMatchObject({ itemTotal: 25, itemTaxAmount: 3.45 });
    expect([after[0], after[2]]).toEqual([before[0], before[2]]);
    // No line has the id 9, and the list must stay the same object.
    store.dispatch(newSale.updateItemQty({ id: 9, quantity: 3 }));
    expect(store.getState().newSaleDataSlice.saleItems).toBe(after);

    // A sale of the first two is made, of which one was raised and another line added meanwhile.
    store.dispatch(newSale.setSaleCustomerId(7));
    store.dispatch(newSale.updateItemQty({ id: 2, quantity: 4 }));
    store.dispatch(newSale.removeSoldItems(after.slice(0, 2)));
    const left = { customerId: null, saleItems: [{ saleItemId: 2, itemTotal: 10 }, after[2]] };
    expect(store.getState().newSaleDataSlice).toMatchObject(left);
    store.dispatch(newSale.setSaleCustomerId(8));
    store.dispatch(newSale.removeSoldItems(after.slice(0, 1)));
    expect(store.getState().newSaleDataSlice.customerId).toBe(8);

    // The next customer is another one once everything was taken out.
    store.dispatch(newSale.removeSaleItem(line(2)));
    expect(store.getState().newSaleDataSlice.customerId).toBe(8);
    // This was the last line, and with it goes the customer.
    store.dispatch(newSale.removeSaleItem(line(3)));
    expect(store.getState().newSaleDataSlice).toEqual({ saleItems: [], customerId: null });
  });

  test('a purchase line follows its starting price until a total is typed', () => {
    const line = () => store.getState().newPurchaseDataSlice.purchaseItems[0];
    const added = {
      purchaseItemId: 1,
      itemQuantity: 1,
      itemDiscount: 0.5,
      itemStartingPrice: 12.5,
    };
    store.dispatch(newPurchase.addPurchaseItem(added as PurchaseItem));
    // 3 × 12.5 = 37.5 before discount, less 3 × 0.5 is 36, or 12 for each.
    store.dispatch(newPurchase.updateItemQty({ id: 1, quantity: 3 }));
    expect(line()).toMatchObject({ itemTypedTotal: 37.5, itemTotal: 36, itemPrice: 12 });
    // The typed 40 takes the place of the starting price, so raising the quantity to 4 no longer
    // changes it. Only the discount grows: 40 − 4 × 0.5 = 38, or 9.5 for each.
    store.dispatch(newPurchase.updateItemTotal({ id: 1, total: 40 }));
    store.dispatch(newPurchase.updateItemQty({ id: 1, quantity: 4 }));
    expect(line()).toMatchObject({ itemTypedTotal: 40, itemTotal: 38, itemPrice: 9.5 });
    // Typing a total removes the starting price from the line, so later quantities have nothing to
    // multiply.
    expect(line()).not.toHaveProperty('itemStartingPrice');
  });
});
