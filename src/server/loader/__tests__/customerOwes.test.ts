import { savedCopies } from '../../../offline/savedCopies';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../../state/appStates';
import type { Customer, Store, WaitingDebt } from '../../../state/records';
import { setAppState } from '../../../state/slices/appSlice';
import { setCustomers } from '../../../state/slices/customersSlice';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { setOnline, setWaitingDebts } from '../../../state/slices/offlineSlice';
import { store } from '../../../state/store';
import { CustomerService } from '../../services/CustomerService';
import { owesAskedFor } from '../customerOwes';
import { appDataLoader } from '../useAppDataLoader';

jest.mock('../../../offline/offlineStore');

const ana = (owes: string) => ({ customerId: 7, customerName: 'Ana', owes }) as Customer;
const ask = () => owesAskedFor(3, 7);
/** For a sale that may have reached the service, or not. */
const debt: WaitingDebt = {
  storeId: 3,
  customerId: 7,
  cents: 2900,
  isInDoubt: true,
};
const settled = () => new Promise((passed) => setTimeout(passed));
const getCustomers = jest.spyOn(CustomerService, 'getCustomers');

beforeEach(() => {
  savedCopies.setUser(5);
  store.dispatch(setOnline());
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(setActiveStore({ storeId: 3 } as Store));
  store.dispatch(setCustomers([ana('100.00')]));
  store.dispatch(setWaitingDebts([]));
  getCustomers.mockClear();
  getCustomers.mockResolvedValue({ success: true, data: { customers: [ana('truth')] } });
});

test.each<{ what: string; happens: () => unknown; shows: string; readsList: boolean }>([
  {
    what: 'an ordinary payment',
    happens: () => ask().changed('40.00'),
    shows: '40.00',
    readsList: false,
  },
  {
    what: 'a sale whose answer comes after that to a later payment',
    happens: () => {
      const [sale, payment] = [ask(), ask()];
      payment.changed('0.00');
      sale.changed('129.00');
    },
    shows: 'truth',
    readsList: true,
  },
  {
    what: 'a sale that was sent more than once',
    happens: () => ask().changed('129.00', true),
    shows: 'truth',
    readsList: true,
  },
  {
    what: 'a payment that a newer list has overtaken',
    happens: async () => {
      const payment = ask();
      await appDataLoader.loadCustomers(3);
      getCustomers.mockClear();
      payment.changed('40.00');
    },
    shows: 'truth',
    readsList: true,
  },
  {
    what: 'a reading from before a payment',
    happens: () => {
      const reading = ask();
      ask().changed('40.00');
      expect(reading.takeIn('100.00')).toBe('40.00');
    },
    shows: '40.00',
    readsList: false,
  },
])('$what leaves $shows to be owed', async ({ happens, shows, readsList }) => {
  await happens();
  await settled();
  expect(store.getState().customers.customers).toMatchObject([{ owes: shows }]);
  expect(getCustomers).toHaveBeenCalledTimes(readsList ? 1 : 0);
});

test.each([
  ['holds the waiting sale', '129.00', '100.00'],
  ['lacks it', '100.00', '100.00'],
  ['tells of another one', '150.00', '150.00'],
])('an answer that %s leaves it to be added once', async (_, answered, shown) => {
  store.dispatch(setWaitingDebts([debt]));
  getCustomers.mockResolvedValue({ success: true, data: { customers: [ana(answered)] } });
  await appDataLoader.loadCustomers(3);
  expect(store.getState().customers.customers).toMatchObject([{ owes: shown }]);
});

test.each([
  ['sale', 10, '139.00', '110.00'],
  ['payment', -10, '119.00', '90.00'],
  ['payment that an earlier press recorded', null, '119.00', null],
])(
  'the answer to a later %s leaves it to be added once, or tells nothing',
  (_, by, answered, told) => {
    store.dispatch(setWaitingDebts([debt]));
    expect(ask().withoutUnsent(answered, by)).toBe(told);
  },
);

test('the first answer after a start leaves it to be added once as well', async () => {
  store.dispatch(setWaitingDebts([debt]));
  store.dispatch(setCustomers([]));
  jest.spyOn(savedCopies, 'read').mockResolvedValueOnce([ana('100.00')]);
  getCustomers.mockResolvedValue({ success: true, data: { customers: [ana('129.00')] } });
  await appDataLoader.loadCustomers(3);
  expect(store.getState().customers.customers).toMatchObject([{ owes: '100.00' }]);
});

test('a sale that waited no longer is owed until the list tells so', async () => {
  ask().changed('129.00', true, [debt]);
  expect(store.getState().customers.customers).toMatchObject([{ owes: '129.00' }]);
  await settled();
  expect(store.getState().customers.customers).toMatchObject([{ owes: 'truth' }]);
});
