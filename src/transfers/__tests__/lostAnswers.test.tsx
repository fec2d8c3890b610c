/*
 * Checks what becomes of a stock transfer when its answer is a refusal, comes late or doesn't
 * come: the stock is read again, an unanswered draft keeps its reference, and an old answer leaves
 * a newer draft alone. The screens, the state and the draft module are the real ones, while the
 * service methods are spied on and the phone's database is a test store. Draft and state live in
 * modules and outlast a single test, so tests that depend on the draft reset or prepare it first.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { OfflineStoreApi } from '../../offline/database/sqliteStore';
import { openTestStore } from '../../offline/testing/nodeSqlite';
import type { TransferDestination, TransferPreview } from '../../server/services/payloads';
import { StockTransferService } from '../../server/services/StockTransferService';
import type { StockTransfer, Store } from '../../state/records';
import { setUser } from '../../state/slices/authenticationSlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { currentMessage, hideMessage } from '../../ui/feedback/messages';
import { renderScreen, SCREEN_BEFORE } from '../../ui/testing/renderScreen';
import { transfersRoutes } from '../routes';
import { StockTransferDetailScreen } from '../screens/StockTransferDetailScreen';
import { StockTransferDoneScreen } from '../screens/StockTransferDoneScreen';
import { StockTransferReceiveScreen } from '../screens/StockTransferReceiveScreen';
import { StockTransferReviewScreen } from '../screens/StockTransferReviewScreen';
import { asTried, getDraft, prepareDraftFor, resetDraft, setDraft } from '../sending/transferDraft';
import { forgetAnswered, keepUnanswered, recallUnanswered } from '../sending/unansweredTransfer';

/**
 * Counting up makes each reference a new one, so tests can tell drafts apart by it. Jest lifts its
 * mock calls above the imports and lets the factories use outside variables only if their names
 * start with mock.
 */
let mockCount = 0;
jest.mock('../../platform/random', () => ({
  randomUuid: () => {
    mockCount += 1;
    return `reference-${mockCount}`;
  },
}));
/**
 * Read only when offlineStore is called, so a test can assign a fresh database after the mock has
 * been set up.
 */
let mockPhone: OfflineStoreApi;
jest.mock('../../offline/offlineStore', () => ({ offlineStore: async () => mockPhone }));
/**
 * One object for all renders, so the hook's value stays the same and tests can look at the calls
 * to refreshStock.
 */
const mockLoads = { refreshStock: jest.fn() };
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));
// Only systemAlert is replaced; it answers at once, so no test hangs on a system dialog.
jest.mock('../../platform/alert', () => ({
  ...jest.requireActual('../../platform/alert'),
  systemAlert: jest.fn(async () => 'cancel'),
}));

/**
 * Leaves from store 1, the open store, so tests see the sending side unless they change
 * fromStoreId.
 */
const transfer: StockTransfer = {
  stockTransferId: 9,
  stockTransferReference: 'TR-9',
  stockTransferStatus: 'in_transit',
  createdAt: '2026-03-01 10:00:00',
  fromStoreId: 1,
  toStoreName: 'Shop B',
  lines: [
    {
      stockTransferItemId: 91,
      sourceBusinessItemId: 4,
      sourceName: 'Rice',
      quantity: 5,
      suggestedDestinationBusinessItemId: 8,
    },
  ],
};
const item = {
  businessItemId: 8,
  businessItemName: 'Rice',
  businessItemSellingPrice: 1,
  businessItemStockTrackingEnabled: 1,
};

/**
 * Waits for the button, as a screen may still be loading. The async act lets the work that the
 * press starts run on before the test continues.
 */
async function press(name: string) {
  const button = await screen.findByRole('button', { name });
  await act(async () => fireEvent.press(button));
}

beforeEach(() => {
  // This empties the recorded calls but keeps the implementations, so systemAlert still answers
  // 'cancel' in the next test.
  jest.clearAllMocks();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  store.dispatch(setActiveStore({ storeId: 1, storeName: 'Shop A', role: 'Store Owner' } as Store));
  store.dispatch(setStoreNavigation({ features: [] }));
  hideMessage();
});

