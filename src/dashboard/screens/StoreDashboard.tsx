import { createDrawerNavigator, getDrawerStatusFromState } from '@react-navigation/drawer';
import { type ComponentType, useMemo, useState } from 'react';
import { View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useCloseShiftPrompt } from '../../shifts/leaving/useCloseShiftPrompt';
import { sameAsNumbers } from '../../state/ids';
import { useOpenStore } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import { AfterFirstSight, SyncStatus, useNetworkStatus, useReadNow } from '../../ui';
import { StoreDrawerContent } from '../drawer/StoreDrawerContent';
import { firstRoute, HOME_ENTRY, storeDrawerEntries } from '../drawer/storeDrawerEntries';
import { useDeliveredSales } from '../useDeliveredSales';
import { useExitPrompt } from '../useExitPrompt';

const Drawer = createDrawerNavigator();

type GetScreen = () => ComponentType;

/** The screens that the menu can show, by the service's screen keys. */
export type StoreMenuScreens = Readonly<Record<string, GetScreen>> & { home: GetScreen };

/** The open store: its menu and, over every screen of it, the state of the unsent sales. */
export function StoreDashboard({ screens }: { screens: StoreMenuScreens }) {
  const store = useOpenStore();
  const navigation = useAppSelector((state) => state.storeNavigation.navigation);
  const { isOffline } = useNetworkStatus();
  const hasRefusedSales = useAppSelector(({ offline }) =>
    offline.rows.some(
      ({ status, storeId }) => status === 'failed' && sameAsNumbers(storeId, store?.storeId),
    ),
  );
  const items = useMemo(() => {
    const hasScreen = (route: string) => Object.hasOwn(screens, route);
    return storeDrawerEntries(navigation, isOffline, hasScreen, hasRefusedSales);
  }, [navigation, isOffline, screens, hasRefusedSales]);
  const [menuIsOpen, setMenuIsOpen] = useState(false);
  const [initialRoute] = useState(() => firstRoute(items, isOffline));
  const { confirmShiftClosed, closeShiftDialog } = useCloseShiftPrompt();
  useExitPrompt(confirmShiftClosed);
  useDeliveredSales(store?.storeId);
  // With it come the user's rights, which the owner may have changed.
  useReadNow(useAppDataLoader().loadStoreNavigation);

  return (
    <View style={{ flex: 1 }}>
      <Drawer.Navigator
        initialRouteName={initialRoute}
        // The usual way back leads to the first entry: the home, which is of no use offline.
        backBehavior="history"
        screenOptions={{
          headerShown: false,
          drawerType: 'front',
          drawerStyle: { width: 300, backgroundColor: 'transparent' },
        }}
        screenListeners={{
          state: ({ data }) => setMenuIsOpen(getDrawerStatusFromState(data.state) === 'open'),
        }}
        drawerContent={(drawer) => (
          <AfterFirstSight>
            <StoreDrawerContent {...drawer} store={store} items={items} />
          </AfterFirstSight>
        )}
      >
        {(items.length > 0 ? items : [HOME_ENTRY]).map(({ route, label }) => (
          <Drawer.Screen
            key={route}
            name={route}
            getComponent={screens[route] ?? screens.home}
            options={{ title: label }}
          />
        ))}
      </Drawer.Navigator>
      {menuIsOpen ? null : <SyncStatus />}
      {closeShiftDialog}
    </View>
  );
}
