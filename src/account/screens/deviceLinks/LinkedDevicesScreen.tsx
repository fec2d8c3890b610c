import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  ConfirmDialog,
  column,
  EmptyState,
  fonts,
  GlassFab,
  NOT_REACHED,
  RetryBanner,
  readData,
  Screen,
  Spinner,
  useAppNavigation,
  useGlass,
  useReading,
  useRefresh,
  useSending,
} from '../../../ui';
import { DeviceLinkingService, type LinkedDevice } from '../../deviceLinks/DeviceLinkingService';
import { LinkedDeviceCard } from '../../deviceLinks/LinkedDeviceCard';

export function LinkedDevicesScreen() {
  const glass = useGlass();
  const { bottom } = useSafeAreaInsets();
  const navigation = useAppNavigation();
  const { devices, unread, loading, load } = useLinkedDevices();
  const { refreshing, refresh } = useRefresh(load);
  const [atTop, setAtTop] = useState(true);
  const [unlinking, setUnlinking] = useState<LinkedDevice | null>(null);
  const linkAnother = () => navigation.navigate('ScanToLinkScreen');

  return (
    <Screen title="Linked devices" onBackPress={() => navigation.goBack()}>
      <Text style={[styles.intro, { color: glass.mutedFg }]}>
        Manage the devices signed in to your account.
      </Text>
      {loading ? (
        <View style={styles.loading}>
          <Spinner />
          <Text style={{ color: glass.mutedFg }}>Loading your devices</Text>
        </View>
      ) : (
        <FlatList
          data={devices}
          keyExtractor={({ id }) => String(id)}
          renderItem={({ item }) => (
            <LinkedDeviceCard device={item} onUnlink={() => setUnlinking(item)} />
          )}
          refreshing={refreshing}
          onRefresh={refresh}
          onScroll={({ nativeEvent }) => setAtTop(nativeEvent.contentOffset.y <= 0)}
          scrollEventThrottle={100}
          contentContainerStyle={styles.list}
          ListEmptyComponent={
            unread ? (
              <RetryBanner error={unread} onRetry={load} />
            ) : (
              <EmptyState
                icon="cellphone-link"
                title="No linked devices yet"
                text="Link a computer or another device to access your stores everywhere."
                button={{ label: 'Link a device', icon: 'plus', onPress: linkAnother }}
                style={styles.empty}
              />
            )
          }
        />
      )}
      {!loading && devices.length > 0 ? (
        <GlassFab
          icon="plus"
          label="Link a device"
          extended={atTop}
          onPress={linkAnother}
          style={[styles.fab, { bottom: bottom + 20 }]}
        />
      ) : null}
      {unlinking ? (
        <UnlinkDialog
          key={unlinking.id}
          device={unlinking}
          onClose={() => setUnlinking(null)}
          onUnlinked={load}
        />
      ) : null}
    </Screen>
  );
}

/** The list as last known: a load that fails leaves it. Loaded again whenever the screen comes up. */
function useLinkedDevices() {
  const { data, error, loading, reload } = useReading({
    question: 'devices',
    read: async () => readData(await DeviceLinkingService.listDevices(), NOT_REACHED).devices ?? [],
    failure: 'Could not load the linked devices',
    onFocus: true,
  });
  const unread = data === null;
  return {
    devices: data ?? [],
    unread: unread && error,
    loading: loading && unread,
    load: reload,
  };
}

type UnlinkProps = {
  device: LinkedDevice;
  onClose: () => void;
  onUnlinked: () => Promise<void>;
};

function UnlinkDialog({ device, onClose, onUnlinked }: UnlinkProps) {
  const sending = useSending();
  // Refused or not, the list that is loaded then tells.
  const finish = () => {
    void sending.leave(onClose);
    void onUnlinked();
  };
  const unlink = () =>
    sending.run(() => DeviceLinkingService.unlinkDevice(device.id), {
      done: finish,
      refused: () => {
        finish();
        return null;
      },
      lost: { happened: `${device.deviceName} has been unlinked`, look: 'look at the list' },
      unclear: onClose,
      lookAgain: onUnlinked,
      log: 'Could not unlink the device',
    });
  return (
    <ConfirmDialog
      visible
      title="Unlink this device?"
      message={`${device.deviceName} will be signed out and will need to be linked again to access your account.`}
      confirmLabel="Unlink"
      destructive
      sending={sending}
      onConfirm={unlink}
      onCancel={onClose}
    />
  );
}

const styles = StyleSheet.create({
  intro: {
    ...column,
    paddingHorizontal: 20,
    fontFamily: fonts.medium,
    fontSize: 13,
    marginVertical: 8,
  },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  list: { ...column, flexGrow: 1, paddingBottom: 110 },
  empty: { flex: 1 },
  fab: { position: 'absolute', right: 20 },
});
