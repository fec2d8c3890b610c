import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useOpenStoreId } from '../../state/openStore';
import type { CenterMove } from '../../state/records';
import {
  column,
  InfoBanner,
  KeptTab,
  NoAccess,
  Screen,
  Segments,
  useAppNavigation,
  useMenuParams,
  useNetworkStatus,
  useStoreMenu,
} from '../../ui';
import { centerWithId, isArchivedCenter } from '../centerRecords';
import { useStorageCenterRights } from '../centerRights';
import { useCenterList } from '../list/useCenterList';
import { MoveHistoryTab } from '../moveHistory/MoveHistoryTab';
import { moveTouchesPrimary } from '../moves/moveCenters';
import type { MovePreset } from '../moves/moveForm';
import { NewMoveTab } from '../moves/NewMoveTab';
import { forgetStorageCenters } from '../picker/keptCenters';

const TITLE = 'Storage Center Transfers';

const TABS = [
  { value: 'new', label: 'New transfer', icon: 'transfer-right' },
  { value: 'history', label: 'History', icon: 'history' },
] as const;

/** Moves stock between the storage centers of the open store. */
export function StorageCenterTransfersScreen() {
  const { openMenu } = useStoreMenu();
  const { mayListMoves } = useStorageCenterRights();
  return mayListMoves ? (
    <MovesAndHistory />
  ) : (
    <Screen title={TITLE} onMenuPress={openMenu}>
      <NoAccess />
    </Screen>
  );
}

function MovesAndHistory() {
  const navigation = useAppNavigation();
  const { openMenu } = useStoreMenu();
  const { refreshStock } = useAppDataLoader();
  const params = useMenuParams('storageCenterTransfers');
  const storeId = useOpenStoreId();
  const { isOffline } = useNetworkStatus();
  const { move: mayMove } = useStorageCenterRights();
  const [tab, setTab] = useState<'new' | 'history'>(mayMove ? 'new' : 'history');
  const [preset, setPreset] = useState<MovePreset | null>(null);
  const [round, setRound] = useState(0);
  const { centers, askedAt, error, load } = useCenterList(storeId, 'all', !isOffline);
  const active = useMemo(
    () => centers?.filter((center) => !isArchivedCenter(center)) ?? null,
    [centers],
  );

  const openedAt = params?.openedAt;
  // biome-ignore lint/correctness/useExhaustiveDependencies: only another time is another request
  useEffect(() => {
    if (!openedAt || !mayMove) return;
    setTab('new');
    setPreset(params);
  }, [openedAt, mayMove]);

  // A center made a moment ago comes with the list that is being read now.
  const isKnown =
    askedAt >= (preset?.openedAt ?? 0) ||
    Boolean(centerWithId(centers ?? [], preset?.fromStorageCenterId));

  const readHistory = () => setRound((count) => count + 1);
  const onMoved = (move: CenterMove | null) => {
    forgetStorageCenters(storeId);
    readHistory();
    // Without an answer the move may have been made, so the till must not count on the old stock.
    if (!move || moveTouchesPrimary(move, centers ?? [])) void refreshStock(storeId);
  };
  const open = useCallback(
    ({ storageCenterTransferId }: CenterMove) =>
      navigation.navigate('StorageCenterTransferScreen', { storageCenterTransferId }),
    [navigation],
  );

  return (
    <Screen
      title={TITLE}
      onMenuPress={openMenu}
      actions={[
        {
          icon: 'refresh',
          onPress: () => {
            void load();
            readHistory();
          },
        },
      ]}
    >
      <View style={[column, styles.top]}>
        {mayMove ? (
          <Segments wide segments={TABS} value={tab} onChange={setTab} />
        ) : (
          <InfoBanner icon="information-outline">
            You can see the moves here. To move stock, ask the store owner.
          </InfoBanner>
        )}
        {isOffline && tab === 'history' ? (
          <InfoBanner icon="wifi-off" style={styles.offline}>
            You're offline. The history needs the internet.
          </InfoBanner>
        ) : null}
      </View>
      {mayMove && storeId > 0 ? (
        <KeptTab shown={tab === 'new'}>
          <NewMoveTab
            key={storeId}
            storeId={storeId}
            centers={active}
            error={error}
            preset={isKnown ? preset : null}
            reloadCenters={load}
            onMoved={onMoved}
          />
        </KeptTab>
      ) : null}
      {storeId > 0 ? (
        <KeptTab shown={tab === 'history'} early>
          <MoveHistoryTab storeId={storeId} centers={centers ?? []} round={round} onOpen={open} />
        </KeptTab>
      ) : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  top: { marginBottom: 12 },
  offline: { marginTop: 12, marginBottom: 0 },
});
