import { act, fireEvent, screen } from '@testing-library/react-native';
import { savedCopies } from '../../offline/savedCopies';
import { askingFor } from '../../server/loader/keeper';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { PurchaseService } from '../../server/services/PurchaseService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type {
  BusinessItem,
  Purchase,
  Store,
  StoreNavigation,
  Supplier,
  User,
} from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setUser } from '../../state/slices/authenticationSlice';
import { setBusinessItems } from '../../state/slices/businessItemsSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { resetDrafts } from '../../state/slices/draftsSlice';
import { resetNewPurchaseData, updateItemTotal } from '../../state/slices/newPurchaseDataSlice';
import { setPurchases } from '../../state/slices/purchaseSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { setSuppliers } from '../../state/slices/suppliersSlice';
import { store } from '../../state/store';
import { hideMessage } from '../../ui';
import { currentMessage } from '../../ui/feedback/messages';
import { renderScreen } from '../../ui/testing/renderScreen';
import { addToPurchase } from '../cart/addToPurchase';
import { removeFromPurchase } from '../cart/purchaseDraft';
import { createNewPurchase } from '../purchaseRecords';
import { CompletePurchaseScreen } from '../screens/CompletePurchaseScreen';

const mockLoads = {
  loadPurchases: jest.fn(async () => {}),
  refreshStock: jest.fn(async () => {}),
  applySellingPrices: jest.fn(),
};
jest.mock('../../server/loader/useAppDataLoader', () => ({
  get appDataLoader() {
    return mockLoads;
  },
  useAppDataLoader: () => mockLoads,
}));

const make = jest.spyOn(PurchaseService, 'makePurchase');
const readItem = jest.spyOn(BusinessItemService, 'getBusinessItem');
const item: BusinessItem = {
  businessItemId: 7,
  businessItemName: 'Sugar',
  businessItemSellingPrice: '150.00',
  businessItemCostPrice: '100.20',
};
const made: Purchase = { ...createNewPurchase(), purchaseId: 5 };

const press = (name: string) =>
  act(async () => fireEvent.press(screen.getByRole('button', { name })));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
/** What opens under the finger takes no presses while a double tap may be under way. */
const overDoubleTap = () => act(() => new Promise<void>((passed) => setTimeout(passed, 320)));
const cart = () => store.getState().newPurchaseDataSlice.purchaseItems;

const openStoreAs = (role: string) =>
  store.dispatch(setActiveStore({ storeId: 1, storeCurrency: 'ZMW', role } as Store));

async function open() {
  renderScreen('CompletePurchaseScreen', CompletePurchaseScreen);
  await overDoubleTap();
}

let users = 0;

beforeEach(() => {
  jest.clearAllMocks();
  // What got no answer in an earlier test is another user's.
  users += 1;
  savedCopies.setUser(users);
  jest.spyOn(console, 'error').mockImplementation(() => {});
  readItem.mockImplementation(async () => ({ success: true, data: { businessItem: item } }));
  store.dispatch(setUser({ id: 5 } as User));
  openStoreAs('Store Owner');
  store.dispatch(setBusinessItems([item]));
  store.dispatch(setPurchases([]));
  store.dispatch(resetNewPurchaseData());
  store.dispatch(resetDrafts());
  addToPurchase(item);
  hideMessage();
});

it('takes the exact cash, whatever fractions the discount leaves', async () => {
  make.mockResolvedValue({ success: true, data: { purchase: made } });
  await open();
  type('Overall Discount', '5,10');
  expect(screen.getByDisplayValue('95.1')).toBeTruthy();
  for (const tooLittle of ['', '95.09']) {
    type('Amount Paid', tooLittle);
    await press('Complete Purchase');
    expect(screen.getByText(/Top up!/)).toBeTruthy();
  }
  expect(make).not.toHaveBeenCalled();
  type('Amount Paid', '95.10');
  await press('Complete Purchase');
  const [, body] = make.mock.calls[0] ?? [];
  expect(body).toMatchObject({ amountPaid: 95.1, grandTotal: 95.1, overallDiscount: 5.1 });
  // The cost is the same as before: there was nothing to decide.
  expect(body).not.toHaveProperty('updateCostPriceItemIds');
  expect(cart()).toHaveLength(0);
  expect(store.getState().purchases.purchases).toEqual([made]);
});

