import { useRef } from 'react';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import type { Amount, Customer } from '../../state/records';
import { readData, useNetworkStatus, useReading } from '../../ui';
import { owesAmount } from '../owing';
import type { OwingFigures } from './paidOff';
import { sentPayments } from './paymentOutcome';

const OWING_SALES = 100;
const FAILED = 'Could not load what the customer owes';

interface Figures extends OwingFigures {
  owes?: Amount | null;
}

/** What the customer owes in all (null while unknown), and on which sales. */
export function usePaymentFigures(storeId: RecordId, { customerId, owes }: Customer) {
  const { isOffline } = useNetworkStatus();
  const held = useRef<Figures | null>(null);
  const { data, reload, replace } = useReading({
    question: isOffline ? null : `${storeId} ${customerId}`,
    failure: FAILED,
    read: async () => {
      const [customer, sales] = await Promise.all([
        CustomerService.getCustomer(storeId, customerId),
        CustomerService.getCustomerSales(storeId, customerId, 1, OWING_SALES, { owing: true }),
      ]);
      // A payment without an answer may have lowered the debt already. Checked against the new figures
      // it would look too large, and could never be sent again to find out.
      if (held.current && sentPayments.isOpen(storeId, customerId)) return held.current;
      const { stats } = readData(customer, FAILED);
      held.current = {
        owes: stats?.owes,
        openingBalanceOwes: stats?.openingBalanceOwes,
        sales: (sales.success && sales.data?.sales) || [],
      };
      return held.current;
    },
  });
  const known = data?.owes ?? owes;
  return {
    owed: known == null ? null : owesAmount(known),
    figures: data ?? { sales: [] },
    /** After an answer that told what is owed now. */
    reload(owesNow: Amount | null | undefined) {
      if (data && owesNow != null) replace({ ...data, owes: owesNow });
      void reload();
    },
  };
}
