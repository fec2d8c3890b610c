import { screen } from '../ui/navigation/routeEntry';
import { ArchivedStoresScreen } from './screens/ArchivedStoresScreen';
import { ArchiveStoreScreen } from './screens/ArchiveStoreScreen';
import { EditStoreScreen } from './screens/EditStoreScreen';
import { NewStoreScreen } from './screens/NewStoreScreen';
import { OtherStoresScreen } from './screens/OtherStoresScreen';
import { StoreBootingScreen } from './screens/StoreBootingScreen';

/** Over the signed-in home. */
export const storesRoutes = [
  screen('NewStoreScreen', () => NewStoreScreen),
  screen('EditStoreScreen', () => EditStoreScreen),
  screen('ArchiveStoreScreen', () => ArchiveStoreScreen),
  screen('OtherStoresScreen', () => OtherStoresScreen),
  screen('ArchivedStoresScreen', () => ArchivedStoresScreen),
  screen('StoreBootingScreen', () => StoreBootingScreen),
];
