import { useFocusEffect } from '@react-navigation/native';
import { type ComponentType, useCallback, useRef, useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { OfflineBanner, Screen, useNetworkStatus } from '../../ui';
import { type MainTab, MainTabBar } from '../home/MainTabBar';
import { MainDashboardHomeScreen } from './MainDashboardHomeScreen';
import { StoresScreen } from './StoresScreen';

const HOME = 'storesHome';

const tabs: readonly MainTab[] = [
  { key: HOME, title: 'Home', icon: 'home-outline' },
  { key: 'stores', title: 'Stores', icon: 'home-group' },
  { key: 'userAccount', title: 'Account', icon: 'account-outline' },
];

/** The signed-in home: three tabs under one floating bar. */
export function MainDashboardContainerScreen({ Account }: { Account: ComponentType }) {
  const { isOffline } = useNetworkStatus();
  const { top } = useSafeAreaInsets();
  const { loadRecentlyOpenedStores, loadUserStoresAsAssistant, loadMyStoreAssistantInvitations } =
    useAppDataLoader();
  const [tab, setTab] = useState(HOME);
  const shownTab = useRef(tab);
  shownTab.current = tab;

  useFocusEffect(
    useCallback(() => {
      if (shownTab.current !== HOME) return;
      // The lists keep what they hold where a load fails.
      loadRecentlyOpenedStores().catch(() => {});
      loadUserStoresAsAssistant().catch(() => {});
      loadMyStoreAssistantInvitations().catch(() => {});
    }, [loadRecentlyOpenedStores, loadUserStoresAsAssistant, loadMyStoreAssistantInvitations]),
  );

  const Content =
    tab === HOME ? MainDashboardHomeScreen : tab === 'stores' ? StoresScreen : Account;
  return (
    <Screen>
      <View style={{ flex: 1, paddingTop: top }}>
        <Content />
      </View>
      <OfflineBanner visible={isOffline} />
      <MainTabBar tabs={tabs} chosen={tab} onChoose={setTab} />
    </Screen>
  );
}
