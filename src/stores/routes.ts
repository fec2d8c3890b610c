import { type RouteEntry, screen } from '../ui/navigation/routeEntry';
import { ArchiveStoreScreen } from './ArchiveStoreScreen';
import { EditStoreScreen } from './form/EditStoreScreen';
import { NewStoreScreen } from './form/NewStoreScreen';
import { ArchivedStoresScreen, OtherStoresScreen } from './lists/StoreListScreens';
import { StoreBootingScreen } from './opening/StoreBootingScreen';

/** Over the signed-in home. */
export const storesRoutes: RouteEntry[] = [
  screen('NewStoreScreen', NewStoreScreen),
  screen('EditStoreScreen', EditStoreScreen),
  screen('ArchiveStoreScreen', ArchiveStoreScreen),
  screen('OtherStoresScreen', OtherStoresScreen),
  screen('ArchivedStoresScreen', ArchivedStoresScreen),
  screen('StoreBootingScreen', StoreBootingScreen),
];
