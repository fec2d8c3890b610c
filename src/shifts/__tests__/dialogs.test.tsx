import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { PaperProvider } from 'react-native-paper';
import { Provider } from 'react-redux';
import { queueRow } from '../../offline/testing/queueRow';
import { waitingList } from '../../offline/waitingList';
import { ShiftService } from '../../server/services/ShiftService';
import type { SaleQueueRow, Shift, Store, StoreNavigation, User } from '../../state/records';
import { setUser } from '../../state/slices/authenticationSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import {
  setOffline,
  setOnline,
  setOtherUsersWaiting,
  setRows,
} from '../../state/slices/offlineSlice';
import { setCurrentShift } from '../../state/slices/shiftsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { CloseShiftDialog } from '../counting/CashCountDialog';
import { DrawerTransactionDialog } from '../drawer/DrawerTransactionDialog';
import { OpenShiftDialog } from '../OpenShiftDialog';

jest.mock('../../server/loader/currentShift', () => ({
  currentShiftCopies: { rememberChange: jest.fn() },
  getCurrentShift: async () => ({ kind: 'none' }),
}));

const shift: Shift = {
  shiftId: 1,
  shiftStatus: 'open',
  userId: 7,
  storeId: 3,
  shiftOpenedAt: '2024-05-01 08:00:00',
  shiftOpeningCash: 100,
  shiftExpectedCash: 100,
};
const answer = (changes: Partial<Shift>) => ({
  success: true,
  data: { shift: { ...shift, ...changes } },
});

beforeEach(() => {
  store.dispatch(setUser({ id: 7 } as User));
  store.dispatch(setActiveStore({ storeId: 3, storeCurrency: 'ZMW' } as Store));
  store.dispatch(setStoreNavigation({ features: ['shift.payOut'] } as StoreNavigation));
  store.dispatch(setCurrentShift(shift));
  jest.spyOn(ShiftService, 'getShift').mockResolvedValue(answer({}));
});
afterEach(() => jest.restoreAllMocks());

const show = (dialog: ReactElement) =>
  render(
    <Provider store={store}>
      <PaperProvider>{dialog}</PaperProvider>
    </Provider>,
  );
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

it('keeps a pay out although the answer to the opening question comes after it', async () => {
  let answerOpening: (answer: unknown) => void = () => {};
  const opening = new Promise((resolve) => {
    answerOpening = resolve;
  });
  jest.spyOn(ShiftService, 'getShift').mockReturnValue(opening as never);
  const record = jest
    .spyOn(ShiftService, 'recordDrawerTransaction')
    .mockResolvedValue(answer({ shiftExpectedCash: 60 }));
  show(<DrawerTransactionDialog visible shift={shift} onDismiss={jest.fn()} />);

  // Without the right to open shifts there is only cash to take out.
  expect(screen.queryByText('Pay in')).toBeNull();
  fireEvent.changeText(screen.getByLabelText('Amount'), '40');
  fireEvent.changeText(screen.getByLabelText('Note'), ' Bread ');
  press('Save');
  expect(screen.getByText('Choose a reason.')).toBeVisible();
  fireEvent.press(screen.getByRole('combobox'));
  fireEvent.press(await screen.findByText('Shop expense'));
  act(() => {
    press('Save');
    press('Save');
  });
  await screen.findByText('ZMW 60.00');
  expect(screen.getByLabelText('Amount')).toHaveProp('value', '');
  expect(record).toHaveBeenCalledTimes(1);
  const sent = { type: 'out', reason: 'shop_expense', amount: 40, note: 'Bread' };
  expect(record).toHaveBeenCalledWith(3, 1, sent);

  answerOpening(answer({ shiftExpectedCash: 100, shiftStatus: 'closed' }));
  await opening;
  await waitFor(() => expect(screen.getByText('ZMW 60.00')).toBeVisible());
  expect(store.getState().shifts.currentShift).toMatchObject({ shiftExpectedCash: 60 });
});

