/*
 * Lays out a titled screen with a list of store cards for a caller that supplies the stores and
 * their loader. The loader goes to both the notice above the list and the empty state, so the two
 * speak of the same load. Its column style is shared with HomeTabHeader.
 */
import { FlatList, StyleSheet } from 'react-native';
import type { ListLoad } from '../../server/loader/keeper';
import type { Store } from '../../state/records';
import { EmptyState, pictures, Screen, UnreadNotice, useAppNavigation } from '../../ui';
import { PembraStoreCard } from './PembraStoreCard';

interface Props {
  title: string;
  /** The loader of the stores. */
  filledBy: ListLoad;
  stores: readonly Store[];
  emptyText: string;
}

export function StoreList({ title, filledBy, stores, emptyText }: Props) {
  const navigation = useAppNavigation();
  return (
    <Screen title={title} onBackPress={() => navigation.goBack()}>
      <UnreadNotice load={filledBy} />
      <FlatList
        data={stores}
        keyExtractor={({ storeId }) => String(storeId)}
        renderItem={({ item }) => <PembraStoreCard store={item} />}
        contentContainerStyle={storeListStyles.list}
        ListEmptyComponent={
          <EmptyState
            filledBy={filledBy}
            picture={pictures.noStores}
            title={emptyText}
            style={storeListStyles.empty}
          />
        }
      />
    </Screen>
  );
}

/**
 * Full width up to 720, then centred. The const assertion keeps 'center' a literal, which the
 * style types ask for after the spread below.
 */
const column = { width: '100%', maxWidth: 720, alignSelf: 'center' } as const;

export const storeListStyles = StyleSheet.create({
  column,
  list: {
    ...column,
    flexGrow: 1,
    paddingHorizontal: 16,
    paddingTop: 8,
    paddingBottom: 24,
  },
  empty: { flex: 1 },
});
