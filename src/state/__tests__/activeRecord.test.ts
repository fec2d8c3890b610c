/*
 * Checks the delayed clearing of the active sale against the app's one shared store, with fake
 * timers in place of real waiting. Each test starts with sale 1 active.
 */
import { clearActiveLater, keepActive } from '../activeRecord';
import type { Sale } from '../records';
import { setActiveSale } from '../slices/saleSlice';
import { store } from '../store';

const sale = (saleId: number) => ({ saleId }) as Sale;
const activeSale = () => store.getState().sales.activeSale;

beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(setActiveSale(sale(1)));
});
afterEach(() => jest.useRealTimers());

test('the record of a screen that was left goes once the screen has slid away', () => {
  clearActiveLater('sale');
  // 699 ms is one short of the delay, and the next tick completes the 700.
  jest.advanceTimersByTime(699);
  expect(activeSale()).toEqual(sale(1));
  jest.advanceTimersByTime(1);
  expect(activeSale()).toBeNull();
});

test('the next record opened in the meantime stays', () => {
  clearActiveLater('sale');
  store.dispatch(setActiveSale(sale(2)));
  jest.runAllTimers();
  expect(activeSale()).toEqual(sale(2));
});

test('the same record opened again stays', () => {
  clearActiveLater('sale');
  store.dispatch(setActiveSale(sale(1)));
  // The id is that of the record that was left, so here keepActive speaks up for it.
  keepActive('sale');
  jest.runAllTimers();
  expect(activeSale()).toEqual(sale(1));
});
