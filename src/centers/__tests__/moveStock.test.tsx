import { act, fireEvent, screen } from '@testing-library/react-native';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { renderScreen } from '../../ui/testing/renderScreen';
import { MoveStockForm } from '../moves/MoveStockForm';

async function press(name: string) {
  const button = await screen.findByRole('button', { name });
  await act(async () => fireEvent.press(button));
}

beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

test('a move without an answer shows whether it went through', async () => {
  const centers = [1, 2].map((storageCenterId) => ({
    storageCenterId,
    storageCenterName: `Center ${storageCenterId}`,
    storageCenterIsPrimary: storageCenterId === 1,
    storageCenterStatus: 'active',
  }));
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
  await act(() => new Promise<void>((passed) => setTimeout(passed, 320)));
  await act(async () => fireEvent.press(screen.getByText('Rice')));
  fireEvent.changeText(screen.getByLabelText('Move Rice'), '2');
  await press('Move stock');
  expect(create).toHaveBeenCalledTimes(1);
  expect(screen.getByText(/^The answer didn't come\. The stock may have been moved/)).toBeTruthy();
  expect(onMoved).toHaveBeenCalledWith(null);
  expect(held).toHaveBeenCalledTimes(2);
});
