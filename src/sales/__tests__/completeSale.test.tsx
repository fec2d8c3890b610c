import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { PaperProvider, Text } from 'react-native-paper';
import { Provider } from 'react-redux';
import { startChoice } from '../../customers/saleCustomer';
import { openTestStore } from '../../offline/testing/nodeSqlite';
import type { BusinessItem, Customer, SaleItem, Store, User } from '../../state/records';
import { setUser } from '../../state/slices/authenticationSlice';
import { setCustomers } from '../../state/slices/customersSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { resetDrafts } from '../../state/slices/draftsSlice';
import { resetNewSaleData, updateItemQty } from '../../state/slices/newSaleDataSlice';
import { setOnline } from '../../state/slices/offlineSlice';
import { currentShiftAnswered } from '../../state/slices/shiftsSlice';
import { store } from '../../state/store';
import { MessageBar } from '../../ui';
import { addToCart } from '../cart/addToCart';
import { removeFromCart } from '../cart/saleDraft';
import { CompleteSaleScreen } from '../screens/CompleteSaleScreen';

let mockPhone: Awaited<ReturnType<typeof openTestStore>>;
jest.mock('../../offline/offlineStore', () => ({ offlineStore: async () => mockPhone }));
jest.mock('../../server/accessTokenStore', () => ({ bearerHeader: async () => 'Bearer tok' }));
jest.mock('../../platform/random', () => ({
  randomUuid: () => jest.requireActual('node:crypto').randomUUID(),
}));

const SOAP = {
  businessItemId: 4,
  businessItemName: 'Soap',
  businessItemSellingPrice: '4.50',
} as BusinessItem;

const cart = () => store.getState().newSaleDataSlice.saleItems;
const Stack = createNativeStackNavigator();
const Till = ({ navigation }: { navigation: { navigate: (screen: string) => void } }) => (
  <Text onPress={() => navigation.navigate('CompleteSaleScreen')}>The cart</Text>
);

/** Answers the request that makes the sale; every other one fails. */
let answerSale: (status: number, body: unknown) => void;
let salesSent: number;

beforeEach(async () => {
  mockPhone = await openTestStore();
  salesSent = 0;
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  global.fetch = ((address: string) => {
    if (!address.endsWith('/sales/make')) return Promise.reject(new Error('network down'));
    salesSent += 1;
    return new Promise((resolve) => {
      answerSale = (status, body) => resolve(new Response(JSON.stringify(body), { status }));
    });
  }) as typeof fetch;
  store.dispatch(setOnline());
  store.dispatch(setUser({ id: 5 } as User));
  store.dispatch(setActiveStore({ storeId: 3, storeName: 'Shop', storeCurrency: 'ZMW' } as Store));
  store.dispatch(currentShiftAnswered({ shift: null, mustOpenShift: false }));
  store.dispatch(resetNewSaleData());
  store.dispatch(resetDrafts());
  addToCart(SOAP);
  render(
    <Provider store={store}>
      <PaperProvider>
        <NavigationContainer
          initialState={{ index: 1, routes: [{ name: 'Till' }, { name: 'CompleteSaleScreen' }] }}
        >
          <Stack.Navigator screenOptions={{ headerShown: false }}>
            <Stack.Screen name="Till" component={Till} />
            <Stack.Screen name="CompleteSaleScreen" component={CompleteSaleScreen} />
          </Stack.Navigator>
        </NavigationContainer>
        <MessageBar />
      </PaperProvider>
    </Provider>,
  );
});
afterEach(() => jest.restoreAllMocks());

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const doubleTapIsOver = () => act(() => new Promise((done) => setTimeout(done, 350)));

it('sells nothing on the taps that go on after Finish', async () => {
  const button = screen.getByRole('button', { name: 'Complete Sale' });
  const tap = { nativeEvent: { pageX: 200, pageY: 800 } };
  fireEvent(button, 'startShouldSetResponderCapture', tap);
  fireEvent.press(button, tap);
  await doubleTapIsOver();
  fireEvent.press(button, tap);
  await doubleTapIsOver();
  expect(salesSent).toBe(0);
  await act(() => new Promise((done) => setTimeout(done, 700)));
  fireEvent.press(button, tap);
  await waitFor(() => expect(salesSent).toBe(1));
});

it('sends one sale for two presses, and stays until the answer is there', async () => {
  await doubleTapIsOver();
  press('Complete Sale');
  press('Complete Sale');
  await waitFor(() => expect(salesSent).toBe(1));
  press('Back');
  await screen.findByText('Sending the sale, please wait.');
  expect(cart()).toHaveLength(1);
  answerSale(422, { success: false, errors: ['Only 2 in stock.'] });
  await screen.findByText('Only 2 in stock.');
  expect(cart()).toHaveLength(1);
  expect(salesSent).toBe(1);
});

