import type { RecordId } from '../state/ids';
import { setSaleCustomerId } from '../state/slices/newSaleDataSlice';
import { store } from '../state/store';

let latestChoice = 0;

/** The same one for as long as the cart's first line stays. */
const cart = () => store.getState().newSaleDataSlice.saleItems[0]?.saleItemId;

/** Begins the choice of the sale's customer; a later choice, or the next sale, leaves this one without effect. */
export function startChoice(): (customerId: RecordId) => void {
  latestChoice += 1;
  const choice = latestChoice;
  const chosenFor = cart();
  return (customerId) => {
    if (choice === latestChoice && chosenFor === cart())
      store.dispatch(setSaleCustomerId(customerId));
  };
}
