import { NavigationContainerRefContext, useFocusEffect } from '@react-navigation/native';
import { useCallback, useContext } from 'react';
import { RefreshControl, ScrollView, StyleSheet, View } from 'react-native';
import { lacksRight } from '../../server/envelope';
import { keepInSight, readOnceRested } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StockTransferService } from '../../server/services/StockTransferService';
import { useIsStoreOwner } from '../../state/accessRights';
import { sameAsNumbers } from '../../state/ids';
import { useOpenStore, useOpenStoreId } from '../../state/openStore';
import { useExitStore } from '../../stores/useExitStore';
import {
  column,
  EmptyState,
  InfoBanner,
  RetryBanner,
  readData,
  SoftActionButton,
  Spinner,
  showMessage,
  useAppNavigation,
  useReading,
  useRefresh,
} from '../../ui';
import { NO_SEND_RIGHT_TEXT, TRIED_BEFORE } from '../transferTexts';
import { DestinationCard } from './DestinationCard';
import { pickDestination } from './draftLines';
import { StepCaption, TransferRouteStrip } from './stepParts';
import {
  getDraft,
  newLine,
  prepareDraftFor,
  resetDraft,
  setDraft,
  useTransferDraft,
} from './transferDraft';

/** The store's screens slide away before the form of a new one comes. */
const STORE_CLOSES_MS = 600;

/** Step 1 of sending stock: the store it goes to. */
export function SendTab() {
  const navigation = useAppNavigation();
  const { loadBusinessItems } = useAppDataLoader();
  const isOwner = useIsStoreOwner();
  const store = useOpenStore();
  const storeId = useOpenStoreId();
  const draft = useTransferDraft();
  const { data, error, loading, reload } = useReading({
    question: storeId > 0 ? String(storeId) : null,
    read: async () => {
      const answer = await StockTransferService.getDestinations(storeId);
      if (lacksRight(answer)) return { mayNotSend: true, stores: [] };
      const { stores = [] } = readData(answer, 'Could not load your stores.');
      return { mayNotSend: false, stores };
    },
    failure: 'Failed to load transfer destinations',
    onFocus: true,
  });
  const { refreshing, refresh } = useRefresh(reload);

  useFocusEffect(
    useCallback(() => {
      // For the next step; without an answer it works with the items already here.
      if (storeId <= 0) return;
      readOnceRested(storeId, loadBusinessItems);
      return keepInSight((load) => load === loadBusinessItems);
    }, [storeId, loadBusinessItems]),
  );
  const isSent = draft.result !== null;
  // Not only on the way back here: a late answer may tell here that the transfer was sent.
  useFocusEffect(
    useCallback(() => {
      if (isSent) resetDraft(storeId || null);
      else void prepareDraftFor(storeId || null);
    }, [storeId, isSent]),
  );

  if (data?.mayNotSend) {
    return (
      <View style={column}>
        <InfoBanner icon="lock-outline">{NO_SEND_RIGHT_TEXT}</InfoBanner>
      </View>
    );
  }

  const next = () => {
    if (!getDraft().destination) return showMessage('Pick the store to send to.');
    setDraft((current) =>
      current.lines.length > 0 ? current : { ...current, lines: [newLine()] },
    );
    navigation.navigate('StockTransferLinesScreen');
  };

  return (
    <ScrollView
      contentContainerStyle={[column, styles.page]}
      refreshControl={<RefreshControl refreshing={refreshing} onRefresh={refresh} />}
    >
      <TransferRouteStrip from={store?.storeName ?? ''} to={draft.destination?.storeName ?? null} />
      {draft.tried ? <InfoBanner icon="information-outline">{TRIED_BEFORE}</InfoBanner> : null}
      <StepCaption step={1} text="Where should the stock go?" />
      {loading && !data ? <Spinner /> : null}
      <RetryBanner error={error} onRetry={() => void reload()} />
      {error
        ? null
        : data?.stores.map((destination) => (
            <DestinationCard
              key={destination.storeId}
              destination={destination}
              chosen={sameAsNumbers(draft.destination?.storeId, destination.storeId)}
              onPress={() => setDraft(pickDestination(destination))}
            />
          ))}
      {!error && data?.stores.length === 0 ? <NoOtherStore mayCreate={isOwner} /> : null}
      {data && data.stores.length > 0 ? (
        <SoftActionButton
          icon="arrow-right"
          label="Next"
          size="lg"
          disabled={!draft.destination}
          onPress={next}
          style={styles.next}
        />
      ) : null}
    </ScrollView>
  );
}

function NoOtherStore({ mayCreate }: { mayCreate: boolean }) {
  const { exitStore } = useExitStore();
  // Outlives the store's own screens.
  const root = useContext(NavigationContainerRefContext);
  const createStore = () => {
    exitStore();
    setTimeout(() => root?.navigate('NewStoreScreen'), STORE_CLOSES_MS);
  };
  return (
    <EmptyState
      icon="store-outline"
      text="There is no other active store to send to."
      button={
        mayCreate ? { label: 'Create a store', icon: 'plus', onPress: createStore } : undefined
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 4, paddingBottom: 32 },
  next: { marginTop: 8 },
});