it("keeps the owner's decisions while stepping back, and sends those against a change too", async () => {
  store.dispatch(updateItemTotal({ id: cart()[0]?.purchaseItemId ?? 0, total: 120 }));
  make.mockResolvedValue({ success: false, errors: ['The till is closed'] });
  await open();
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  await press('Complete Purchase');
  await overDoubleTap();
  fireEvent.press(screen.getByLabelText(/^Sugar/));
  await act(async () => fireEvent.press(screen.getByText('Back')));
  await overDoubleTap();
  await press('Complete Purchase');
  await overDoubleTap();
  await press('Save purchase');
  expect(make.mock.calls[0]?.[1]).toMatchObject({ amountPaid: 120, updateCostPriceItemIds: [] });
  expect(screen.getByText('The till is closed')).toBeTruthy();
  expect(cart()).toHaveLength(1);

  fireEvent.press(screen.getByLabelText(/^Sugar/));
  await press('Next');
  await overDoubleTap();
  await press('Save purchase');
  expect(make.mock.calls[1]?.[1]).toMatchObject({
    updateCostPriceItemIds: [7],
    updateSellingPrices: [{ businessItemId: 7, sellingPrice: 179.64 }],
  });
});

it('suggests prices from what another phone has changed, and leaves room for a sale meanwhile', async () => {
  const others = [8, 9].map((businessItemId) => ({ ...item, businessItemId }));
  for (const other of others) addToPurchase(other);
  for (const { purchaseItemId } of cart())
    store.dispatch(updateItemTotal({ id: purchaseItemId, total: 110 }));
  const changed = { businessItemCostPrice: '100', businessItemSellingPrice: '200' };
  const answers: (() => void)[] = [];
  readItem.mockImplementation(async (_, id) => {
    await new Promise<void>((answer) => answers.push(answer));
    return {
      success: true,
      data: { businessItem: { ...item, ...changed, businessItemId: Number(id) } },
    };
  });
  const decideCosts = async () => {
    await open();
    fireEvent.press(screen.getByLabelText('Bank Transfer'));
    await press('Complete Purchase');
    await overDoubleTap();
  };
  await decideCosts();
  screen.unmount();
  for (const answer of answers.splice(0)) await act(async () => answer());
  // Whoever has left needs no more of them.
  expect(answers).toHaveLength(0);

  await decideCosts();
  expect(answers).toHaveLength(2);
  act(() => void fireEvent.press(screen.getByRole('button', { name: 'Next' })));
  for (const place of [0, 1, 2]) await act(async () => answers[place]?.());
  expect(screen.getAllByText(/^Suggested: ZMW 220\.00/)).toHaveLength(3);
});

it('keeps all that was decided while items are added, and starts the next purchase anew', async () => {
  const supplier = { supplierId: 3, supplierName: 'Mills' } as Supplier;
  store.dispatch(setSuppliers([supplier]));
  store.dispatch(updateItemTotal({ id: cart()[0]?.purchaseItemId ?? 0, total: 120 }));
  make.mockResolvedValue({ success: true, data: { purchase: made } });
  const goToPrices = async () => {
    await open();
    await press('Complete Purchase');
    await overDoubleTap();
    await press('Next');
    await overDoubleTap();
  };
  await open();
  type('Amount Paid', '500');
  type('Overall Discount', '20');
  fireEvent.press(screen.getByLabelText('Supplier'));
  fireEvent.press(screen.getByText('Mills'));
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  screen.unmount();
  await goToPrices();
  fireEvent.press(screen.getByLabelText('Keep the selling price of Sugar'));
  screen.unmount();

  addToPurchase({ ...item, businessItemId: 8, businessItemName: 'Salt' });
  await goToPrices();
  await press('Save purchase');
  const [, body] = make.mock.calls[0] ?? [];
  expect(body).toMatchObject({
    paymentMethod: '08',
    amountPaid: 500,
    overallDiscount: 20,
    supplierId: 3,
    updateCostPriceItemIds: [7, 8],
  });
  expect(body).not.toHaveProperty('updateSellingPrices');
  expect(store.getState().drafts.touched).toEqual({});
});

