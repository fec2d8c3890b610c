import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { ShiftListFilter } from '../../server/services/payloads';
import { useAppAccessControl } from '../../state/accessRights';
import { useCurrency, useOpenStore } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import {
  column,
  EmptyState,
  InfoBanner,
  NoAccess,
  NothingFound,
  Screen,
  showMessage,
  useAppNavigation,
  useNetworkStatus,
  useReading,
  useReadNow,
  useStoreMenu,
} from '../../ui';
import { ShiftCard } from '../list/ShiftCard';
import { ShiftFilterCard } from '../list/ShiftFilterCard';
import { type CashierChoice, mergeCashiers } from '../shiftRules';
import { areGoingOut, isMissingFrom, useSalesOnPhone } from '../unsentSales';
import { useFreshCurrentShift } from '../useFreshCurrentShift';

/** The shifts of the open store: a manager's view of every cashier, a cashier's of their own. */
export function ShiftsScreen() {
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  if (canUserDo('shift.list')) return <ShiftList />;
  return (
    <Screen title="Shifts" onMenuPress={openMenu}>
      <NoAccess />
    </Screen>
  );
}

const NOT_LOADED = "Couldn't load shifts. Check your connection and try again.";

function ShiftList() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { canUserDo } = useAppAccessControl();
  const { loadShifts } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const salesOnPhone = useSalesOnPhone();
  // Those of others stay on the phone while somebody else is signed in.
  const ownSales = useAppSelector(({ offline }) => offline.rows);
  const currency = useCurrency();
  const { isOffline } = useNetworkStatus();
  const shifts = useAppSelector((state) => state.shifts.shifts);
  const canManage = useAppSelector((state) => state.shifts.canManage);
  const [filter, setFilter] = useState<ShiftListFilter>({ status: '' });
  // Kept while the screen lives, so that a filtered list still offers the other cashiers.
  const [cashiers, setCashiers] = useState<CashierChoice[]>([]);
  const [isUnread, setIsUnread] = useState(false);
  const mayOpen = canUserDo('shift.open');
  useFreshCurrentShift(mayOpen);

  const mayAsk = !isOffline && storeId !== undefined;
  const { error, loading, reload } = useReading({
    question: mayAsk ? JSON.stringify([storeId, filter, areGoingOut(ownSales)]) : null,
    onFocus: true,
    failure: 'Could not load the shifts',
    read: async () => storeId !== undefined && loadShifts(storeId, filter),
    byLoader: true,
  });
  useReadNow(loadShifts);
  useEffect(() => {
    setCashiers((known) => mergeCashiers(known, shifts));
    setIsUnread(false);
  }, [shifts]);
  useEffect(() => {
    if (!error) return;
    showMessage(NOT_LOADED);
    setIsUnread(true);
  }, [error]);
  const isFiltered = Object.values(filter).some(Boolean);
  const refresh = () => {
    if (mayAsk) void reload();
  };

  return (
    <Screen
      title="Shifts"
      onMenuPress={openMenu}
      actions={[{ icon: 'refresh', label: 'Refresh', onPress: refresh }]}
    >
      <FlatList
        data={shifts}
        keyExtractor={({ shiftId }) => String(shiftId)}
        onRefresh={refresh}
        refreshing={loading && mayAsk}
        contentContainerStyle={styles.list}
        ListHeaderComponent={
          <View style={styles.top}>
            {isOffline ? (
              <InfoBanner icon="wifi-off">
                You're offline. Shifts need internet; this is the last list loaded.
              </InfoBanner>
            ) : null}
            <ShiftFilterCard
              filter={filter}
              onChange={setFilter}
              cashiers={canManage ? cashiers : null}
            />
          </View>
        }
        ListEmptyComponent={
          loading || !mayAsk ? null : isFiltered && !isUnread ? (
            <NothingFound filter />
          ) : (
            <EmptyState
              icon="clock-outline"
              text={
                isUnread
                  ? NOT_LOADED
                  : `No shifts here yet.${mayOpen ? ' Open one from the Sales screen.' : ''}`
              }
            />
          )
        }
        renderItem={({ item }) => (
          <ShiftCard
            shift={item}
            currency={currency}
            lacksSales={salesOnPhone.some((row) => isMissingFrom(item, storeId, row))}
            onPress={({ shiftId }) => navigation.navigate('ShiftScreen', { shiftId })}
          />
        )}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  // The cards keep their own distance from the edges.
  list: { ...column, paddingHorizontal: 0, paddingTop: 4, paddingBottom: 32 },
  top: { paddingHorizontal: 16 },
});