it('keeps what was typed for the drawer until the shift turns out to hold it, and records it once', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const row = {
    drawerTransactionId: 1,
    drawerTransactionType: 'out',
    drawerTransactionReason: 'other',
    drawerTransactionAmount: '40.00',
    drawerTransactionNote: 'Bread',
    drawerTransactionCreatedAt: '2024-05-01 09:00:00',
  } as const;
  const read = jest
    .spyOn(ShiftService, 'getShift')
    .mockResolvedValue(answer({ drawerTransactions: [row] }));
  const record = jest
    .spyOn(ShiftService, 'recordDrawerTransaction')
    .mockImplementation(async () => {
      store.dispatch(setOffline('2024-05-01T09:30:00.000Z'));
      throw new Error('no network');
    });
  show(<DrawerTransactionDialog visible shift={shift} onDismiss={jest.fn()} />);
  await screen.findByText('Bread');
  fireEvent.changeText(screen.getByLabelText('Amount'), '40');
  fireEvent.changeText(screen.getByLabelText('Note'), 'Bread');
  fireEvent.press(screen.getByRole('combobox'));
  fireEvent.press(await screen.findByRole('option', { name: 'Other' }));
  press('Save');
  // An earlier one is just like it.
  await screen.findByText('The pay out has not been saved. Please try again.');
  act(() => void store.dispatch(setOnline()));
  expect(screen.getByLabelText('Amount')).toHaveProp('value', '40');

  read.mockResolvedValue(answer({ drawerTransactions: [row, { ...row, drawerTransactionId: 2 }] }));
  press('Save');
  await waitFor(() => expect(screen.getByLabelText('Amount')).toHaveProp('value', ''));
  expect(screen.queryByText(/has not been saved/)).toBeNull();
  expect(record).toHaveBeenCalledTimes(1);
  act(() => void store.dispatch(setOnline()));
});

it('tells of no cash left over until the shift has come with the latest sales', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.useFakeTimers();
  jest
    .spyOn(ShiftService, 'getShift')
    .mockRejectedValueOnce(new Error('no network'))
    .mockResolvedValue(answer({ shiftExpectedCash: '129.00' }));
  show(<CloseShiftDialog visible shift={shift} onDismiss={jest.fn()} />);
  fireEvent.changeText(screen.getByLabelText('Closing cash'), '129');
  expect(screen.getByText('Checking the newest sales…')).toBeVisible();
  await act(() => jest.advanceTimersByTimeAsync(100));
  expect(screen.getByText("Not known: can't be read")).toBeVisible();
  expect(screen.queryByText(/ over$|129\.00/)).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(screen.getByText('ZMW 129.00')).toBeVisible();
  expect(screen.queryByText(/^Not known| over$/)).toBeNull();
  expect(screen.getByLabelText('Closing cash').props.value).toBe('129');
  expect(store.getState().shifts.currentShift).toMatchObject({ shiftExpectedCash: '129.00' });
  const hold = async (status: string, soldAt: string) => {
    const unsent = { storeId: 3, userId: 7, status, soldAt } as SaleQueueRow;
    act(() => void store.dispatch(setRows([unsent])));
    await act(() => jest.advanceTimersByTimeAsync(100));
  };
  await hold('waiting', '2024-04-30T17:30:00+02:00');
  expect(screen.getByText('Not known: unsent sales')).toBeVisible();
  await hold('failed', '2024-04-30T17:30:00+02:00');
  expect(screen.getByText('ZMW 129.00')).toBeVisible();
  await hold('failed', '2024-05-01T08:30:00+02:00');
  expect(screen.getByText('Not known: unsent sales')).toBeVisible();
  act(() => void store.dispatch(setRows([])));
  jest.useRealTimers();
});

it("knows of the cashier's unsent sales also where somebody else closes her shift", async () => {
  const unsent = { storeId: 3, userId: 7, status: 'waiting' } as SaleQueueRow;
  jest.spyOn(waitingList, 'allRows').mockResolvedValue([unsent]);
  store.dispatch(setUser({ id: 5 } as User));
  store.dispatch(setOtherUsersWaiting(1));
  show(<CloseShiftDialog visible shift={shift} onDismiss={jest.fn()} />);
  fireEvent.changeText(screen.getByLabelText('Closing cash'), '129');
  expect(await screen.findByText('Not known: unsent sales')).toBeVisible();
  act(() => void store.dispatch(setOtherUsersWaiting(0)));
});

it('calls no cash left over that the sales on their way will explain', async () => {
  const closed = { shiftStatus: 'closed', shiftClosingCash: 274, shiftExpectedCash: 100 } as const;
  jest.spyOn(ShiftService, 'close').mockResolvedValue(answer({ ...closed, shiftVariance: 174 }));
  const unsent = { storeId: 3, userId: 7, status: 'sending' } as SaleQueueRow;
  store.dispatch(setRows([unsent]));
  show(<CloseShiftDialog visible shift={shift} onDismiss={jest.fn()} />);
  fireEvent.changeText(screen.getByLabelText('Closing cash'), '274');
  press('Close shift');
  await screen.findByText('Shift closed');
  expect(screen.getByText('Not known: unsent sales')).toBeVisible();
  jest
    .spyOn(ShiftService, 'getShift')
    .mockResolvedValue(answer({ ...closed, shiftExpectedCash: 274, shiftVariance: 0 }));
  act(() => void store.dispatch(setRows([])));
  await waitFor(() => expect(screen.getAllByText('ZMW 274.00')).toHaveLength(2));
  expect(screen.queryByText(/^Not known| over$/)).toBeNull();
});

