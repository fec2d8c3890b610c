import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { screen } from '../ui/navigation/routeEntry';
import { CompleteSaleScreen } from './screens/CompleteSaleScreen';
import { NewSaleScreen } from './screens/NewSaleScreen';
import { SaleScreen } from './screens/SaleScreen';

type SalesRouteParams = {
  NewSaleScreen: undefined;
  CompleteSaleScreen: undefined;
  SaleScreen: undefined;
};

export type SalesNavigation = NativeStackNavigationProp<SalesRouteParams>;

/** The screens over an open store. The list of sales itself is one of the store menu's. */
export const salesRoutes = [
  screen('NewSaleScreen', NewSaleScreen),
  screen('CompleteSaleScreen', CompleteSaleScreen),
  screen('SaleScreen', SaleScreen),
];
