import { act, fireEvent, screen } from '@testing-library/react-native';
import { SupplierService } from '../../server/services/SupplierService';
import type { Supplier } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setActiveSupplier, setSuppliers } from '../../state/slices/suppliersSlice';
import { store } from '../../state/store';
import { renderScreen, SCREEN_BEFORE } from '../../ui/testing/renderScreen';
import { AddSupplierScreen } from '../screens/AddSupplierScreen';
import { EditSupplierScreen } from '../screens/EditSupplierScreen';

const supplier = (supplierId: number, supplierName: string): Supplier => ({
  storeId: 1,
  supplierId,
  supplierName,
  supplierPhone: '+260 97 123 4567',
});
const listed = () => store.getState().suppliersSlice.suppliers.map((row) => row.supplierName);
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

type Answer = Awaited<ReturnType<typeof SupplierService.addSupplier>>;

/** A request that ends when the test says so. */
function hold(call: 'addSupplier' | 'updateSupplier') {
  let answer = (_: Answer) => {};
  let fail = () => {};
  const sent = new Promise<Answer>((resolve, reject) => {
    answer = resolve;
    fail = () => reject(new Error('Network request failed'));
  });
  const send = jest.spyOn(SupplierService, call).mockReturnValue(sent);
  return {
    send,
    answer: (stored: Supplier) =>
      act(async () => answer({ success: true, data: { supplier: stored } })),
    fail: () => act(async () => fail()),
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation();
  store.dispatch(setActiveStore({ storeId: 1, storeName: 'Shop' }));
  store.dispatch(setSuppliers([supplier(1, 'Acme')]));
  store.dispatch(setActiveSupplier(supplier(1, 'Acme')));
  jest.spyOn(SupplierService, 'getSuppliers').mockImplementation(async () => ({
    success: true,
    data: { suppliers: [supplier(1, 'Acme')] },
  }));
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

const fillNew = () => {
  type('Supplier Name', 'Zambeef');
  type('Phone', '+260 97 765 4321');
};

test.each([
  ['closes the form that still shows it', () => {}, null],
  ['leaves a form that was typed into since', () => type('Phone', '+260 1'), '+260 1'],
])('a new supplier answered late lands once and %s', async (_, meanwhile, phone) => {
  const { answer } = hold('addSupplier');
  renderScreen('AddSupplierScreen', AddSupplierScreen);
  fillNew();
  press('Add Supplier');
  await wait(50_000);
  expect(screen.getByText(/^Still no answer/)).toBeTruthy();
  meanwhile();
  await answer(supplier(2, 'Zambeef'));
  await wait(1000);
  expect(listed()).toEqual(['Acme', 'Zambeef']);
  if (phone === null) expect(screen.getByText(SCREEN_BEFORE)).toBeTruthy();
  else expect(screen.getByDisplayValue(phone)).toBeTruthy();
});

test('a form opened anew makes no twin of the supplier on its way, but another supplier', async () => {
  const { send, fail } = hold('addSupplier');
  const left = renderScreen('AddSupplierScreen', AddSupplierScreen);
  fillNew();
  press('Add Supplier');
  left.unmount();
  renderScreen('AddSupplierScreen', AddSupplierScreen);
  fillNew();
  type('Supplier Name', ' zambeef');
  press('Add Supplier');
  expect(send).toHaveBeenCalledTimes(1);
  await fail();
  expect(screen.getByText(/The supplier may have been added: look at your suppliers/)).toBeTruthy();
  expect(SupplierService.getSuppliers).toHaveBeenCalledTimes(1);
  type('Supplier Name', 'Trade Kings');
  press('Add Supplier');
  expect(send).toHaveBeenCalledTimes(2);
});

test('a newer copy of the supplier fills what is untouched and leaves what is typed', () => {
  renderScreen('EditSupplierScreen', EditSupplierScreen);
  type('Category', 'Meat');
  const newer = { ...supplier(1, 'Acme Ltd'), supplierCategory: 'Bread' };
  act(() => void store.dispatch(setSuppliers([newer])));
  expect(screen.getByDisplayValue('Acme Ltd')).toBeTruthy();
  expect(screen.getByDisplayValue('Meat')).toBeTruthy();
});