it('closes a shift whose cash the cashier may not know without telling it', async () => {
  const hidden = { cashHidden: true, shiftExpectedCash: 999 };
  const close = jest
    .spyOn(ShiftService, 'close')
    .mockResolvedValue(
      answer({ ...hidden, shiftStatus: 'closed', shiftClosingCash: 95, shiftVariance: -904 }),
    );
  const onClosed = jest.fn();
  show(
    <CloseShiftDialog
      visible
      shift={{ ...shift, ...hidden }}
      onClosed={onClosed}
      onDismiss={jest.fn()}
    />,
  );
  press('Close shift');
  expect(screen.getByText('Enter the cash you counted (0 or more).')).toBeVisible();
  fireEvent.changeText(screen.getByLabelText('Closing cash'), '95');
  expect(screen.queryByText('Variance')).toBeNull();
  press('Close shift');
  await screen.findByText('Shift closed.');
  expect(close).toHaveBeenCalledWith(3, 1, 95, '');
  expect(screen.getByText('ZMW 95.00')).toBeVisible();
  expect(screen.queryByText(/9\d\d\.00/)).toBeNull();
  expect(store.getState().shifts.currentShift).toBeNull();
  press('Done');
  expect(onClosed).toHaveBeenCalledTimes(1);
});

it('shows a shift as the service holds it when the answer was lost, also when another count had closed it', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(ShiftService, 'close').mockRejectedValue(new Error('no network'));
  jest
    .spyOn(ShiftService, 'getShift')
    .mockResolvedValue(answer({ shiftStatus: 'closed', shiftClosingCash: '90.00' }));
  show(<CloseShiftDialog visible shift={shift} onDismiss={jest.fn()} />);
  fireEvent.changeText(screen.getByLabelText('Closing cash'), '95');
  press('Close shift');
  expect(await screen.findByText('Shift closed')).toBeVisible();
  expect(screen.getByText('ZMW 90.00')).toBeVisible();
});

it('takes a shift as opened when it turns up after its answer was lost', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(ShiftService, 'open').mockRejectedValue(new Error('no network'));
  store.dispatch(setCurrentShift(null));
  const onOpened = jest.fn();
  show(<OpenShiftDialog visible onOpened={onOpened} onDismiss={jest.fn()} />);
  fireEvent.changeText(screen.getByLabelText('Opening cash'), '100');
  press('Open shift');
  await screen.findByText(/^The answer didn't come. The shift may have been opened/);
  expect(onOpened).not.toHaveBeenCalled();
  act(() => void store.dispatch(setCurrentShift(shift)));
  expect(onOpened).toHaveBeenCalledTimes(1);
});

it('sends the sales that were refused for want of a shift once one is open', async () => {
  const again = jest.spyOn(waitingList, 'retryFailed').mockResolvedValue();
  jest.spyOn(ShiftService, 'open').mockResolvedValue(answer({}));
  const lastError = 'Open a shift before making a sale';
  const { body } = queueRow('no shift');
  const paid = { ...body, paymentMethod: '01', amountPaid: '50' };
  const rows = [
    queueRow('no shift', { status: 'failed', lastError, body: paid }),
    queueRow('other reason', { status: 'failed', lastError: 'Choose how the customer paid.' }),
    queueRow('other store', { status: 'failed', lastError, storeId: 4 }),
  ];
  store.dispatch(setCurrentShift(null));
  store.dispatch(setRows(rows));
  show(<OpenShiftDialog visible onDismiss={jest.fn()} />);
  // The new shift expects its cash on top of what is counted.
  expect(screen.getByText(/^Leave out ZMW 20\.00:/)).toBeTruthy();
  fireEvent.changeText(screen.getByLabelText('Opening cash'), '100');
  press('Open shift');
  await waitFor(() => expect(again.mock.calls).toEqual([['no shift']]));
  act(() => void store.dispatch(setRows([])));
});

it.each([
  ['Opening cash', 'Open shift', <OpenShiftDialog key="open" visible onDismiss={jest.fn()} />],
  [
    'Closing cash',
    'Close shift',
    <CloseShiftDialog key="close" visible shift={shift} onDismiss={jest.fn()} />,
  ],
])('can be tried again within a minute when the request hangs: %s', async (field, name, dialog) => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  const fetch = jest.spyOn(global, 'fetch').mockReturnValue(new Promise(() => {}));
  store.dispatch(setCurrentShift(null));
  show(dialog);
  fireEvent.changeText(screen.getByLabelText(field), '100');
  press(name);
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  press(name);
  await act(() => jest.advanceTimersByTimeAsync(0));
  expect(fetch).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
