import { refreshStockAfterSale, refreshStockWhenSaved } from '../stockRefresh';

test.each([
  [{ success: true }, true],
  [{ status: 'success' }, true],
  [{ success: 'true', status: 'success' }, true],
  [{ success: false, status: 'success' }, false],
  [{ success: 'true' }, false],
  [{ status: 'ok' }, false],
  [null, false],
  ['success', false],
])('a save answered with %j', (answer, reloads) => {
  const refreshStock = jest.fn();
  refreshStockWhenSaved(answer, 12, refreshStock);
  expect(refreshStock.mock.calls).toEqual(reloads ? [[12]] : []);
});

test('sales that may have changed the stock reload it', () => {
  const outcomes = ['sent', 'queued', 'refused', 'not-saved', 'zra-no-answer'];
  const reloading = outcomes.filter((outcome) => {
    const refreshStock = jest.fn();
    refreshStockAfterSale(outcome, { storeId: 12 }, refreshStock);
    return refreshStock.mock.calls.length > 0;
  });
  expect(reloading).toEqual(['sent', 'queued', 'refused']);
});
