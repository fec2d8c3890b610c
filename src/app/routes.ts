import { accountRoutes } from '../account/routes';
import { assistantsRoutes } from '../assistants/routes';
import { centersRoutes } from '../centers/routes';
import { customersRoutes } from '../customers/routes';
import { dashboardRoutes } from '../dashboard/routes';
import { itemsRoutes } from '../items/routes';
import { purchasingRoutes } from '../purchasing/routes';
import { salesRoutes } from '../sales/routes';
import { shiftsRoutes } from '../shifts/routes';
import { storesRoutes } from '../stores/routes';
import { taxRoutes } from '../tax/routes';
import { transfersRoutes } from '../transfers/routes';
import type { AppRoutes } from '../ui/navigation/appRoutes';
import { screen } from '../ui/navigation/routeEntry';
import { AppBootingScreen } from './boot/AppBootingScreen';
import { MainDashboard, StoreDashboard } from './dashboards';

/**
 * Every screen, by the app state that can reach it. Features bring their own lists (`…Routes` of
 * their `routes.ts`); here they are only put in order. The first screen of a list is where its
 * state opens, unless the initial route names another one of that list.
 */
const lists = {
  booting: screen('AppBootingScreen', () => AppBootingScreen),
  auth: accountRoutes.auth,
  onboarding: accountRoutes.onboarding,
  mainDashboard: [
    screen('MainDashboard', () => MainDashboard),
    ...storesRoutes,
    ...accountRoutes.mainDashboard,
  ],
  storeDashboard: [
    screen('StoreDashboard', () => StoreDashboard),
    ...dashboardRoutes,
    ...salesRoutes,
    ...customersRoutes,
    ...purchasingRoutes,
    ...centersRoutes,
    ...transfersRoutes,
    ...shiftsRoutes,
    ...itemsRoutes,
    ...taxRoutes,
    ...assistantsRoutes,
  ],
};

type Listed = (typeof lists)[Exclude<keyof typeof lists, 'booting'>][number] | typeof lists.booting;

/** The compiler names the screens of `AppRoutes` that are in none of the lists. */
export const Routes = lists satisfies Record<Exclude<keyof AppRoutes, Listed['name']>, unknown>;
