import { screen } from '../ui/navigation/routeEntry';
import { AddCustomerScreen } from './screens/AddCustomerScreen';
import { CustomerScreen } from './screens/CustomerScreen';
import { EditCustomerScreen } from './screens/EditCustomerScreen';
import { ImportCustomersPreviewScreen } from './screens/ImportCustomersPreviewScreen';
import { ImportCustomersScreen } from './screens/ImportCustomersScreen';
import { RecordPaymentScreen } from './screens/RecordPaymentScreen';

/** The screens over an open store. The list of customers itself is one of the store menu's. */
export const customersRoutes = [
  screen('CustomerScreen', () => CustomerScreen),
  screen('AddCustomerScreen', () => AddCustomerScreen),
  screen('EditCustomerScreen', () => EditCustomerScreen),
  screen('ImportCustomersScreen', () => ImportCustomersScreen),
  screen('ImportCustomersPreviewScreen', () => ImportCustomersPreviewScreen),
  screen('RecordPaymentScreen', () => RecordPaymentScreen),
];
