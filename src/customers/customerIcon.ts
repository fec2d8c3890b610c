import type { Customer } from '../state/records';
import { isDefaultCustomer } from '../state/rules';
import type { IconName } from '../ui';

export const customerIcon = (customer: Customer | null): IconName =>
  !customer || isDefaultCustomer(customer) ? 'account-outline' : 'account-heart-outline';
