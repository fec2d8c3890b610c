import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { CodeCamera, useCameraPermission } from '../../../platform/camera';
import { TypedCode } from '../../../platform/typedCode';
import { EmptyState, fonts, Screen, useAppNavigation } from '../../../ui';
import { linkCodeFrom } from '../../deviceLinks/deviceRules';

export function ScanToLinkScreen() {
  const navigation = useAppNavigation();
  const [permission, askPermission] = useCameraPermission();
  const taken = useRef(false);

  /** One code for each visit: the camera reports a code for as long as it is in view. */
  const takeCode = (scanned: string) => {
    const code = linkCodeFrom(scanned);
    if (!code || taken.current) return;
    taken.current = true;
    navigation.navigate('ConfirmLinkDeviceScreen', { code });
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
