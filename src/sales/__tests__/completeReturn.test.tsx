import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { SalesReturnService } from '../../server/services/SalesReturnService';
import type { Sale, SalesReturn, Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setSalesReturns } from '../../state/slices/salesReturnsSlice';
import { store } from '../../state/store';
import { hideMessage } from '../../ui';
import { renderScreen } from '../../ui/testing/renderScreen';
import { startReturnFromSale } from '../returns/returnLines';
import { CompleteSalesReturnScreen } from '../screens/CompleteSalesReturnScreen';

const mockLoads = {
  refreshStock: jest.fn(),
  loadCustomers: jest.fn(async () => {}),
  loadSalesReturns: jest.fn(async () => {}),
};
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));

const make = jest.spyOn(SalesReturnService, 'makeSalesReturn');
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
  store.dispatch(setActiveStore({ storeId: 1, storeCurrency: 'ZMW' } as Store));
  store.dispatch(setSalesReturns([]));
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

it.each([
  ['its own words', { success: false, errors: ['Already returned'] }, 'Already returned'],
  ['a page without a verdict', { httpStatus: 502 }, 'An error occurred while saving the sale!'],
])('keeps the draft after a refusal with %s', async (_, answer, text) => {
  make.mockResolvedValue(answer);
  await press('Refund');
  await complete();
  expect(screen.getByText(text)).toBeTruthy();
  expect(draft().referenceSale).toEqual(sale);
});

it('makes no second return for a user who left while the first was on its way', async () => {
  let loseAnswer = (_: Error) => {};
  make.mockReturnValue(new Promise((_, reject) => (loseAnswer = reject)));
  await press('Refund');
  await complete();
  screen.unmount();
  await openReturn();
  await press('Refund');
  await complete();
  expect(screen.getByText('This return is already being saved, please wait.')).toBeTruthy();
  await act(async () => loseAnswer(new Error('no network')));
  expect(screen.getByText('An error occurred while saving the sale!')).toBeTruthy();
  expect(mockLoads.refreshStock).toHaveBeenCalled();

  mockLoads.loadSalesReturns.mockImplementation(async () => {
    store.dispatch(setSalesReturns([{ ...made, cashBack: 100 }]));
  });
  await complete();
  expect(make).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Give back ZMW 100.00 in cash.')).toBeTruthy();
  expect(returns()).toHaveLength(1);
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
