import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { CodeCamera, useCameraPermission } from '../../../platform/camera';
import { TypedCode } from '../../../platform/typedCode';
import { EmptyState, fonts, Screen, useAppNavigation, useOnReturn } from '../../../ui';
import { linkCodeFrom } from '../../deviceLinks/deviceRules';

const OUT_OF_VIEW_MS = 1500;

export function ScanToLinkScreen() {
  const navigation = useAppNavigation();
  const [permission, askPermission] = useCameraPermission();
  const taken = useRef({ code: '', seenMs: 0 });
  const isAway = useOnReturn(() => {
    taken.current.seenMs = Date.now();
  });

  /** The camera reports a code for as long as it is in view. It counts again once it was out of it. */
  const takeCode = (scanned: string) => {
    const code = linkCodeFrom(scanned);
    if (!code || isAway()) return;
    const { code: last, seenMs } = taken.current;
    const isNew = code !== last || Date.now() - seenMs > OUT_OF_VIEW_MS;
    taken.current = { code, seenMs: Date.now() };
    if (isNew) navigation.navigate('ConfirmLinkDeviceScreen', { code });
  };

  return (
    <Screen>
      {permission === 'granted' ? (
        <View style={styles.fill}>
          <CodeCamera kinds={['qr']} onCode={takeCode} style={styles.fill} />
          <Text style={styles.hint}>Point at the QR shown on your computer</Text>
        </View>
      ) : permission === 'unknown' ? (
        <EmptyState text="Preparing camera…" style={styles.fill} />
      ) : (
        <EmptyState
          text="Camera access is needed to scan the linking code."
          button={{ label: 'Grant permission', onPress: askPermission }}
          style={styles.fill}
        />
      )}
      <TypedCode onCode={takeCode} style={styles.typed} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  typed: { width: '92%', maxWidth: 480, alignSelf: 'center', marginVertical: 16 },
  hint: {
    position: 'absolute',
    bottom: 32,
    alignSelf: 'center',
    overflow: 'hidden',
    borderRadius: 14,
    backgroundColor: 'rgba(0,0,0,0.6)',
    color: '#FFFFFF',
    fontFamily: fonts.semiBold,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
});
