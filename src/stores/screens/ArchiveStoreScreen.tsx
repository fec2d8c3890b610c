import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { type ApiEnvelope, firstErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import { keepActive } from '../../state/activeRecord';
import { useOpenStore } from '../../state/openStore';
import type { Store } from '../../state/records';
import { archiveStore } from '../../state/slices/deriziZudireSlice';
import { store as appStore } from '../../state/store';
import {
  Badge,
  Button,
  FormScreen,
  fonts,
  type Problem,
  ProblemDialog,
  pictures,
  SurfaceCard,
  UNKNOWN_PROBLEM,
  useAppNavigation,
  useGlass,
  useLeaveRecord,
  useSending,
} from '../../ui';

/** A refusal is only worth showing when it says why. */
function refusalOf({ message, errors }: ApiEnvelope): Problem {
  const text = firstErrorText(errors);
  return text === null ? UNKNOWN_PROBLEM : { title: message ?? '', text };
}

/** The last question before a store is closed for good. */
export function ArchiveStoreScreen() {
  const { colors } = useTheme();
  const navigation = useAppNavigation();
  const leave = useLeaveRecord('store');
  const store = useOpenStore();
  const { loadUserStores } = useAppDataLoader();
  const sending = useSending({ inPlace: true });
  useEffect(() => keepActive('store'), []);

  if (!store) return <FormScreen title="Archive Store" onBackPress={leave} />;

  const archive = () =>
    sending.run(() => StoreService.archiveStore(store.storeId), {
      done: () => {
        appStore.dispatch(archiveStore(store));
        return sending.leave(navigation.goBack);
      },
      refused: refusalOf,
      lost: { happened: 'The store has been archived', look: 'look at your stores' },
      lookAgain: loadUserStores,
      log: 'Could not archive the store',
    });

  return (
    <FormScreen title="Archive Store" onBackPress={leave}>
      <StoreSummary store={store} />
      <Text variant="headlineSmall" style={styles.headline}>
        Archive Store
      </Text>
      <Text variant="bodyMedium" style={styles.text}>
        - When you archive a store, it will no longer be visible to you or your customers.
      </Text>
      <Text variant="bodyLarge" style={styles.text}>
        Are you sure you want to archive this store? This action cannot be undone.
      </Text>
      <Button
        mode="contained"
        buttonColor={colors.error}
        textColor={colors.onError}
        onPress={archive}
        busy={sending.busy}
      >
        Archive Store
      </Button>
      <ProblemDialog problem={sending.problem} onClose={sending.closeProblem} />
    </FormScreen>
  );
}

function StoreSummary({ store }: { store: Store }) {
  const glass = useGlass();
  const { colors } = useTheme();
  return (
    <SurfaceCard style={styles.card}>
      <View style={[styles.bar, { backgroundColor: colors.primary }]} />
      <View style={styles.summary}>
        <Image source={pictures.store} resizeMode="contain" alt="" style={styles.picture} />
        <View style={styles.texts}>
          <Text style={[styles.name, { color: glass.titleColor }]}>{store.storeName}</Text>
          {store.storeDescription ? (
            <Text style={{ color: glass.mutedFg }}>{store.storeDescription}</Text>
          ) : null}
          {store.storeStatus ? (
            <Badge icon="information-outline" label={store.storeStatus} variant="muted" />
          ) : null}
        </View>
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 0, overflow: 'hidden' },
  bar: { height: 6 },
  summary: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  picture: { width: 80, height: 80 },
  texts: { flex: 1, gap: 6 },
  name: { fontFamily: fonts.heading, fontSize: 19 },
  headline: { marginTop: 12, marginBottom: 8 },
  text: { marginBottom: 16, lineHeight: 21 },
});
