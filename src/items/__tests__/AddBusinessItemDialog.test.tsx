import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { ZraReferenceService } from '../../server/services/ZraReferenceService';
import { ZraService } from '../../server/services/ZraService';
import type { BusinessItem, ZraStatus } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setZraReferenceData } from '../../state/slices/zraReferenceSlice';
import { resetZraSlice, setZraStatus } from '../../state/slices/zraSlice';
import { store } from '../../state/store';
import { currentMessage } from '../../ui/feedback/messages';
import { AddBusinessItemDialog } from '../picker/AddBusinessItemDialog';

const metrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};
const onClose = jest.fn();
const dialog = (visible: boolean) => (
  <Provider store={store}>
    <SafeAreaProvider initialMetrics={metrics}>
      <PaperProvider>
        <AddBusinessItemDialog visible={visible} onClose={onClose} />
      </PaperProvider>
    </SafeAreaProvider>
  </Provider>
);

const fields = {
  'Business Item Name': 'Soap',
  'Selling Price': '12.5',
  'Reorder Quantity': '5',
  'Current Stock Level': '20',
};
const zraStatus = {
  taxProfile: { allowedTaxCodes: ['TOT'], defaultTaxCode: 'TOT' },
} as ZraStatus;
const made = { businessItemId: 9, businessItemName: 'Soap' } as BusinessItem;
const add = () => fireEvent.press(screen.getByRole('button', { name: 'Add Business Item' }));

async function fillIn() {
  for (const [label, text] of Object.entries(fields)) {
    fireEvent.changeText(screen.getByLabelText(label), text);
  }
  fireEvent.press(screen.getByLabelText('Measurement unit'));
  fireEvent.press(screen.getByLabelText('Piece (U)'));
}

beforeEach(() => {
  jest.useFakeTimers();
  store.dispatch(setActiveStore({ storeId: 4, storeName: 'Shop' }));
  const measurementUnits = [{ code: 'U', codeName: 'Piece' }];
  store.dispatch(setZraReferenceData({ measurementUnits, taxTypes: [] }));
  jest.spyOn(ZraReferenceService, 'searchClassificationCodes').mockResolvedValue({});
  store.dispatch(setZraStatus(zraStatus));
});

test("an item waits for its store's tax, which must be read first after too many requests", async () => {
  store.dispatch(resetZraSlice());
  jest.spyOn(console, 'error').mockReturnValueOnce();
  jest
    .spyOn(ZraService, 'getStatus')
    .mockResolvedValueOnce({ success: false, httpStatus: 429 })
    .mockResolvedValue({ success: true, data: zraStatus });
  const create = jest.spyOn(BusinessItemService, 'createBusinessItem').mockResolvedValue({});

  render(dialog(true));
  await fillIn();
  add();
  await screen.findByText('The item could not be saved. Please try again.');
  expect(create).not.toHaveBeenCalled();
  add();
  await act(async () => {});
  expect(create.mock.calls).toMatchObject([[4, { businessItemApplicableTax: 'TOT' }]]);
  create.mockClear();
});

test('one item is made however often the button is pressed, and its timer closes no later form', async () => {
  const create = jest
    .spyOn(BusinessItemService, 'createBusinessItem')
    .mockResolvedValue({ success: true, data: { businessItem: made } });

  const view = render(dialog(true));
  add();
  expect(screen.getAllByText(/ is required$/)).toHaveLength(5);
  expect(create).not.toHaveBeenCalled();

  await fillIn();
  add();
  add();
  await act(async () => {});
  add();
  expect(create).toHaveBeenCalledTimes(1);
  expect(screen.getByLabelText('Current Stock Level').props.value).toBe('');
  expect(currentMessage()?.text).toBe('Business Item added successfully');
  expect(create.mock.calls[0]?.[1]).not.toHaveProperty('businessItemCostPrice');
  expect(create.mock.calls[0]?.[1]).toMatchObject({
    storeId: 4,
    businessItemSellingPrice: '12.5',
    businessItemApplicableTax: 'TOT',
  });
  expect(store.getState().businessItems.businessItems).toEqual([made]);

  view.rerender(dialog(false));
  view.rerender(dialog(true));
  await act(async () => jest.advanceTimersByTime(5000));
  expect(onClose).not.toHaveBeenCalled();
  expect(screen.getByLabelText('Selling Price').props.value).toBe('');
});

test.each([
  { typed: 'a correction', changes: { 'Selling Price': '13' }, left: ['', '', ''] },
  {
    typed: 'the next item',
    changes: { 'Business Item Name': 'Sponge', 'Selling Price': '13' },
    left: ['Sponge', '13', ''],
  },
])('$typed typed before a late answer gets nothing of the item that was made', async (late) => {
  let answer: (body: object) => void = () => {};
  const create = jest
    .spyOn(BusinessItemService, 'createBusinessItem')
    .mockImplementation(() => new Promise((done) => (answer = done)));
  create.mockClear();
  onClose.mockClear();
  render(dialog(true));
  await fillIn();
  add();
  expect(screen.getByLabelText('Selling Price').props.editable).toBe(false);
  await act(async () => jest.advanceTimersByTime(46_000));
  for (const [label, text] of Object.entries(late.changes))
    fireEvent.changeText(screen.getByLabelText(label), text);
  await act(async () => answer({ success: true, data: { businessItem: made } }));
  await act(async () => jest.advanceTimersByTime(5000));
  expect(onClose).not.toHaveBeenCalled();
  const shown = ['Business Item Name', 'Selling Price', 'Current Stock Level'].map(
    (label) => screen.getByLabelText(label).props.value,
  );
  expect(shown).toEqual(late.left);
  add();
  expect(create).toHaveBeenCalledTimes(1);
});