it('takes no other payment, nor a customer who was still being added, while the sale is on its way', async () => {
  await doubleTapIsOver();
  const paid = () => screen.getByLabelText('Amount paid').props;
  expect(paid().editable).toBe(true);
  const pickAdded = startChoice();
  press('Complete Sale');
  await waitFor(() => expect(salesSent).toBe(1));
  act(() => pickAdded(7));
  expect(store.getState().newSaleDataSlice.customerId).toBeNull();
  expect(paid().editable).toBe(false);
  fireEvent.press(screen.getByRole('radio', { name: 'Credit' }));
  answerSale(422, { success: false, errors: ['Only 2 in stock.'] });
  await screen.findByText('Only 2 in stock.');
  expect(paid()).toMatchObject({ editable: true, value: '4.5' });
  expect(screen.getByRole('radio', { name: 'Cash' }).props.accessibilityState.checked).toBe(true);
});

it('ends a made sale with an empty cart although every step around it fails', async () => {
  await doubleTapIsOver();
  press('Complete Sale');
  await waitFor(() => expect(salesSent).toBe(1));
  // A list that can't take the sale in, and reloads that fail.
  const { dispatch } = store;
  jest.spyOn(store, 'dispatch').mockImplementation((action) => {
    if (action.type === 'sales/addSale') throw new Error('odd sale');
    return dispatch(action);
  });
  answerSale(200, { success: true, data: { sale: { saleId: 42 } } });
  await screen.findByText('Sale complete');
  expect(cart()).toEqual([]);
  await doubleTapIsOver();
  press('New sale');
  await screen.findByText('The cart');
  expect(salesSent).toBe(1);
});

describe('going back to the cart', () => {
  const amount = (label: string) => screen.getByLabelText(label).props.value;
  const type = (label: string, text: string) =>
    fireEvent.changeText(screen.getByLabelText(label), text);
  const pick = (method: string) => fireEvent.press(screen.getByRole('radio', { name: method }));
  const isPicked = (method: string) =>
    screen.getByRole('radio', { name: method }).props.accessibilityState.checked;
  const changeCart = async (change: () => void) => {
    press('Back');
    const cartScreen = await screen.findByText('The cart');
    act(change);
    fireEvent.press(cartScreen);
    await screen.findByRole('button', { name: /^Complete Sale/ });
    await doubleTapIsOver();
  };

  const swapOnlyItem = () => {
    removeFromCart(cart()[0] as SaleItem);
    addToCart(SOAP);
  };

  it('lets an untouched amount follow the total, and keeps what was typed', async () => {
    expect(amount('Amount paid')).toBe('4.5');
    await changeCart(() => void addToCart(SOAP));
    expect(amount('Amount paid')).toBe('9');
    type('Amount paid', '');
    expect(amount('Amount paid')).toBe('');
    await changeCart(() => void addToCart(SOAP));
    expect(amount('Amount paid')).toBe('13.5');
    type('Amount paid', '13');
    pick('Other');
    await changeCart(() => void addToCart(SOAP));
    expect(isPicked('Other')).toBe(true);
    pick('Cash');
    expect(amount('Amount paid')).toBe('13');
    await changeCart(swapOnlyItem);
    expect(amount('Amount paid')).toBe('4.5');
  });

  it('asks how a swapped item is paid that was to be sold on credit, and begins the next sale anew', async () => {
    const ana = { customerId: 7, customerName: 'Ana', owes: '1.00' } as Customer;
    act(() => {
      store.dispatch(setCustomers([ana]));
      startChoice()(7);
    });
    pick('Credit');
    await changeCart(swapOnlyItem);
    press('Complete Sale');
    await screen.findByText('Choose how the customer pays');
    expect(salesSent).toBe(0);
    pick('Credit');
    expect(screen.getByRole('button', { name: 'Complete Sale on credit' })).toBeDisabled();
    act(() => startChoice()(7));
    type('Paid now (cash, optional)', '2');
    press('Complete Sale on credit');
    await waitFor(() => expect(salesSent).toBe(1));
    act(() => void addToCart(SOAP));
    answerSale(200, { success: true, data: { sale: { saleId: 42 } } });
    await screen.findByText('Sale complete');
    expect(screen.getByText('ZMW 2.00')).toBeOnTheScreen();
    await doubleTapIsOver();
    press('New sale');
    fireEvent.press(await screen.findByText('The cart'));
    expect(amount('Amount paid')).toBe('4.5');
    expect(isPicked('Cash')).toBe(true);
  });

  it('sells no line without a quantity', async () => {
    act(() => {
      addToCart({ ...SOAP, businessItemId: 5 });
      store.dispatch(updateItemQty({ id: cart()[0]?.saleItemId ?? 0, quantity: 0 }));
    });
    await doubleTapIsOver();
    press('Complete Sale');
    await screen.findByText('Enter a quantity for every item');
    expect(salesSent).toBe(0);
  });
});
