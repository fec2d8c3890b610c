import { useEffect, useState } from 'react';
import { FlatList, RefreshControl, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from 'react-native-paper';
import { isExclusiveAccount, storesToOpen } from '../../assistants/exclusiveAccess';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import {
  type FloatingButton,
  FloatingButtons,
  Spinner,
  showMessage,
  UnreadNotice,
  useAppNavigation,
  useNetworkStatus,
} from '../../ui';
import { HomeTabHeader } from '../home/HomeTabHeader';
import { useTabBarClearance } from '../home/tabBarSizes';
import { NoStores } from '../lists/NoStores';
import { PembraStoreCard } from '../lists/PembraStoreCard';
import { storeListStyles } from '../lists/StoreList';

/** The Stores tab: the user's own stores, and the ways to all others. */
export function StoresScreen() {
  const navigation = useAppNavigation();
  const loader = useAppDataLoader();
  const { isOffline } = useNetworkStatus();
  const stores = useAppSelector((state) => state.deriziZudire.stores);
  const exclusive = isExclusiveAccount(
    useAppSelector((state) => state.deriziZudire.storesImAssisting),
  );
  const [loaded, setLoaded] = useState(stores.length > 0);
  const [atTop, setAtTop] = useState(true);
  const clearance = useTabBarClearance();
  const { height } = useWindowDimensions();
  // On a short phone the buttons' labels would cover the empty list's own button.
  const labelsFit = stores.length > 0 || height >= 720;

  useEffect(() => {
    if (loaded) return;
    const end = () => setLoaded(true);
    loader.loadUserStores().then(end, end);
  }, [loaded, loader]);

  const refresh = () => {
    if (isOffline) return;
    showMessage('Refreshing...', { action: 'okay' });
    const { loadUserStores, loadUserStoresAsAssistant, loadStoreTypes } = loader;
    // The lists keep what they hold where a load fails.
    for (const load of [loadUserStores, loadUserStoresAsAssistant, loadStoreTypes]) {
      load().catch(() => {});
    }
  };

  const buttons: FloatingButton[] = [
    {
      icon: 'storefront-outline',
      label: 'Other Stores',
      onPress: () => navigation.navigate('OtherStoresScreen'),
    },
    {
      icon: 'archive-clock',
      label: 'Archived',
      onPress: () => navigation.navigate('ArchivedStoresScreen'),
    },
  ];
  const add = () => navigation.navigate('NewStoreScreen');
  if (!exclusive) buttons.push({ icon: 'plus', label: 'Add Store', onPress: add });

  return (
    <>
      <HomeTabHeader
        title="Manage Stores"
        subtitle={
          exclusive
            ? 'Open the stores you assist from one place.'
            : 'Create new stores and manage existing ones from one place'
        }
        icon="storefront-outline"
      />
      <UnreadNotice load={loader.loadUserStores} />
      {loaded ? (
        <FlatList
          data={storesToOpen(stores)}
          keyExtractor={({ storeId }) => String(storeId)}
          renderItem={({ item }) => <PembraStoreCard store={item} />}
          contentContainerStyle={[storeListStyles.list, styles.list]}
          refreshControl={<RefreshControl refreshing={false} onRefresh={refresh} />}
          onScroll={({ nativeEvent }) => setAtTop(Math.floor(nativeEvent.contentOffset.y) <= 0)}
          scrollEventThrottle={64}
          ListEmptyComponent={stores.length > 0 ? null : <NoStores />}
        />
      ) : (
        <View style={styles.waiting}>
          <Spinner />
          <Text>Getting your stores</Text>
        </View>
      )}
      <FloatingButtons
        extended={atTop && labelsFit}
        bottom={clearance}
        buttons={buttons.map((button) => ({ ...button, disabled: isOffline }))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  // The last card can be scrolled clear of the floating buttons.
  list: { paddingBottom: 240 },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
});
