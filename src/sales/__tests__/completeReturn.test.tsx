import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { readDoubting, willAskFor } from '../../server/loader/keeper';
import { CustomerService } from '../../server/services/CustomerService';
import { SalesReturnService } from '../../server/services/SalesReturnService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { Sale, SalesReturn, Store, StoreNavigation } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setSalesReturns } from '../../state/slices/salesReturnsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { hideMessage } from '../../ui';
import { renderScreen } from '../../ui/testing/renderScreen';
import { startReturnFromSale } from '../returns/returnLines';
import { unsettledReturns } from '../returns/unsettledReturns';
import { CompleteSalesReturnScreen } from '../screens/CompleteSalesReturnScreen';

const mockLoads = {
  refreshStock: jest.fn(),
  loadCustomers: jest.fn(async () => {}),
  loadSalesReturns: jest.fn(async () => {}),
};
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));

const make = jest.spyOn(SalesReturnService, 'makeSalesReturn');
const alert = jest.spyOn(Alert, 'alert');
const draft = () => store.getState().newSalesReturnDataSlice;
const returns = () => store.getState().salesReturns.salesReturns;

const line = { saleItemId: 31, businessItemId: 4, itemQuantity: 2, itemPrice: 50 };
const sale = {
  saleId: 42,
  paymentMethod: '03',
  customer: { customerId: 7, customerName: 'Corner Shop' },
  saleItems: [line],
} as unknown as Sale;
const made = {
  salesReturnId: 9,
  saleId: 42,
  returnReason: 'refund',
  salesReturnItems: [line],
} as unknown as SalesReturn;

const press = (text: string) => act(async () => fireEvent.press(screen.getByText(text)));
const complete = () =>
  act(async () => fireEvent.press(screen.getByRole('button', { name: 'Complete Sales Return' })));

async function openReturn() {
  startReturnFromSale(store, sale);
  renderScreen('CompleteSalesReturnScreen', CompleteSalesReturnScreen);
  // The button takes no presses while a double tap may still be under way.
  await act(() => new Promise<void>((passed) => setTimeout(passed, 320)));
}

beforeEach(async () => {
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(setActiveStore({ storeId: 1, storeCurrency: 'ZMW' } as Store));
  store.dispatch(setSalesReturns([]));
  store.dispatch(setStoreNavigation({ features: ['salesReturn.list'] } as StoreNavigation));
  hideMessage();
  await openReturn();
});

it('saves the return once a reason is chosen, and tells how the money goes back', async () => {
  await complete();
  expect(screen.getByText('Please select a return reason')).toBeTruthy();
  expect(make).not.toHaveBeenCalled();

  const figures = { cashBack: '50', drawerCashBack: 20, salesReturnOnAccount: 10 };
  make.mockResolvedValue({ success: true, data: { salesReturn: { ...made, ...figures } } });
  await press('Refund');
  await complete();
  expect(make).toHaveBeenCalledWith(1, {
    ...made,
    salesReturnId: 0,
    storeId: 1,
    customerId: null,
    returnMadeBy: 0,
    returnMadeByPerson: '',
    returnDeletedAt: null,
    returnCreatedAt: expect.stringMatching(/Z$/),
    returnUpdatedAt: expect.stringMatching(/Z$/),
    salesReturnItems: [expect.objectContaining({ salesReturnItemId: 31, itemTotal: 100 })],
  });
  expect(
    screen.getByText(
      'Give back ZMW 20.00 in cash and ZMW 30.00 the way it was paid; ZMW 10.00 comes off what Corner Shop owes.',
    ),
  ).toBeTruthy();
  expect(draft().referenceSale).toBeNull();
  expect(returns()).toHaveLength(1);
  expect(mockLoads.loadCustomers).toHaveBeenCalledWith(1);
});

it('promises no more than what is left once the sale is paid off', async () => {
  expect(screen.getByText('Customer will receive at most')).toBeTruthy();
  expect(screen.getByText('ZMW 100.00')).toBeTruthy();

  const sales = [{ saleId: '42', owes: '42.00' }] as unknown as Sale[];
  jest
    .spyOn(CustomerService, 'getCustomerSales')
    .mockResolvedValue({ success: true, data: { sales } });
  const features = ['salesReturn.list', 'customer.list'];
  await act(async () => store.dispatch(setStoreNavigation({ features } as StoreNavigation)));
  expect(screen.getByText('Customer will receive')).toBeTruthy();
  expect(screen.getByText('ZMW 58.00')).toBeTruthy();
  expect(screen.getByText('ZMW 42.00 comes off what Corner Shop owes.')).toBeTruthy();
});

