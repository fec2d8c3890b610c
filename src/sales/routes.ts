import { screen } from '../ui/navigation/routeEntry';
import { CompleteSaleScreen } from './screens/CompleteSaleScreen';
import { NewSaleScreen } from './screens/NewSaleScreen';
import { SaleScreen } from './screens/SaleScreen';

/** The screens over an open store. The list of sales itself is one of the store menu's. */
export const salesRoutes = [
  screen('NewSaleScreen', NewSaleScreen),
  screen('CompleteSaleScreen', CompleteSaleScreen),
  screen('SaleScreen', SaleScreen),
];
