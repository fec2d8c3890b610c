import { MyAccountScreen } from '../account/screens/MyAccountScreen';
import { StoreDashboard as Dashboard } from '../dashboard/screens/StoreDashboard';
import { MainDashboardContainerScreen } from '../stores/screens/MainDashboardContainerScreen';
import { storeMenuScreens } from './storeMenuScreens';

/* The two screens that are put together from the screens of several features. */

export const MainDashboard = () => <MainDashboardContainerScreen Account={MyAccountScreen} />;

export const StoreDashboard = () => <Dashboard screens={storeMenuScreens} />;
