/*
 * Walks one mounted card through refreshes, a failure, a change of period and a refusal, with the
 * service call replaced by a spy. The order matters: each answer is queued before the rerender or
 * press that asks for it, because the spy would otherwise call the real method.
 */
import {
  fireEvent,
  render,
  screen,
  waitForElementToBeRemoved,
} from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { StoreService } from '../../server/services/StoreService';
import { SectionSalesCard } from '../home/sales/SectionSalesCard';

const answerWith = (storeSectionName: string) => ({
  success: true,
  data: { sections: [{ storeSectionId: 1, storeSectionName, netSales: 10, profit: 2 }] },
});

const card = (refreshKey: number) => (
  <PaperProvider>
    <SectionSalesCard storeId={1} currency="ZMW" refreshKey={refreshKey} />
  </PaperProvider>
);

afterEach(() => jest.restoreAllMocks());

test('keeps its rows through a refresh, starts anew for another period, and hides a first failure', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const ask = jest.spyOn(StoreService, 'getSectionSales');
  render(card(0));
  // A refresh key of 0 asks for nothing; the first request comes with key 1.
  expect(ask).not.toHaveBeenCalled();

  ask.mockResolvedValueOnce(answerWith('Bakery'));
  screen.rerender(card(1));
  expect(await screen.findByText('Bakery')).toBeTruthy();

  ask.mockRejectedValueOnce(new Error('no network'));
  screen.rerender(card(2));
  expect(screen.getByText('Bakery')).toBeTruthy();

  ask.mockResolvedValueOnce({ success: false });
  fireEvent.press(screen.getByText('7 days'));
  // Checked without waiting: rows of the old period must go at once, before the new answer is in.
  expect(screen.queryByText('Bakery')).toBeNull();
  expect(ask).toHaveBeenLastCalledWith(1, '7days');
  // With no rows to fall back on, a refusal takes the whole card away, title included. The next
  // refresh can bring it back.
  await waitForElementToBeRemoved(() => screen.queryByText('Sales by section'));

  ask.mockResolvedValueOnce(answerWith('Dairy'));
  screen.rerender(card(3));
  expect(await screen.findByText('Dairy')).toBeTruthy();
});
