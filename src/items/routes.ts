import { screen } from '../ui/navigation/routeEntry';
import { BusinessItemInventoryScreen } from './screens/BusinessItemInventoryScreen';
import { BusinessItemScreen } from './screens/BusinessItemScreen';
import { EditBusinessItemScreen } from './screens/EditBusinessItemScreen';
import { ImportBusinessItemsPreviewScreen } from './screens/ImportBusinessItemsPreviewScreen';
import { ImportBusinessItemsScreen } from './screens/ImportBusinessItemsScreen';
import { NewBusinessItemScreen } from './screens/NewBusinessItemScreen';

/** The screens over an open store. The lists of items and of stock levels are the store menu's. */
export const itemsRoutes = [
  screen('NewBusinessItemScreen', () => NewBusinessItemScreen),
  screen('EditBusinessItemScreen', () => EditBusinessItemScreen),
  screen('BusinessItemScreen', () => BusinessItemScreen),
  screen('ImportBusinessItemsScreen', () => ImportBusinessItemsScreen),
  screen('ImportBusinessItemsPreviewScreen', () => ImportBusinessItemsPreviewScreen),
  screen('BusinessItemInventoryScreen', () => BusinessItemInventoryScreen),
];