test('a transfer that an earlier, unanswered press had accepted brings its stock in', async () => {
  // Coming from store 2, the transfer is seen from the receiving side, since the open store is 1.
  const stockTransfer = { ...transfer, fromStoreId: 2 };
  jest.spyOn(StockTransferService, 'getIncoming').mockResolvedValue({
    success: true,
    data: { stockTransfer, businessItems: [item], taxProfile: null },
  });
  // The refusal stands for an accept that had already gone through. Its text is shown, yet the
  // screen is left and the stock refreshed as after a success.
  jest.spyOn(StockTransferService, 'accept').mockResolvedValue({
    success: false,
    httpStatus: 422,
    errors: ['This transfer was already received.'],
  });
  renderScreen('StockTransferReceiveScreen', StockTransferReceiveScreen, { stockTransferId: 9 });
  await press('Accept');
  await waitFor(() => expect(screen.getByText(SCREEN_BEFORE)).toBeTruthy());
  expect(currentMessage()?.text).toBe('This transfer was already received.');
  expect(mockLoads.refreshStock).toHaveBeenCalledWith(1);
});

test('a cancel that is refused reads the stock again too', async () => {
  const data = { stockTransfer: transfer };
  const read = jest
    .spyOn(StockTransferService, 'getTransfer')
    .mockResolvedValue({ success: true, data });
  jest.spyOn(StockTransferService, 'cancel').mockResolvedValue({ success: false, message: 'Gone' });
  renderScreen('StockTransferDetailScreen', StockTransferDetailScreen, { stockTransferId: 9 });
  await press('Cancel transfer');
  // One read when the screen opens and a second one after the refusal.
  await waitFor(() => expect(read).toHaveBeenCalledTimes(2));
  expect(mockLoads.refreshStock).toHaveBeenCalledWith(1);
});

test('a transfer that was taken back is not said to be on its way', async () => {
  resetDraft(1);
  // The draft still holds the transfer as in transit, while the service below reports it as
  // cancelled.
  setDraft((draft) => ({ ...draft, result: transfer }));
  jest.spyOn(StockTransferService, 'getTransfer').mockResolvedValue({
    success: true,
    data: { stockTransfer: { ...transfer, stockTransferStatus: 'cancelled' } },
  });
  renderScreen('StockTransferDoneScreen', StockTransferDoneScreen, undefined, transfersRoutes);
  await press('View transfer');
  await screen.findByText('Cancelled');
  // Back must skip the done screen, which would still speak of a transfer that has been sent.
  await press('Back');
  await waitFor(() => expect(screen.getByText(SCREEN_BEFORE)).toBeTruthy());
});

test('a transfer without an answer goes out under its old reference, also after another store or a restart', async () => {
  mockPhone = await openTestStore();
  resetDraft(1);
  const { clientReference } = getDraft();
  // Stored on the phone under store 1. Moving to store 2 starts a draft with another reference,
  // and coming back must bring up the old one, marked as tried.
  await keepUnanswered(getDraft());
  await prepareDraftFor(2);
  expect(getDraft().clientReference).not.toBe(clientReference);
  await prepareDraftFor(1);
  expect(getDraft()).toMatchObject({ clientReference, tried: {} });

  // Once it is forgotten, the same round trip gives a new reference, so the old one did come from
  // the stored draft.
  await forgetAnswered(getDraft());
  await prepareDraftFor(2);
  await prepareDraftFor(1);
  expect(getDraft().clientReference).not.toBe(clientReference);
});

