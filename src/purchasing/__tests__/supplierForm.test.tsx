import { act, fireEvent, screen } from '@testing-library/react-native';
import { readDoubting, readInDoubt } from '../../server/loader/keeper';
import { appDataLoader } from '../../server/loader/useAppDataLoader';
import { SupplierService } from '../../server/services/SupplierService';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import type { Supplier } from '../../state/records';
import { setAppState } from '../../state/slices/appSlice';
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

test('the next supplier, typed before the answer came, gets nothing of the last one', async () => {
  const { answer } = hold('addSupplier');
  renderScreen('AddSupplierScreen', AddSupplierScreen);
  fillNew();
  press('Add Supplier');
  await wait(50_000);
  type('Supplier Name', 'Trade Kings');
  await answer(supplier(2, 'Zambeef'));
  expect(screen.getByLabelText('Supplier Name').props.value).toBe('Trade Kings');
  expect(screen.getByLabelText('Phone').props.value).toBe('');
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

describe('while another phone changes the same supplier', () => {
  /** Has the list answer after so long: with these suppliers, or with a refusal. */
  const answerAfter = (ms: number, suppliers?: Supplier[]) =>
    jest.spyOn(SupplierService, 'getSuppliers').mockImplementation(async () => {
      await new Promise((passed) => setTimeout(passed, ms));
      return suppliers
        ? { success: true, data: { suppliers } }
        : { success: false, httpStatus: 403 };
    });
  const elsewhere = { ...supplier(1, 'Acme'), supplierPhone: '+260 99 111 2222' };
  const mayBeOld = /^This may have been changed or deleted on another phone/;
  const openForm = async () => {
    renderScreen('EditSupplierScreen', EditSupplierScreen);
    await wait(0);
  };

  test.each([
    ['a quick line', 1_000, 2_000, 0, elsewhere.supplierPhone],
    ['a slow line, for which it waits', 6_000, 0, 6_000, elsewhere.supplierPhone],
    ['a line that hangs, for which it waits no longer', 14_000, 0, 7_000, '+260 97 123 4567'],
  ])('a save keeps what it can on %s', async (_, answers, pressedAfter, waits, supplierPhone) => {
    answerAfter(answers, [elsewhere]);
    const { send, answer } = hold('updateSupplier');
    await openForm();
    type('Category', 'Meat');
    await wait(pressedAfter);
    press('Update Supplier');
    await wait(Math.max(0, waits - 100));
    expect(send).toHaveBeenCalledTimes(waits ? 0 : 1);
    await wait(200);
    expect(send.mock.calls).toMatchObject([[1, { supplierCategory: 'Meat', supplierPhone }]]);
    await answer(elsewhere);
    await wait(answers);
  });

  test('a save after minutes of typing has what was changed meanwhile', async () => {
    answerAfter(0, [supplier(1, 'Acme')]);
    await openForm();
    type('Category', 'Meat');
    await wait(120_000);
    answerAfter(1_000, [elsewhere]);
    const { send, answer } = hold('updateSupplier');
    press('Update Supplier');
    await wait(1_000);
    expect(send.mock.calls).toMatchObject([
      [1, { supplierCategory: 'Meat', supplierPhone: elsewhere.supplierPhone }],
    ]);
    await answer(elsewhere);
  });

  test('it says so when that is unknown, and saves all the same', async () => {
    answerAfter(0);
    const { send, answer } = hold('updateSupplier');
    await openForm();
    expect(screen.getByText(mayBeOld)).toBeTruthy();
    press('Update Supplier');
    await wait(0);
    expect(send).toHaveBeenCalledTimes(1);
    await answer(elsewhere);
  });

  test('a corrected phone is not marked again, nor is one replaced that was typed as it had been', async () => {
    const incomplete = { ...supplier(1, 'Acme'), supplierPhone: '12345' };
    store.dispatch(setSuppliers([incomplete]));
    answerAfter(1_000, [{ ...incomplete, supplierCategory: 'Bread' }]);
    const { send, answer } = hold('updateSupplier');
    await openForm();
    const isWrong = () => screen.queryByText(/^Enter a valid phone number/) !== null;
    expect(isWrong()).toBe(true);
    type('Phone', '+260 97 765 4321');
    type('Category', 'Meat');
    type('Category', '');
    press('Update Supplier');
    expect(isWrong()).toBe(false);
    await wait(1_000);
    expect(isWrong()).toBe(false);
    expect(send.mock.calls[0]?.[1]).toMatchObject({ supplierCategory: '' });
    await answer(elsewhere);
  });

  test.each([
    ['stays open where the store has opened without its list', readDoubting, false],
    ['is shut where this phone has lost an answer', readInDoubt, true],
  ])('it %s', async (_, doubting, isShut) => {
    store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
    jest.spyOn(SupplierService, 'getSuppliers').mockRejectedValue(new Error('no answer'));
    await act(() => doubting(() => appDataLoader.loadSuppliers(1)));
    await openForm();
    const button = screen.getByRole('button', { name: 'Update Supplier' });
    if (isShut) expect(button).toBeDisabled();
    else expect(button).toBeEnabled();
  });
});
