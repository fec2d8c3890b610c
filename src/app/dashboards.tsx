import { MyAccountScreen } from '../account/screens/MyAccountScreen';
import { StoreDashboard as Dashboard } from '../dashboard/StoreDashboard';
import { MainDashboardContainerScreen } from '../stores/home/MainDashboardContainerScreen';
import { storeMenuScreens } from './storeMenuScreens';

/* The two screens that are put together from the screens of several features. */

export const MainDashboard = () => <MainDashboardContainerScreen Account={MyAccountScreen} />;

export const StoreDashboard = () => <Dashboard screens={storeMenuScreens} />;
