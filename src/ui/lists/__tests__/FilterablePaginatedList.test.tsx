/*
 * Renders the list in a store and a Paper theme, on a faked clock and with a fetch that stays open
 * until the test answers it. Each test types through `type`, lets the delayed request go out
 * through `pause`, and then resolves it by its term from `answers`. A term must have been asked
 * for before it can be answered: `?.` passes over one that wasn't. `shown` reads back the rows
 * that are drawn.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { FlatList } from 'react-native';
import { PaperProvider, Text } from 'react-native-paper';
import { Provider } from 'react-redux';
import type { Sale } from '../../../state/records';
import { createAppStore } from '../../../state/store';
import { twoDigits } from '../../text/dates';
import { FilterablePaginatedList } from '../FilterablePaginatedList';
import { tradeListSettings } from '../tradeLists';

jest.mock('../../../platform/secureStore', () => ({ getSecureItem: async () => 'token' }));

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={createAppStore()}>
    <PaperProvider>{children}</PaperProvider>
  </Provider>
);

const today = new Date();
/**
 * Written from local parts, since toISOString would give the UTC day, which near midnight can be
 * another one than the list's today.
 */
const dayText = `${today.getFullYear()}-${twoDigits(today.getMonth() + 1)}-${twoDigits(today.getDate())} 08:00:00`;
const sale = (saleId: number, saleMadeByPerson: string, saleCreatedAt = dayText) =>
  ({ saleId, saleMadeByPerson, saleCreatedAt, saleItems: [] }) as unknown as Sale;

/**
 * Works because Row writes one template string: with two expressions as children this would give
 * arrays.
 */
const shown = () => screen.queryAllByTestId('row').map((row) => row.props.children);
const Row = ({ item }: { item: Sale }) => (
  <Text testID="row">{`${item.saleId} ${item.saleMadeByPerson}`}</Text>
);
const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText(/^Search/), text);
const pause = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

/**
 * Keyed by term, so that a test can answer requests in another order than they were sent.
 */
const answers = new Map<string, (sales: Sale[]) => void>();
const searched: string[] = [];

beforeEach(() => {
  jest.useFakeTimers();
  answers.clear();
  searched.length = 0;
  // The request is noted at once, but its promise settles only when the test calls the function
  // kept under the term.
  global.fetch = jest.fn((address: string) => {
    const search = new URL(address).searchParams.get('search') ?? '';
    searched.push(search);
    return new Promise((resolve) => {
      answers.set(search, (sales) =>
        resolve({
          status: 200,
          text: async () => JSON.stringify({ success: true, data: { search, sales } }),
        }),
      );
    });
  }) as unknown as typeof fetch;
});
afterEach(() => jest.useRealTimers());

it('joins what the service finds with what the phone holds', async () => {
  // The third has the name of the first but an old day, so only the period can tell them apart.
  const items = [sale(1, 'Grace'), sale(2, 'Moses'), sale(3, 'Grace', '2020-01-01 08:00:00')];
  const list = (dateRequest?: { option: 'today'; at: number }) => (
    <FilterablePaginatedList
      items={items}
      {...tradeListSettings('sales', 12)}
      renderItem={Row}
      dateRequest={dateRequest}
    />
  );
  render(list(), { wrapper });
  expect(shown()).toEqual(['1 Grace', '2 Moses', '3 Grace']);

  screen.rerender(list({ option: 'today', at: 1 }));
  expect(shown()).toEqual(['1 Grace', '2 Moses']);

  // Replaced after 200 ms, 'gra' is never asked for. The request goes out within 300 ms of the
  // last key, trimmed and in lower case.
  type('gra');
  await pause(200);
  type(' Grace ');
  expect(shown()).toEqual(['1 Grace']);
  expect(screen.getByText('Searching products…')).toBeTruthy();
  await pause(300);
  expect(searched).toEqual(['grace']);

  type('sugar');
  await pause(300);
  // This answer comes late, when 'sugar' is already typed, and must not put its sale among the
  // rows.
  await act(async () => answers.get('grace')?.([sale(8, 'Late')]));
  expect(shown()).toEqual([]);
  // Of these four, 9 is new and of today. For 2 the phone's copy wins, so 'Moses' stays. 3 is
  // dated today here, but the phone's copy is from 2020 and fails the period, as does 10.
  await act(async () =>
    answers.get('sugar')?.([
      sale(9, 'New'),
      sale(2, 'Service copy'),
      sale(3, 'Old'),
      sale(10, 'Old', '2020-01-01'),
    ]),
  );
  expect(shown()).toEqual(['2 Moses', '9 New']);
  expect(screen.queryByText('Searching products…')).toBeNull();
});

it('grows by pages while the end is near, and searches one field', async () => {
  const items = Array.from({ length: 500 }, (_, index) => sale(index, `Ann ${index}`));
  render(
    <FilterablePaginatedList
      items={items}
      searchableField="saleMadeByPerson"
      createdAtField="saleCreatedAt"
      renderItem={Row}
    />,
    { wrapper },
  );
  const list = () => screen.UNSAFE_getByType(FlatList).props;
  expect(shown()).toHaveLength(10);
  // The test renderer lays nothing out, so the end of the list is reported by hand.
  act(() => list().onEndReached?.({ distanceFromEnd: 0 }));
  expect(list().data).toHaveLength(20);

  type('ANN 49');
  // 'Ann 49' and 'Ann 490' to 'Ann 499' make 11. Typing brings the list back from 20 rows to a
  // first page of 10, the next page adds the one left, and a further call at the end changes
  // nothing.
  const found = ['Ann 49', ...items.slice(490).map((item) => item.saleMadeByPerson)];
  for (const count of [10, 11, 11]) {
    expect(list().data.map((item: Sale) => item.saleMadeByPerson)).toEqual(found.slice(0, count));
    act(() => list().onEndReached?.({ distanceFromEnd: 0 }));
  }
  type('ANN 499');
  expect(shown()).toEqual(['499 Ann 499']);
  // Neither the order of the words nor the spaces around them matter.
  type('499  ann ');
  expect(shown()).toEqual(['499 Ann 499']);
  await pause(300);
  // With a single field to search and no trade list settings, nothing is asked of the service,
  // even after the delay.
  expect(searched).toEqual([]);
});

