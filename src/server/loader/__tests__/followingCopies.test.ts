import { savedCopies } from '../../../offline/savedCopies';
import type { Customer, Store } from '../../../state/records';
import { saveCustomer, setCustomers } from '../../../state/slices/customersSlice';
import { setActiveStore } from '../../../state/slices/deriziZudireSlice';
import { store } from '../../../state/store';
import { installFollowingCopies } from '../followingCopies';

const customer = (customerId: number, owes: string) =>
  ({ customerId, customerName: 'C', owes }) as Customer;
const open = (storeId: number) => store.dispatch(setActiveStore({ storeId } as Store));

test("a customer's paid debt reaches the copy on the phone; another store's list never does", () => {
  const save = jest.spyOn(savedCopies, 'save').mockResolvedValue();
  installFollowingCopies();
  open(1);
  store.dispatch(setCustomers([customer(1, '0.00'), customer(2, '50.00')]));
  expect(save).not.toHaveBeenCalled();

  store.dispatch(saveCustomer(customer(2, '0.00')));
  expect(save).toHaveBeenCalledTimes(1);
  expect(save).toHaveBeenCalledWith('store:1:customers', [
    expect.objectContaining({ customerId: 1 }),
    expect.objectContaining({ customerId: 2, owes: '0.00' }),
  ]);

  open(2);
  store.dispatch(setCustomers([customer(3, '5.00')]));
  expect(save).toHaveBeenCalledTimes(1);
});
