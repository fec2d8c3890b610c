import { act, fireEvent, screen } from '@testing-library/react-native';
import { CustomerService } from '../../server/services/CustomerService';
import type { Customer, SaleItem, Store } from '../../state/records';
import { setActiveStore } from '../../state/slices/deriziZudireSlice';
import { addSaleItem, resetNewSaleData } from '../../state/slices/newSaleDataSlice';
import { store } from '../../state/store';
import { renderScreen } from '../../ui/testing/renderScreen';
import { startChoice } from '../saleCustomer';
import { AddCustomerScreen } from '../screens/AddCustomerScreen';

jest.mock('../../server/loader/useAppDataLoader', () => ({
  useAppDataLoader: () => ({ loadCustomers: async () => {} }),
}));

const startSale = (saleItemId: number) => {
  store.dispatch(resetNewSaleData());
  store.dispatch(addSaleItem({ saleItemId } as SaleItem));
};

test.each([
  ['becomes the customer of its sale', () => {}, 7],
  ['stays out of the next sale, begun before the answer came', () => startSale(2), null],
  [
    'gives way to one who was chosen since, even if that was the one before',
    () => startChoice()(3),
    3,
  ],
])('a customer added while selling %s', async (_, meanwhile, customerId) => {
  store.dispatch(setActiveStore({ storeId: 1 } as Store));
  startSale(1);
  let answer = (_: Awaited<ReturnType<typeof CustomerService.addCustomer>>) => {};
  jest.spyOn(CustomerService, 'addCustomer').mockReturnValue(
    new Promise((resolve) => {
      answer = resolve;
    }),
  );
  renderScreen('AddCustomerScreen', AddCustomerScreen, { forSale: true });
  fireEvent.changeText(screen.getByLabelText('Customer Name'), 'Ana');
  fireEvent.press(screen.getByRole('button', { name: 'Add and pick for this sale' }));
  meanwhile();
  const customer = { customerId: 7, customerName: 'Ana' } as Customer;
  await act(async () => answer({ success: true, data: { customer } }));
  expect(store.getState().newSaleDataSlice.customerId).toBe(customerId);
  expect(store.getState().customers.customers).toMatchObject([{ customerId: 7 }]);
});
