import { owesAmount } from '../../customers/owing';
import { saleCanOwe } from '../../customers/returnSplit';
import { CustomerService } from '../../server/services/CustomerService';
import { useAppAccessControl } from '../../state/accessRights';
import { sameAsTexts } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { readData, useNetworkStatus, useReading } from '../../ui';

const OWING_SALES = 100;
const FAILED = 'Could not load what the sale still owes';

/**
 * What is still owed on a sale; null while that isn't known. The phone's copy of the sale can't tell: the customer may
 * have paid since.
 */
export function useSaleDebt(sale: Sale | null): number | null {
  const { isOffline } = useNetworkStatus();
  const { canUserDo } = useAppAccessControl();
  const canOwe = saleCanOwe(sale);
  const mayAsk = canOwe && !isOffline && canUserDo('customer.list');
  const storeId = useOpenStoreId();
  const { saleId, customer } = sale ?? {};
  const { data } = useReading({
    question: mayAsk ? `${storeId} ${saleId}` : null,
    failure: FAILED,
    read: async () => {
      if (!customer) return null;
      const { sales = [] } = readData(
        await CustomerService.getCustomerSales(storeId, customer.customerId, 1, OWING_SALES, {
          owing: true,
        }),
        FAILED,
      );
      const owing = sales.find((other) => sameAsTexts(other.saleId, saleId));
      if (!owing && sales.length === OWING_SALES) return null;
      return owesAmount(owing?.owes);
    },
  });
  if (!canOwe) return 0;
  return mayAsk ? data : null;
}
