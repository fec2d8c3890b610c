import { screen } from '../ui/navigation/routeEntry';
import { CompleteSaleScreen } from './screens/CompleteSaleScreen';
import { CompleteSalesReturnScreen } from './screens/CompleteSalesReturnScreen';
import { NewSaleScreen } from './screens/NewSaleScreen';
import { NewSalesReturnScreen } from './screens/NewSalesReturnScreen';
import { NewSalesReturnWizard } from './screens/NewSalesReturnWizard';
import { SaleScreen } from './screens/SaleScreen';
import { SalesReturnScreen } from './screens/SalesReturnScreen';

/** The screens over an open store. The list of sales itself is one of the store menu's. */
export const salesRoutes = [
  screen('NewSaleScreen', () => NewSaleScreen),
  screen('CompleteSaleScreen', () => CompleteSaleScreen),
  screen('SaleScreen', () => SaleScreen),
  screen('CompleteSalesReturnScreen', () => CompleteSalesReturnScreen),
  screen('NewSalesReturnScreen', () => NewSalesReturnScreen),
  screen('NewSalesReturnWizard', () => NewSalesReturnWizard),
  screen('SalesReturnScreen', () => SalesReturnScreen),
];
