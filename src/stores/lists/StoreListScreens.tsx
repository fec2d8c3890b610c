/*
 * Gives two screens of store cards, archived stores and stores that the user assists, through one
 * shared layout. Neither starts a load: they show what the app state holds and redraw when it
 * changes.
 */
import { FlatList, StyleSheet } from 'react-native';
import type { Store } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { EmptyState, pictures, Screen } from '../../ui';
import { useStoresNavigation } from '../routeParams';
import { PembraStoreCard } from './PembraStoreCard';

interface Props {
  title: string;
  stores: readonly Store[];
  emptyText: string;
}

/**
 * Shows the stores as they are given, in their order; any filtering is up to the screen that calls
 * it.
 */
function StoreListScreen({ title, stores, emptyText }: Props) {
  const navigation = useStoresNavigation();
  return (
    <Screen title={title} onBackPress={() => navigation.goBack()}>
      <FlatList
        data={stores}
        keyExtractor={({ storeId }) => String(storeId)}
        renderItem={({ item }) => <PembraStoreCard store={item} />}
        contentContainerStyle={storeListStyles.list}
        ListEmptyComponent={
          <EmptyState picture={pictures.noStores} title={emptyText} style={storeListStyles.empty} />
        }
      />
    </Screen>
  );
}

export function ArchivedStoresScreen() {
  // Selects the whole list and filters it while rendering. Filtering inside the selector would
  // give a new array each time, which counts as a change and would redraw the screen after
  // unrelated actions.
  const stores = useAppSelector((state) => state.deriziZudire.stores);
  return (
    <StoreListScreen
      title="Archived Stores"
      stores={stores.filter(({ storeStatus }) => storeStatus === 'archived')}
      emptyText="You don't have any archived stores"
    />
  );
}

/**
 * Passes the list on unfiltered, so an archived store can appear here too.
 */
export function OtherStoresScreen() {
  return (
    <StoreListScreen
      title="Other Stores"
      stores={useAppSelector((state) => state.deriziZudire.storesImAssisting)}
      emptyText="You don't have any stores you're assisting with"
    />
  );
}

/**
 * Without flexGrow the content would be no taller than the empty state, whose flex: 1 would then
 * have no spare height to fill.
 */
export const storeListStyles = StyleSheet.create({
  list: {
    flexGrow: 1,
    width: '100%',
    maxWidth: 720,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingTop: 8,
    paddingBottom: 24,
  },
  empty: { flex: 1 },
});