/** Sends five units to Shop B, and leaves the screen; gives the way to answer. */
async function sendAndLeave(late: object): Promise<() => Promise<void>> {
  mockPhone = await openTestStore();
  resetDraft(1);
  // Only part of a preview, which is why the cast goes through unknown.
  const preview = {
    fromStore: { storeName: 'Shop A' },
    toStore: { storeName: 'Shop B' },
    totals: { lines: 1, quantity: 5 },
    lines: [],
  } as unknown as TransferPreview;
  const destination = { storeId: 2, storeName: 'Shop B' } as TransferDestination;
  const lines = [{ key: 'a', sourceBusinessItemId: 4, quantity: '5' }];
  setDraft((draft) => ({ ...draft, destination, lines, preview }));
  // The test settles this promise by hand, so that the answer can arrive after the screen has
  // gone. The empty function is replaced as soon as the promise is built, because a Promise runs
  // its executor at once.
  let answer = () => {};
  jest.spyOn(StockTransferService, 'transfer').mockReturnValue(
    new Promise((resolve) => {
      answer = () => resolve(late);
    }),
  );
  const { unmount } = renderScreen('StockTransferReviewScreen', StockTransferReviewScreen);
  await press('Send');
  // Unmounting has to wait until the request is out, or there would be no late answer to test.
  await waitFor(() => expect(StockTransferService.transfer).toHaveBeenCalled());
  unmount();
  return () => act(async () => answer());
}

const success = { success: true, httpStatus: 200, data: { stockTransfer: transfer } };

test('a late success ends the draft that another visit to the store has brought back', async () => {
  const answer = await sendAndLeave(success);
  // The round trip brings the draft back with its line but without a result; the late answer must
  // then fill that in.
  await prepareDraftFor(2);
  await prepareDraftFor(1);
  expect(getDraft()).toMatchObject({ lines: [{ quantity: '5' }], result: null });
  await answer();
  expect(getDraft().result).toEqual(transfer);
});

// The refusal carries a line error on purpose, so that the test can see it doesn't end up in the
// newer draft.
test.each([
  {
    kind: 'refusal',
    late: {
      success: false,
      httpStatus: 400,
      errors: [{ index: 0, field: 'quantity', message: 'Only 3 left.' }],
    },
    told: /^The stock was not transferred to Shop B\.$/,
  },
  {
    kind: 'success',
    late: success,
    told: /Shop B/,
  },
])(
  'a late $kind says nothing about the transfer prepared since, and leaves none unanswered',
  async ({ late, told }) => {
    const answer = await sendAndLeave(late);
    const next = { storeId: 3, storeName: 'Shop C' } as TransferDestination;
    // The draft now aims at Shop C while the answer is about Shop B, so the message must name B
    // and the draft must stay free of errors.
    setDraft((draft) => asTried({ ...draft, destination: next, preview: null }));
    await answer();
    await waitFor(() => expect(currentMessage()?.text).toMatch(told));
    expect(getDraft()).toMatchObject({ destination: next, lineErrors: {}, generalErrors: [] });
    // Both the mark in memory and the copy on the phone have to go, or the new draft would still
    // count as unanswered.
    expect(getDraft().tried).toBeUndefined();
    await waitFor(async () => expect(await recallUnanswered(getDraft())).toBeNull());
  },
);

test('the draft outlives leaving the store, but not its user', () => {
  // Not awaited here, so getDraft sees what is set before the first wait.
  prepareDraftFor(1);
  const { clientReference } = getDraft();
  // The id as text must count as the same store as the number 1.
  prepareDraftFor('1');
  expect(getDraft().clientReference).toBe(clientReference);
  // Another user at the same store must get a draft with its own reference.
  store.dispatch(setUser({ id: 77 }));
  prepareDraftFor(1);
  expect(getDraft().clientReference).not.toBe(clientReference);
});

test('a transfer sent before the last changes is shown as it was sent', async () => {
  resetDraft(1);
  const drafted = (quantity: string) =>
    setDraft((draft) => ({
      ...draft,
      result: transfer,
      lines: [{ key: 'a', sourceBusinessItemId: 4, quantity }],
    }));
  // With 5, as in the transfer, the sent lines aren't listed. The change to 8 makes draft and
  // transfer differ, so the notice and the line that was sent appear.
  drafted('5');
  renderScreen('StockTransferDoneScreen', StockTransferDoneScreen);
  expect(screen.queryByText('Rice')).toBeNull();
  act(() => drafted('8'));
  expect(screen.getByText(/had already been sent before your last changes/)).toBeTruthy();
  expect(screen.getByText('Rice')).toBeTruthy();
});