it('denies nothing that a search has hidden or the service may have', async () => {
  render(
    <FilterablePaginatedList
      items={[]}
      {...tradeListSettings('sales', 12)}
      renderItem={Row}
      ListEmptyComponent={<Text>No sales</Text>}
    />,
    { wrapper },
  );
  expect(screen.getByText('No sales')).toBeTruthy();
  type('mango juice');
  await pause(300);
  // Until the service has answered, the list can claim neither that there are no sales nor that
  // nothing fits.
  expect(screen.queryByText(/^(No sales|Nothing found)/)).toBeNull();
  // Asked for one word, the service finds more than was typed.
  expect(searched).toEqual(['mango']);
  // Both answers share a name with 'Mango' in it, and only sale 7 has an item with 'Juice' too.
  // The service was asked for 'mango' alone, so the phone must drop sale 8 by the whole text.
  const { saleItems: _, ...other } = sale(7, 'Mango Banda');
  await act(async () =>
    answers.get('mango')?.([
      { ...other, saleItems: [{ businessItemName: 'Juice, Mango' }] } as Sale,
      { ...other, saleId: 8 } as Sale,
    ]),
  );
  expect(shown()).toEqual(['7 Mango Banda']);
  // The test gives no second answer here: what is already known has to be enough for 'Nothing
  // found'.
  type('mango juice 5l');
  await pause(300);
  expect(screen.getByText('Nothing found')).toBeTruthy();
  // A blank counts as no search, which brings back the list's own empty text.
  type(' ');
  expect(screen.getByText('No sales')).toBeTruthy();
});

it('applies a period only when told to', async () => {
  render(
    <FilterablePaginatedList
      items={[sale(1, 'Now'), sale(2, 'Then', '2020-01-01')]}
      searchableField="saleMadeByPerson"
      createdAtField="saleCreatedAt"
      renderItem={Row}
    />,
    { wrapper },
  );
  fireEvent.press(screen.getByLabelText('Filter'));
  // The dialog offers a month from the start, but cancelling must leave both rows, the one from
  // 2020 included.
  expect(screen.getByRole('radio', { checked: true, name: 'This Month' })).toBeTruthy();
  fireEvent.press(screen.getByText('Cancel'));
  await pause(500);
  expect(shown()).toHaveLength(2);
  // Only 'Then' has a 't' in it, so the row expected after Apply is there by its period and not by
  // the typed text.
  type('t');
  fireEvent.press(screen.getByLabelText('Filter'));
  fireEvent.press(screen.getByText('Apply'));
  expect(shown()).toEqual(['1 Now']);
  expect(screen.getByText('Month')).toBeTruthy();
});

it('shows the new day after a night, also for a list that stayed open', async () => {
  // Months count from 0, so this is 4 March, two minutes before midnight.
  jest.setSystemTime(new Date(2026, 2, 4, 23, 58));
  const items = [
    sale(1, 'Evening', '2026-03-04 20:00:00'),
    sale(2, 'Morning', '2026-03-05 07:00:00'),
  ];
  render(
    <FilterablePaginatedList
      items={items}
      createdAtField="saleCreatedAt"
      renderItem={Row}
      dateRequest={{ option: 'today', at: 1 }}
    />,
    { wrapper },
  );
  expect(shown()).toEqual(['1 Evening']);
  // Three minutes lead past midnight without a rerender or a new request for a period: the list
  // itself has to notice the new day.
  await pause(3 * 60_000);
  expect(shown()).toEqual(['2 Morning']);
});

it('keeps what is read or pressed in its place when new records come on top', async () => {
  const settings = tradeListSettings('sales', 12);
  const list = (...ids: number[]) => (
    <FilterablePaginatedList
      items={ids.map((id) => sale(id, 'Ann'))}
      {...settings}
      renderItem={Row}
    />
  );
  // Calls the handler directly with the one value given here, the distance from the top.
  const scrollTo = (y: number) =>
    act(() =>
      screen
        .UNSAFE_getByType(FlatList)
        .props.onScroll?.({ nativeEvent: { contentOffset: { y } } } as never),
    );
  render(list(2, 1), { wrapper });
  scrollTo(300);
  // At 300 the reader is down in the list, so 4 and 3 are held back. A search lets them in, and so
  // they stay once it is cleared and the list is at its top.
  screen.rerender(list(4, 3, 2, 1));
  expect(shown()).toEqual(['2 Ann', '1 Ann']);
  type('ann');
  expect(shown()).toEqual(['4 Ann', '3 Ann', '2 Ann', '1 Ann']);
  type('');
  scrollTo(0);
  expect(shown()).toEqual(['4 Ann', '3 Ann', '2 Ann', '1 Ann']);

  // The event climbs from the text to the nearest parent that handles it. The touch holds record 5
  // back even at the top, and two seconds later it may come in.
  fireEvent(screen.getByText('4 Ann'), 'startShouldSetResponderCapture');
  screen.rerender(list(5, 4, 3, 2, 1));
  expect(shown()[0]).toBe('4 Ann');
  await pause(2_000);
  expect(shown()[0]).toBe('5 Ann');
});
