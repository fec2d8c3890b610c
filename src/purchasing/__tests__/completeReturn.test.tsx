import { act, fireEvent, screen } from '@testing-library/react-native';
import { PurchaseService } from '../../server/services/PurchaseService';
import { PurchasesReturnService } from '../../server/services/PurchasesReturnService';
import type { Purchase, Store, StoreNavigation } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { updateItemQty } from '../../state/slices/newPurchasesReturnDataSlice';
import { setActivePurchase, setPurchases } from '../../state/slices/purchaseSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { createNewPurchase, createNewPurchaseItem } from '../purchaseRecords';
import { startReturn } from '../returns/returnDraft';
import { returnLimits } from '../returns/returnLimits';
import { CompletePurchasesReturnScreen } from '../screens/CompletePurchasesReturnScreen';
import { NewPurchasesReturnScreen } from '../screens/NewPurchasesReturnScreen';

const mockLoads = {
  loadPurchases: jest.fn(async () => {}),
  loadPurchasesReturns: jest.fn(async () => {}),
  refreshStock: jest.fn(),
};
jest.mock('../../server/loader/useAppDataLoader', () => ({ useAppDataLoader: () => mockLoads }));

const purchase = (purchaseId: number): Purchase => ({
  ...createNewPurchase(),
  purchaseId,
  deliveryStatus: 'delivered',
  purchaseItems: [{ ...createNewPurchaseItem(), businessItemId: 7, itemQuantity: 5, itemPrice: 2 }],
});

const startReturnOf = (picked: Purchase) => {
  store.dispatch(setActivePurchase(picked));
  startReturn(picked);
};
const draft = () => store.getState().newPurchasesReturnDataSlice.purchasesReturnItems;

const changeQuantity = (quantity: number) =>
  store.dispatch(updateItemQty({ id: draft()[0]?.purchasesReturnItemId ?? 0, quantity }));

/** Presses the button and leaves, unless told to stay; gives what lets the service answer. */
async function sendAndLeave(quantity = 5, leaves = true) {
  let answer = (_: object) => {};
  jest
    .spyOn(PurchasesReturnService, 'makePurchasesReturn')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)));
  store.dispatch(setActiveStore({ storeId: 1, storeCurrency: 'ZMW' } as Store));
  startReturnOf(purchase(5));
  changeQuantity(quantity);
  renderScreen('CompletePurchasesReturnScreen', CompletePurchasesReturnScreen);
  await act(() => new Promise<void>((passed) => setTimeout(passed, 320)));
  fireEvent.press(screen.getByRole('radio', { name: 'Damaged' }));
  await act(async () =>
    fireEvent.press(screen.getByRole('button', { name: 'Complete Purchases Return' })),
  );
  if (leaves) fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  return (sent: object) => act(async () => answer(sent));
}

it('goes on with what was counted after a look elsewhere, and starts anew with another purchase', async () => {
  const features = ['purchasesReturn.create'];
  store.dispatch(setStoreNavigation({ features } as StoreNavigation));
  const open = async (picked: Purchase) => {
    store.dispatch(setActivePurchase(picked));
    renderScreen('NewPurchasesReturnScreen', NewPurchasesReturnScreen);
    await act(async () => {});
  };
  await open(purchase(8));
  fireEvent.changeText(screen.getByLabelText('Qty'), '2');
  screen.unmount();
  await open(purchase(8));
  expect(draft()).toMatchObject([{ itemQuantity: 2 }]);

  const [line = createNewPurchaseItem()] = purchase(8).purchaseItems;
  const left = { ...purchase(8), purchaseItems: [{ ...line, itemReturnableQuantity: 1 }] };
  await act(async () => store.dispatch(setActivePurchase(left)));
  expect(draft()).toMatchObject([{ itemQuantity: 1 }]);
  screen.unmount();
  await open(purchase(9));
  expect(draft()).toMatchObject([{ itemQuantity: 5 }]);
  screen.unmount();
  // Nothing was counted, and more has arrived since.
  await open({ ...purchase(9), purchaseItems: [line, { ...line, businessItemId: 8 }] });
  expect(draft()).toHaveLength(2);
});

it('leaves nothing to send twice when the user went back and changed the quantity meanwhile', async () => {
  const answerWith = await sendAndLeave();
  changeQuantity(1);
  await answerWith({ success: true, data: {} });
  expect(draft()).toHaveLength(0);
  expect(store.getState().purchases.activePurchase).not.toBeNull();
});

it('offers what is left in a return of the same purchase that was started meanwhile', async () => {
  const answerWith = await sendAndLeave(3);
  startReturnOf(purchase(5));
  await answerWith({ success: true, data: {} });
  expect(draft()).toMatchObject([{ itemQuantity: 2 }]);
});

it('keeps the return of another purchase that was started meanwhile', async () => {
  const answerWith = await sendAndLeave();
  startReturnOf(purchase(6));
  await answerWith({ success: true, data: {} });
  expect(draft()).toHaveLength(1);
});

it('shows in the lists whether a return arrived that the service broke down over', async () => {
  const answerWith = await sendAndLeave();
  await answerWith({ httpStatus: 500, message: 'Server Error' });
  expect(draft()).toHaveLength(1);
  expect(mockLoads.loadPurchasesReturns).toHaveBeenCalledWith(1);
});

it('knows after a refusal what can still go back', async () => {
  const [line = createNewPurchaseItem()] = purchase(5).purchaseItems;
  const sale = { ...purchase(5), purchaseItems: [{ ...line, itemReturnableQuantity: 2 }] };
  jest
    .spyOn(PurchaseService, 'getPurchase')
    .mockResolvedValue({ success: true, httpStatus: 200, data: { sale } });
  const answerWith = await sendAndLeave(5, false);
  await answerWith({ success: false, httpStatus: 422, message: 'Only 2 of Sugar can go back.' });
  expect(store.getState().purchases.activePurchase).toEqual(sale);
});

it.each([
  ['without it, or not at all', 5],
  ['with it', 2],
])(
  'offers what a return leaves of a purchase that was read meanwhile %s',
  async (_, returnable) => {
    store.dispatch(setPurchases([purchase(5), purchase(6)]));
    const answerWith = await sendAndLeave(3);
    const [line = createNewPurchaseItem()] = purchase(5).purchaseItems;
    const asRead = {
      ...purchase(5),
      purchaseItems: [{ ...line, itemReturnableQuantity: returnable }],
    };
    store.dispatch(setPurchases([asRead, purchase(6)]));
    startReturnOf(asRead);
    const purchasesReturnItems = [{ businessItemId: '7', itemQuantity: '3.00' }];
    await answerWith({
      success: true,
      data: { purchasesReturn: { purchasesReturnId: 1, purchaseId: 5, purchasesReturnItems } },
    });
    const left = store.getState().purchases.purchases.map((one) => returnLimits(one).get('7'));
    expect(left).toEqual([2, 5]);
    expect(draft()).toMatchObject([{ itemQuantity: 2 }]);
  },
);
