import { act, fireEvent, screen } from '@testing-library/react-native';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { setZraReferenceData } from '../../state/slices/zraReferenceSlice';
import { setZraStatusValueOnly } from '../../state/slices/zraSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { itemsRoutes } from '../routes';
import { NewBusinessItemScreen } from '../screens/NewBusinessItemScreen';

test('the tax that comes late is no longer called missing', () => {
  renderScreen('NewBusinessItemScreen', NewBusinessItemScreen, undefined, itemsRoutes);
  fireEvent.press(screen.getByRole('button', { name: 'Create Business Item' }));
  expect(screen.getByText('Applicable tax is required')).toBeTruthy();
  act(() => void store.dispatch(setZraStatusValueOnly(null)));
  expect(screen.queryByText('Applicable tax is required')).toBeNull();
});

test('an item whose answer comes late is shown, and leaves an empty form for the next one', async () => {
  jest.useFakeTimers();
  store.dispatch(setActiveStore({ storeId: 4, storeName: 'Shop' }));
  const measurementUnits = [{ code: 'U', codeName: 'Piece' }];
  store.dispatch(setZraReferenceData({ measurementUnits, taxTypes: [] }));
  store.dispatch(setZraStatusValueOnly(null));
  const item = { businessItemId: 9, businessItemName: 'Soap', storeId: 4 };
  let answer: (body: object) => void = () => {};
  const create = jest
    .spyOn(BusinessItemService, 'createBusinessItem')
    .mockReturnValue(new Promise((done) => (answer = done)));

  renderScreen('NewBusinessItemScreen', NewBusinessItemScreen, undefined, itemsRoutes);
  fireEvent.changeText(screen.getByLabelText('Business Item Name'), 'Soap');
  fireEvent.changeText(screen.getByLabelText('Selling Price'), '12');
  fireEvent.changeText(screen.getByLabelText('Initial Stock Level'), '24');
  fireEvent.press(screen.getByLabelText('Measurement unit'));
  fireEvent.press(screen.getByLabelText('Piece (U)'));
  const press = () => fireEvent.press(screen.getByRole('button', { name: 'Create Business Item' }));
  press();
  await act(async () => jest.advanceTimersByTime(46_000));
  expect(screen.getByText(/^Still no answer/)).toBeTruthy();

  await act(async () => answer({ success: true, data: { businessItem: item } }));
  expect(screen.queryByText(/^Still no answer/)).toBeNull();
  expect(store.getState().businessItems.activeBusinessItem).toEqual(item);
  fireEvent.press(screen.getByRole('button', { name: 'Back' }));
  for (const label of ['Business Item Name', 'Selling Price', 'Initial Stock Level'])
    expect(screen.getByLabelText(label).props.value).toBe('');
  press();
  expect(create).toHaveBeenCalledTimes(1);
});
