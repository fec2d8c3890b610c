import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { PaperProvider } from 'react-native-paper';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { systemAlert } from '../../platform/alert';
import {
  APP_LOGGED_IN_STATE_MAIN_DASHBOARD,
  APP_LOGGED_IN_STATE_STORE_DASHBOARD,
} from '../../state/appStates';
import { setAppState } from '../../state/slices/appSlice';
import { setOffline, setOnline } from '../../state/slices/offlineSlice';
import { setStoreNavigation } from '../../state/slices/storeNavigationSlice';
import { store } from '../../state/store';
import { type StoreMenuKey, useHardwareBack, useStoreMenu } from '../../ui';
import { StoreDashboard, type StoreMenuScreens } from '../screens/StoreDashboard';

/**
 * Jest lifts jest.mock above the other code and lets its factory use outer variables only if their
 * names begin with "mock", so this prefix has to stay.
 */
const mockHandlers: (() => void)[] = [];
jest.mock('../../platform/hardwareBack', () => ({
  // Handlers are kept in the order they register, and the returned function takes its own one out
  // again. A handler that is gone can't answer a later press.
  onHardwareBack: (handler: () => void) => {
    mockHandlers.push(handler);
    return () => mockHandlers.splice(mockHandlers.indexOf(handler), 1);
  },
  leaveApp: jest.fn(),
}));
// The sliding of the menu needs the phone; its routes don't.
jest.mock('react-native-drawer-layout', () => ({
  Drawer: ({ children }: { children: ReactNode }) => children,
}));
// The alert resolves to the key of the chosen button, 'cancel' unless a test says otherwise.
jest.mock('../../platform/alert', () => ({ systemAlert: jest.fn(async () => 'cancel') }));

const Stack = createNativeStackNavigator();
/**
 * Hooks work only inside a component, so Home and Sales store the function here as they render. A
 * test can call it only after one of them has been drawn.
 */
let showMenuScreen: (screen: StoreMenuKey) => void;

function Home() {
  showMenuScreen = useStoreMenu().showMenuScreen;
  return <Text>the home</Text>;
}
function Sales() {
  showMenuScreen = useStoreMenu().showMenuScreen;
  return <Text>the sales</Text>;
}
const Items = () => <Text>the items</Text>;

const phoneMetrics = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
};

/**
 * The newest handler alone is called, as Android does while that one takes the press. The async
 * act lets the alert's promise and the navigation settle before the test looks.
 */
const pressBack = () => act(async () => void mockHandlers.at(-1)?.());

/**
 * The menu is built from the same keys as the screens, and their order in the object becomes the
 * sort order. The first key is thus the top entry of the menu.
 */
function openStoreWith(screens: StoreMenuScreens) {
  const Dashboard = () => <StoreDashboard screens={screens} />;
  const items = Object.keys(screens).map((key, place) => ({
    label: key,
    icon: 'home',
    sortOrder: place,
    target: { screen: key },
  }));
  store.dispatch(setAppState(APP_LOGGED_IN_STATE_STORE_DASHBOARD));
  store.dispatch(setStoreNavigation({ sections: [{ title: 'All', items }] }));
  render(
    <SafeAreaProvider initialMetrics={phoneMetrics}>
      <Provider store={store}>
        <PaperProvider>
          <NavigationContainer>
            <Stack.Navigator>
              <Stack.Screen name="StoreDashboard" component={Dashboard} />
            </Stack.Navigator>
          </NavigationContainer>
        </PaperProvider>
      </Provider>
    </SafeAreaProvider>,
  );
}

test('back steps through the menu, then asks where to go', async () => {
  openStoreWith({ home: () => Home, sales: () => Sales });
  await act(async () => showMenuScreen('sales'));
  expect(screen.getByText('the sales')).toBeVisible();

  // The first press only returns from sales to home, so no question may appear yet. The second
  // finds nothing to go back to and asks; the answer 'store' leads to the main dashboard.
  await pressBack();
  expect(screen.getByText('the home')).toBeVisible();
  expect(systemAlert).not.toHaveBeenCalled();

  jest.mocked(systemAlert).mockResolvedValue('store');
  await pressBack();
  expect(systemAlert).toHaveBeenCalledWith(expect.objectContaining({ title: 'Hold on!' }));
  expect(store.getState().app.appState).toBe(APP_LOGGED_IN_STATE_MAIN_DASHBOARD);
});

test('offline, back leads to the screen before and never to the home, which needs the internet', async () => {
  // The calls of the test before are cleared, or the count of one below would include them.
  jest.mocked(systemAlert).mockClear().mockResolvedValue('cancel');
  store.dispatch(setOffline('2026-03-05T14:00:00.000Z'));
  openStoreWith({ home: () => Home, sales: () => Sales, businessItems: () => Items });
  // Offline the dashboard starts on sales and not on home, so the way back from items ends there.
  // The second press has no earlier screen left and brings up the question.
  await act(async () => showMenuScreen('businessItems'));
  expect(screen.getByText('the items')).toBeVisible();

  await pressBack();
  expect(screen.getByText('the sales')).toBeVisible();
  await pressBack();
  expect(systemAlert).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('the home')).toBeNull();
  // The store outlives the test, and the next one needs its home screen, which isn't shown
  // offline.
  act(() => void store.dispatch(setOnline()));
});

test('a first screen that takes the back button itself is asked before the menu', async () => {
  const goBack = jest.fn();
  function Searching() {
    // React runs a child's effects before its parent's, so sitting inside the menu doesn't by
    // itself make this handler the newest. The test pins that the screen is still the one to
    // answer, with no question from the menu.
    useHardwareBack(goBack);
    return null;
  }
  jest.mocked(systemAlert).mockClear();
  openStoreWith({ home: () => Searching });
  await pressBack();
  expect(goBack).toHaveBeenCalledTimes(1);
  expect(systemAlert).not.toHaveBeenCalled();
});
