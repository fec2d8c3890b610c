import { screen } from '../ui/navigation/routeEntry';
import { StorageCenterScreen } from './screens/StorageCenterScreen';
import { StorageCenterTransferScreen } from './screens/StorageCenterTransferScreen';

/** The screens over an open store. */
export const centersRoutes = [
  screen('StorageCenterScreen', () => StorageCenterScreen),
  screen('StorageCenterTransferScreen', () => StorageCenterTransferScreen),
];
