import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { InventoryService } from '../../server/services/InventoryService';
import type { BusinessItem } from '../../state/records';
import { setActiveBusinessItemInventory } from '../../state/slices/businessItemsInventorySlice';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { store } from '../../state/store';
import { MessageBar } from '../../ui';
import { AddStockDialog } from '../stock/ChangeStockDialog';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};
const onClose = jest.fn();
const dialogFor = (itemId: number) => (
  <Provider store={store}>
    <SafeAreaProvider initialMetrics={metrics}>
      <PaperProvider>
        <AddStockDialog
          key={itemId}
          businessItemInventory={{ businessItemId: itemId }}
          onClose={onClose}
        />
        <MessageBar />
      </PaperProvider>
    </SafeAreaProvider>
  </Provider>
);
const save = async () => {
  fireEvent.press(screen.getByRole('button', { name: 'Add Stock' }));
  await act(async () => {});
};

beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(setActiveStore({ storeId: 4, storeName: 'Shop' }));
});

test('an error page settles nothing: the dialog shows the stock there is. And a late success touches neither the next item nor its dialog', async () => {
  const send = jest
    .spyOn(InventoryService, 'manageStockLevel')
    .mockResolvedValueOnce({ message: 'Server Error', httpStatus: 500 })
    .mockResolvedValueOnce({
      httpStatus: 200,
      data: { businessItemInventory: { businessItemId: 1, stockLevel: '9' } },
    });
  jest.spyOn(BusinessItemService, 'getBusinessItem').mockResolvedValue({
    success: true,
    data: { businessItem: { businessItemId: 1, stockLevel: '8' } as BusinessItem },
  });
  const view = render(dialogFor(1));
  fireEvent.changeText(screen.getByLabelText('Quantity'), '1,500');
  fireEvent.press(screen.getByLabelText('Reason for stock-in'));
  fireEvent.press(screen.getByLabelText('01 — Import'));
  await save();
  expect(screen.getByText('Quantity must be a number.')).toBeTruthy();
  expect(send).not.toHaveBeenCalled();

  fireEvent.changeText(screen.getByLabelText('Quantity'), '5');
  await save();
  expect(screen.getByText(/^The answer didn't come. The stock may have been added/)).toBeTruthy();
  expect(screen.getByText('Current: 8')).toBeTruthy();

  const other = { businessItemId: 2, stockLevel: '3' };
  store.dispatch(setActiveBusinessItemInventory(other));
  await save();
  expect(screen.getByText('Stock added successfully and Synced')).toBeTruthy();
  expect(store.getState().businessItemsInventory.activeBusinessItemInventory).toEqual(other);

  view.rerender(dialogFor(2));
  await act(async () => jest.advanceTimersByTime(5000));
  expect(onClose).not.toHaveBeenCalled();
});
