import { useEffect, useRef } from 'react';
import { type OwesQuestion, owesAskedFor } from '../../server/loader/customerOwes';
import { CustomerService } from '../../server/services/CustomerService';
import type { RecordId } from '../../state/ids';
import type { Amount, Customer } from '../../state/records';
import { readData, useNetworkStatus, useReading } from '../../ui';
import { owesAmount } from '../owing';
import { useToldOwes } from '../useOwing';
import type { OwingFigures } from './paidOff';
import { sentPayments } from './paymentOutcome';

const OWING_SALES = 100;
const FAILED = 'Could not load what the customer owes';

interface Figures extends OwingFigures {
  owes?: Amount | null;
  asked?: OwesQuestion;
}

const NO_FIGURES: Figures = { sales: [] };

/** What the service has told of the customer's debt (null while unknown), and the sales that it is for. */
export function usePaymentFigures(storeId: RecordId, customer: Customer) {
  const { customerId } = customer;
  const { isOffline } = useNetworkStatus();
  const held = useRef<Figures | null>(null);
  const { data, reload, replace } = useReading({
    question: isOffline ? null : `${storeId} ${customerId}`,
    failure: FAILED,
    read: async () => {
      const asked = owesAskedFor(storeId, customerId);
      const [customer, sales] = await Promise.all([
        CustomerService.getCustomer(storeId, customerId),
        CustomerService.getCustomerSales(storeId, customerId, 1, OWING_SALES, { owing: true }),
      ]);
      const { stats } = readData(customer, FAILED);
      // A payment without an answer may have paid off some of them already. Its receipt needs them all.
      const before = sentPayments.isOpen(storeId, customerId) ? held.current : null;
      held.current = {
        openingBalanceOwes: stats?.openingBalanceOwes,
        sales: (sales.success && sales.data?.sales) || [],
        ...before,
        owes: stats?.owes,
        asked,
      };
      return held.current;
    },
  });

  useEffect(() => void data?.asked?.takeIn(data.owes), [data]);

  const told = useToldOwes(customer, data?.owes);
  return {
    told: told === null ? null : owesAmount(told),
    figures: data ?? NO_FIGURES,
    reload,
    /** Takes what an answer told to be owed now; a reading asked for before it no longer counts. */
    takeOwes(owesNow: Amount | null | undefined) {
      if (owesNow != null) replace({ ...(data ?? NO_FIGURES), owes: owesNow });
    },
  };
}
