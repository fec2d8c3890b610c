import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { StockTransferService } from '../../server/services/StockTransferService';
import type { StockTransferRow, Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { changeDraft } from '../../state/slices/draftsSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { endHandledCounts } from '../receiving/handledCounts';
import { StockTransferReceiveScreen } from '../screens/StockTransferReceiveScreen';

const mockLoads = { refreshStock: jest.fn() };
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));

const incoming = (stockTransferId: number, quantity: number) => ({
  success: true,
  data: {
    stockTransfer: {
      stockTransferId,
      stockTransferReference: `TR-${stockTransferId}`,
      stockTransferStatus: 'in_transit',
      createdAt: '2026-03-01 10:00:00',
      fromStoreId: 2,
      lines: [{ stockTransferItemId: 91, sourceBusinessItemId: 4, sourceName: 'Rice', quantity }],
    },
    businessItems: [],
    taxProfile: null,
  },
});

test('what was counted stays with its transfer until that is accepted', async () => {
  store.dispatch(setActiveStore({ storeId: 1, storeName: 'A', role: 'Store Owner' } as Store));
  store.dispatch(setStoreNavigation({ features: [] }));
  const read = jest.spyOn(StockTransferService, 'getIncoming');
  const accept = jest.spyOn(StockTransferService, 'accept').mockResolvedValue({ success: true });
  const open = async (stockTransferId: number, quantity: number) => {
    read.mockResolvedValue(incoming(stockTransferId, quantity));
    const params = { stockTransferId };
    const { unmount } = renderScreen(
      'StockTransferReceiveScreen',
      StockTransferReceiveScreen,
      params,
    );
    const received = await screen.findByLabelText('Received');
    return { received, unmount, shown: received.props.value };
  };
  const first = await open(9, 6);
  fireEvent.changeText(first.received, '0');
  fireEvent.press(screen.getByRole('button', { name: /^Why didn't it all arrive/ }));
  // A new sheet takes no press for a moment.
  await act(() => new Promise<void>((passed) => setTimeout(passed, 320)));
  fireEvent.press(screen.getByText('Missing'));
  first.unmount();

  for (const [id, quantity] of [[10, 6] as const, [9, 8] as const]) {
    const other = await open(id, quantity);
    expect(other.shown).toBe(String(quantity));
    other.unmount();
  }
  const again = await open(9, 6);
  expect(again.shown).toBe('0');
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Accept' })));
  const line = { stockTransferItemId: 91, receivedQuantity: 0, shortReason: 'missing' };
  expect(accept).toHaveBeenCalledWith(1, 9, { lines: [line] });
  await waitFor(() => expect(store.getState().drafts.touched).toEqual({}));
});

test('what was counted ends with a transfer that no longer waits', () => {
  const names = ['receiveTransfer:9:91=6', 'receiveTransfer:91:4=1', 'sale'];
  for (const name of names) store.dispatch(changeDraft({ name, changes: {} }));
  endHandledCounts([{ stockTransferId: 91 } as StockTransferRow]);
  expect(Object.keys(store.getState().drafts.touched)).toEqual(names.slice(1));
});