it('keeps no amount of goods that were all taken out, but how the purchase is paid', async () => {
  await open();
  type('Amount Paid', '500');
  type('Overall Discount', '20');
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  for (const line of cart()) act(() => removeFromPurchase(line));
  act(() => addToPurchase(item));
  expect(screen.getByLabelText('Overall Discount').props.value).toBe('');
  await press('Complete Purchase');
  expect(make.mock.calls[0]?.[1]).toMatchObject({ paymentMethod: '08', amountPaid: 100.2 });
});

it('leaves the next purchase alone when the answer comes after the store was left', async () => {
  let answer = (_: object) => {};
  make.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  openStoreAs('Cashier');
  await open();
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  await press('Complete Purchase');
  screen.unmount();
  store.dispatch(resetNewPurchaseData());
  store.dispatch(resetDrafts());
  await act(() => new Promise<void>((passed) => setTimeout(passed, 2)));
  addToPurchase(item);
  await open();
  type('Overall Discount', '7');
  await act(async () => answer({ success: true, data: { purchase: made } }));
  expect(screen.getByDisplayValue('7')).toBeTruthy();
});

it('is not sent again by a user who left and came back before its answer', async () => {
  let answer = (_: object) => {};
  make.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  openStoreAs('Cashier');
  await open();
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  await press('Complete Purchase');
  screen.unmount();
  await open();
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  expect(screen.getByRole('button', { name: 'Complete Purchase' })).toBeDisabled();
  await press('Complete Purchase');
  expect(make).toHaveBeenCalledTimes(1);
  await act(async () => answer({ success: true, data: { purchase: made } }));
  await press('Complete Purchase');
  expect(make).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Please add some products to finish making the purchase!')).toBeTruthy();
});

it('keeps what was added to the cart while the purchase was on its way', async () => {
  let answer = (_: object) => {};
  make.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  openStoreAs('Cashier');
  await open();
  fireEvent.press(screen.getByLabelText('Bank Transfer'));
  await press('Complete Purchase');
  screen.unmount();
  addToPurchase(item);
  await act(async () => answer({ success: true, data: { purchase: made } }));
  expect(cart()).toMatchObject([{ businessItemId: 7, itemQuantity: 1 }]);
});

