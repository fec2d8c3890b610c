import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useItemRights } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { Button, EmptyState, FilterablePaginatedList, FullScreenSheet, useGlass } from '../../ui';
import { BusinessItemCard } from '../list/BusinessItemCard';
import { useBusinessItemLabels } from '../useBusinessItemLabels';
import { AddBusinessItemDialog } from './AddBusinessItemDialog';

interface BusinessItemSelectionDialogProps {
  close: () => void;
  /** Gets the item that was tapped, before the sheet closes. */
  handleSelectResult: (item: BusinessItem) => void;
}

/** Lets the user pick one of the open store's items. Mount it to open it. */
export function BusinessItemSelectionDialog({
  close,
  handleSelectResult,
}: BusinessItemSelectionDialogProps) {
  const glass = useGlass();
  const { loadBusinessItems } = useAppDataLoader();
  const { canCreate } = useItemRights();
  const { plural, singularTitle } = useBusinessItemLabels();
  const items = useAppSelector((state) => state.businessItems.businessItems);
  const storeId = useOpenStore()?.storeId;
  const [adding, setAdding] = useState(false);

  // The cards are drawn once, whatever the cart behind the sheet does meanwhile.
  const latest = useRef({ close, handleSelectResult });
  latest.current = { close, handleSelectResult };
  const pick = useCallback((item: BusinessItem) => {
    latest.current.handleSelectResult(item);
    latest.current.close();
  }, []);
  const renderItem = useCallback(
    ({ item }: { item: BusinessItem }) => (
      <BusinessItemCard businessItem={item} onBusinessItemClicked={pick} />
    ),
    [pick],
  );
  const refresh = () => {
    // The list follows when the load lands; one that fails leaves it as it is.
    if (storeId !== undefined) loadBusinessItems(storeId).catch(() => undefined);
  };

  return (
    <>
      <FullScreenSheet title={`Select ${singularTitle}`} onClose={close} hidden={adding}>
        {canCreate ? (
          <View style={styles.missing}>
            <Text
              style={[styles.question, { color: glass.mutedFg }]}
            >{`Missing a ${singularTitle}?`}</Text>
            <Button
              mode="contained-tonal"
              icon="plus"
              onPress={() => setAdding(true)}
            >{`Add ${singularTitle}`}</Button>
          </View>
        ) : null}
        <FilterablePaginatedList
          items={items}
          searchableField="businessItemName"
          searchFocused
          createdAtField="businessItemCreatedAt"
          defaultFilter="all"
          filteringEnabled={false}
          renderItem={renderItem}
          ListEmptyComponent={
            <EmptyState filledBy={loadBusinessItems} text={`No ${plural} found`} />
          }
          onRefresh={refresh}
          refreshing={false}
        />
      </FullScreenSheet>
      <AddBusinessItemDialog visible={adding} onClose={() => setAdding(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  missing: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 20,
    marginBottom: 12,
  },
  question: { flex: 1 },
});
