import { act, fireEvent, screen } from '@testing-library/react-native';
import { UNREADABLE } from '../../server/envelope';
import { StockTransferService } from '../../server/services/StockTransferService';
import type { Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { SendTab } from '../sending/SendTab';

const mockLoads = { loadBusinessItems: jest.fn(async () => {}) };
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));

test.each(['store_code_required', UNREADABLE])(
  'a 403 for %s says nothing of the right to send',
  async (errorCode) => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    store.dispatch(setActiveStore({ storeId: 1, storeName: 'A', role: 'Store Owner' } as Store));
    store.dispatch(setStoreNavigation({ features: [] }));
    jest
      .spyOn(StockTransferService, 'getDestinations')
      .mockResolvedValueOnce({ success: false, message: 'Not now', errorCode, httpStatus: 403 })
      .mockResolvedValue({
        success: true,
        data: { stores: [{ storeId: 2, storeName: 'Shop B' }] },
      });
    renderScreen('StockTransferHistoryScreen', SendTab);
    const again = await screen.findByRole('button', { name: 'Try again' });
    expect(screen.queryByText(/You can't send stock transfers/)).toBeNull();
    await act(async () => fireEvent.press(again));
    await screen.findByText('Shop B');
  },
);