it('keeps the cart when an error page comes back, and looks whether the purchase arrived', async () => {
  make.mockResolvedValue({ message: 'Server Error' });
  await open();
  fireEvent.press(screen.getByLabelText('Other'));
  await press('Complete Purchase');
  expect(
    screen.getByText(/^The answer didn't come\. The purchase may have been saved/),
  ).toBeTruthy();
  expect(cart()).toHaveLength(1);
  expect(mockLoads.loadPurchases).toHaveBeenCalledWith(1);
});

describe('a purchase whose answer was lost', () => {
  const lineCount = () => cart().length;
  /** As the service lists it. */
  const recorded = (purchaseId: number, itemQuantity = '1.00', purchaseMadeBy = 5) =>
    ({
      ...made,
      purchaseId,
      purchaseMadeBy,
      supplierId: null,
      grandTotal: '100.20',
      purchaseItems: [{ businessItemId: '7', itemQuantity }],
    }) as unknown as Purchase;
  const buyUnanswered = async () => {
    store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
    store.dispatch(setStoreNavigation({ features: ['purchase.list'] } as StoreNavigation));
    make.mockResolvedValue({ message: 'Server Error' });
    openStoreAs('Cashier');
    store.dispatch(setPurchases([recorded(4)]));
    await open();
    await press('Complete Purchase');
  };
  const read = (...purchases: Purchase[]) =>
    act(async () => {
      const { answered, end } = askingFor(mockLoads.loadPurchases, 1);
      answered(purchases);
      store.dispatch(setPurchases(purchases));
      end();
    });

  it('is taken for made once the list shows it, and leaves what was added since', async () => {
    await buyUnanswered();
    await read(recorded(4));
    expect(lineCount()).toBe(1);
    screen.unmount();
    addToPurchase({ ...item, businessItemId: 8 });
    await read(recorded(5), recorded(4));
    expect(cart()).toMatchObject([{ businessItemId: 8 }]);
    expect(currentMessage()?.text).toMatch(/^An earlier request .* The purchase has been saved\.$/);
  });

  it("stays in the cart when the list shows another one or a colleague's, or the cart was changed", async () => {
    await buyUnanswered();
    const withoutLines = { ...recorded(8), purchaseItems: null } as unknown as Purchase;
    await read(withoutLines, recorded(5, '2.00'), recorded(7, '1.00', 6), recorded(4));
    expect(lineCount()).toBe(1);
    addToPurchase(item);
    await read(recorded(6), recorded(4));
    expect(cart()).toMatchObject([{ itemQuantity: 2 }]);
  });

  it('stays in the cart when something else was chosen since', async () => {
    await buyUnanswered();
    type('Overall Discount', '7');
    await read(recorded(5), recorded(4));
    expect(lineCount()).toBe(1);
  });

  it('is looked for before another try, and nothing is sent while the list cannot be read', async () => {
    await buyUnanswered();
    mockLoads.loadPurchases.mockRejectedValueOnce(new Error('no network'));
    await press('Complete Purchase');
    expect(screen.getByText(/Nothing new was sent/)).toBeTruthy();
    mockLoads.loadPurchases.mockImplementationOnce(async () => {
      store.dispatch(setPurchases([recorded(5), recorded(4)]));
    });
    await press('Complete Purchase');
    expect(make).toHaveBeenCalledTimes(1);
    expect(lineCount()).toBe(0);
  });

  it('is not sent again in silence when the form was changed since', async () => {
    await buyUnanswered();
    type('Overall Discount', '7');
    mockLoads.loadPurchases.mockImplementationOnce(async () => {
      store.dispatch(setPurchases([recorded(5), recorded(4)]));
    });
    hideMessage();
    await press('Complete Purchase');
    expect(
      screen.getByText(/The purchase may have been saved: look at the Purchases/),
    ).toBeTruthy();
    expect(make).toHaveBeenCalledTimes(1);
    await press('Complete Purchase');
    expect(make).toHaveBeenCalledTimes(2);
  });

  it('is found while other lists are still read, and not sent again from the screen opened anew', async () => {
    mockLoads.refreshStock.mockReturnValueOnce(new Promise(() => {}));
    await buyUnanswered();
    screen.unmount();
    await open();
    mockLoads.loadPurchases.mockImplementationOnce(async () => {
      store.dispatch(setPurchases([recorded(5), recorded(4)]));
    });
    await press('Complete Purchase');
    expect(make).toHaveBeenCalledTimes(1);
    expect(lineCount()).toBe(0);
  });

  it('is found after another try was refused, but not while that is on its way', async () => {
    await buyUnanswered();
    let answer = (_: object) => {};
    make.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    await press('Complete Purchase');
    await read(recorded(5), recorded(4));
    expect(lineCount()).toBe(1);
    await act(async () => answer({ success: false, errors: ['The till is closed'] }));
    expect(lineCount()).toBe(0);
  });
});