it.each([
  ['its own words', { success: false, errors: ['Already returned'] }, 'Already returned'],
  ['no reason', { httpStatus: 422 }, 'An error occurred while saving the sale!'],
])('keeps the draft after a refusal with %s', async (_, answer, text) => {
  make.mockResolvedValue(answer);
  await press('Refund');
  await complete();
  expect(screen.getByText(text)).toBeTruthy();
  expect(draft().referenceSale).toEqual(sale);
});

/** Neither the answer nor the list that would show the return comes. */
async function loseAnswer() {
  make.mockRejectedValueOnce(new Error('no network'));
  mockLoads.loadSalesReturns.mockRejectedValueOnce(new Error('no network'));
  await press('Refund');
  await complete();
  expect(
    screen.getByText(/^The answer didn't come\. The return may have been saved: /),
  ).toBeTruthy();
  expect(mockLoads.refreshStock).toHaveBeenCalled();
}

const nextLoadShows = (...shown: SalesReturn[]) =>
  mockLoads.loadSalesReturns.mockImplementationOnce(async () => {
    store.dispatch(setSalesReturns(shown));
  });

it('takes a second press for the same return where the first one was saved', async () => {
  await loseAnswer();
  nextLoadShows({ ...made, cashBack: 100 });
  await complete();
  expect(make).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Give back ZMW 100.00 in cash.')).toBeTruthy();
  expect(draft().referenceSale).toBeNull();
});

it('tells of the earlier return before a new one of the same sale, and leaves the new one to the cashier', async () => {
  await loseAnswer();
  screen.unmount();
  await openReturn();
  await press('Refund');
  nextLoadShows({ ...made, cashBack: 100 });
  await complete();
  expect(make).toHaveBeenCalledTimes(1);
  expect(alert).toHaveBeenCalledWith(
    'Return saved',
    "An earlier return from sale 00042 was saved. Give back ZMW 100.00 in cash. What you have chosen now isn't saved yet.",
    expect.anything(),
    expect.anything(),
  );

  make.mockResolvedValue({ success: true, data: { salesReturn: { ...made, salesReturnId: 10 } } });
  await complete();
  expect(make).toHaveBeenCalledTimes(2);
  expect(returns()).toHaveLength(2);
});

it('sends nothing new while nobody can tell what became of the earlier return', async () => {
  await loseAnswer();
  mockLoads.loadSalesReturns.mockRejectedValueOnce(new Error('no network'));
  await complete();
  expect(make).toHaveBeenCalledTimes(1);
  expect(screen.getByText(/Nothing new was sent/)).toBeTruthy();

  nextLoadShows();
  make.mockResolvedValue({ success: true, data: { salesReturn: made } });
  await complete();
  expect(make).toHaveBeenCalledTimes(2);
  expect(screen.getByText('Sales Return Successfully Made')).toBeTruthy();
});

it('takes no earlier return for this one, though the store has opened without its returns', async () => {
  await readDoubting(() => willAskFor(1, mockLoads.loadSalesReturns));
  nextLoadShows(made);
  await loseAnswer();
  nextLoadShows(made);
  make.mockResolvedValue({ success: true, data: { salesReturn: { ...made, salesReturnId: 10 } } });
  await complete();
  expect(make).toHaveBeenCalledTimes(2);
});

it("leaves another sale's return alone when the answer comes late", async () => {
  let answer = (_: object) => {};
  make.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await press('Refund');
  await complete();
  const next = { ...sale, saleId: 43 };
  await act(async () => startReturnFromSale(store, next));
  await act(async () => answer({ success: true, data: { salesReturn: made } }));
  await waitFor(() => expect(returns()).toHaveLength(1));
  expect(draft().referenceSale).toEqual(next);
});

it('tells who may not list the returns to ask about one that the app was sending when it ended', async () => {
  await act(async () => {
    store.dispatch(setStoreNavigation({ features: [] } as unknown as StoreNavigation));
  });
  jest.spyOn(unsettledReturns, 'recall').mockResolvedValueOnce(true).mockResolvedValue(false);
  make.mockResolvedValue({ success: true, data: { salesReturn: made } });
  await press('Refund');
  await complete();
  expect(screen.getByText(/ask somebody who may see the sales returns/)).toBeTruthy();
  expect(make).not.toHaveBeenCalled();
  await complete();
  expect(make).toHaveBeenCalledTimes(1);
});
