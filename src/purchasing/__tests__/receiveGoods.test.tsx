import { act, fireEvent, screen } from '@testing-library/react-native';
import { PurchaseService } from '../../server/services/PurchaseService';
import type { Purchase, Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setActivePurchase } from '../../state/slices/purchaseSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { createNewPurchase, createNewPurchaseItem } from '../purchaseRecords';
import { ReceiveGoodsScreen } from '../screens/ReceiveGoodsScreen';

const mockLoads = { loadPurchases: jest.fn(async () => {}), refreshStock: jest.fn(async () => {}) };
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));
let mockIds = 0;
jest.mock('../../platform/random', () => ({ randomUuid: () => `id-${++mockIds}` }));

const receive = jest.spyOn(PurchaseService, 'receiveGoods');
const idSent = (at: number) => receive.mock.calls[at]?.[2].clientReceiptId ?? '';

/** Ten of an item ordered, of which so many came in one delivery. */
const purchase = (purchaseId: number, received = 0, clientReceiptId = ''): Purchase => ({
  ...createNewPurchase(),
  purchaseId,
  deliveryStatus: 'part_received',
  purchaseItems: [
    {
      ...createNewPurchaseItem(),
      purchaseItemId: 1,
      businessItemName: 'Sugar',
      itemQuantity: 10,
      itemReceivedQuantity: received,
    },
  ],
  receipts: clientReceiptId
    ? [
        {
          purchaseReceiptId: 1,
          clientReceiptId,
          purchaseReceiptCreatedAt: '',
          lines: [
            {
              purchaseReceiptLineId: 1,
              businessItemId: 1,
              businessItemName: 'Sugar',
              quantity: received,
            },
          ],
        },
      ]
    : [],
});

const save = () => act(async () => fireEvent.press(screen.getByRole('button', { name: 'Save' })));

/** The service records a delivery, its answer is lost, and the screen underneath reads the purchase again. */
async function loseAnswer(purchaseId: number, quantity: number) {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  receive.mockReset().mockRejectedValueOnce(new Error('The line broke'));
  store.dispatch(setActiveStore({ storeId: 1 } as Store));
  store.dispatch(setActivePurchase(purchase(purchaseId)));
  renderScreen('ReceiveGoodsScreen', ReceiveGoodsScreen);
  await act(async () => {});
  fireEvent.changeText(screen.getByLabelText('Received now'), String(quantity));
  await save();
  const recorded = purchase(purchaseId, quantity, idSent(0));
  act(() => void store.dispatch(setActivePurchase(recorded)));
  return recorded;
}

it('keeps what was counted until it is saved, or something else is to come', async () => {
  const counted = () => screen.getByLabelText('Received now').props.value;
  const open = async (received: number) => {
    store.dispatch(setActivePurchase(purchase(1, received)));
    renderScreen('ReceiveGoodsScreen', ReceiveGoodsScreen);
    await act(async () => {});
    return counted();
  };
  store.dispatch(setActiveStore({ storeId: 1 } as Store));
  await open(0);
  fireEvent.changeText(screen.getByLabelText('Received now'), '4');
  // Another phone receives three of them while these are counted.
  act(() => void store.dispatch(setActivePurchase(purchase(1, 3))));
  expect(counted()).toBe('4');
  screen.unmount();
  expect(await open(3)).toBe('7');
  screen.unmount();
  expect(await open(0)).toBe('4');

  const saved = { purchase: purchase(1, 4) };
  receive.mockResolvedValue({ httpStatus: 200, success: true, data: saved });
  await save();
  expect(store.getState().drafts.touched).toEqual({});
});

it.each([10, 6])('saves %s of 10 again as they were sent when the answer was lost', async (all) => {
  const recorded = await loseAnswer(all, all);
  receive.mockResolvedValueOnce({ httpStatus: 200, success: true, data: { purchase: recorded } });
  await save();
  expect(receive).toHaveBeenCalledTimes(2);
  expect(receive.mock.calls[1]).toEqual(receive.mock.calls[0]);
  expect(screen.getByText('Goods received')).toBeOnTheScreen();
});

it('finds the delivery when the service refuses to record it twice, and offers nothing to save', async () => {
  const recorded = await loseAnswer(4, 4);
  receive.mockResolvedValue({ httpStatus: 422, success: false, message: 'Known already' });
  jest
    .spyOn(PurchaseService, 'getPurchase')
    .mockResolvedValue({ httpStatus: 200, success: true, data: { sale: recorded } });
  await save();
  expect(screen.getByText(/^Your earlier delivery was recorded: 4 of Sugar\./)).toBeOnTheScreen();
  await save();
  expect(receive).toHaveBeenCalledTimes(2);
  fireEvent.changeText(screen.getByLabelText('Received now'), '1');
  await save();
  expect(idSent(2)).not.toBe(idSent(0));
});
