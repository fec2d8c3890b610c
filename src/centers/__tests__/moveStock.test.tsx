/*
 * Drives the form for moving stock as a user would, with the calls of the service mocked. One test
 * holds the list of items back to see the form before stock is known; the other lets a transfer
 * fail and checks what the user and the parent are told. Both run on the app's shared store, where
 * drafts outlive a screen, so these are reset before each test.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { StorageCenterItem } from '../../state/records';
import { setBusinessItems } from '../../state/slices/businessItemsSlice';
import { resetDrafts } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { MoveStockForm } from '../moves/MoveStockForm';

/**
 * Waits for the button to appear, then presses it inside an async act, so that promises the press
 * has started can settle before the test goes on.
 */
async function press(name: string) {
  const button = await screen.findByRole('button', { name });
  await act(async () => fireEvent.press(button));
}

beforeEach(() => {
  // Clears recorded calls but not mocked answers, so each test sets the answers it relies on.
  jest.clearAllMocks();
  store.dispatch(resetDrafts());
  // This silences React's own warnings too, so they won't show up in the test output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

const centers = [1, 2].map((storageCenterId) => ({
  storageCenterId,
  storageCenterName: `Center ${storageCenterId}`,
  storageCenterIsPrimary: storageCenterId === 1,
  storageCenterStatus: 'active',
}));

test('an item is not said to be missing before its stock is known, also beyond the 4,000 that are listed', async () => {
  store.dispatch(
    setBusinessItems([
      { businessItemId: 5000, businessItemName: 'Salt', businessItemSellingPrice: 1 },
    ]),
  );
  // A stand-by function until the promise below is created. Its callback runs at once and puts
  // `resolve` here, which lets the test choose the moment the items arrive.
  let list = (_items: StorageCenterItem[]) => {};
  jest.spyOn(StorageCenterService, 'allItems').mockReturnValue(
    new Promise((resolve) => {
      list = resolve;
    }),
  );
  const readOne = jest.spyOn(StorageCenterService, 'items').mockResolvedValue({
    success: true,
    data: { items: [{ businessItemId: 5000, businessItemName: 'Salt', quantity: '7' }] },
  });
  const preset = { fromStorageCenterId: 2, businessItemId: 5000, openedAt: 6 };
  renderScreen('StorageCenterTransferScreen', () => (
    <MoveStockForm
      storeId={1}
      centers={centers}
      preset={preset}
      reloadCenters={async () => {}}
      onMoved={jest.fn()}
    />
  ));
  fireEvent.changeText(await screen.findByLabelText('Move Salt'), '2');
  // The list is still pending, so a missing stock figure must not be taken for zero.
  expect(screen.queryByText('None there')).toBeNull();
  // The ids run from 0 to 3999, so Salt with id 5000 isn't among them and its stock comes from the
  // single call to `items`.
  await act(async () =>
    list(
      Array.from({ length: 4000 }, (_, businessItemId) => ({
        businessItemId,
        businessItemName: `Item ${businessItemId}`,
        quantity: 1,
      })),
    ),
  );
  // 7 is the stock from the single reading, and the 5 below is what remains after moving 2. A
  // plain text matches whole texts only, so 'Item 7' can't satisfy this.
  expect(screen.getByText('7')).toBeTruthy();
  expect(screen.getByText('5')).toBeTruthy();
  expect(readOne).toHaveBeenCalledTimes(1);
});

test('a move without an answer shows whether it went through', async () => {
  const held = jest
    .spyOn(StorageCenterService, 'allItems')
    .mockResolvedValue([{ businessItemId: 8, businessItemName: 'Rice', quantity: 6 }]);
  const create = jest
    .spyOn(StorageCenterService, 'createTransfer')
    .mockRejectedValue(new Error('cut off'));
  const onMoved = jest.fn();
  const preset = { fromStorageCenterId: 2, businessItemId: null, openedAt: 5 };
  renderScreen('StorageCenterTransferScreen', () => (
    <MoveStockForm
      storeId={1}
      centers={centers}
      preset={preset}
      reloadCenters={async () => {}}
      onMoved={onMoved}
    />
  ));
  await press('Add item');
  // Real time has to pass here: the next line looks for Rice with getByText, which doesn't wait
  // for it to appear.
  await act(() => new Promise<void>((passed) => setTimeout(passed, 320)));
  await act(async () => fireEvent.press(screen.getByText('Rice')));
  fireEvent.changeText(screen.getByLabelText('Move Rice'), '2');
  await press('Move stock');
  // A transfer without an answer isn't sent a second time by itself, as it might then move the
  // stock twice.
  expect(create).toHaveBeenCalledTimes(1);
  expect(screen.getByText(/^The answer didn't come\. The stock may have been moved/)).toBeTruthy();
  expect(onMoved).toHaveBeenCalledWith(null);
  // The items are read once for the form and once more after the failure. Of 6 at the source, 4
  // would be left if the move of 2 went through.
  expect(held).toHaveBeenCalledTimes(2);
});
