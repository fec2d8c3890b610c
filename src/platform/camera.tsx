import { type BarcodeType, Camera, CameraView } from 'expo-camera';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Linking, Platform, type StyleProp, type ViewStyle } from 'react-native';
import { onForeground } from './appState';

export type CodeKind = Extract<BarcodeType, 'qr' | 'ean13' | 'ean8' | 'upc_a'>;
const REFUSED = { granted: false, canAskAgain: true };
type CameraPermission = 'unknown' | 'granted' | 'refused';

/** Where a browser reads no codes itself, the camera library would fetch a reader from a foreign site. */
const readsCodes = Platform.OS !== 'web' || 'BarcodeDetector' in globalThis;

/** "refused" also stands for a user who was never asked. The second value asks. */
export function useCameraPermission(): [CameraPermission, () => Promise<void>] {
  const [permission, setPermission] = useState<CameraPermission>('unknown');

  const read = useCallback(async () => {
    const found = await Camera.getCameraPermissionsAsync().catch(() => REFUSED);
    setPermission(found.granted ? 'granted' : 'refused');
    return found;
  }, []);

  useEffect(() => void read(), [read]);

  // The user may have gone to the phone's settings meanwhile.
  useEffect(() => {
    if (permission === 'refused') return onForeground(read);
  }, [permission, read]);

  const ask = useCallback(async () => {
    const before = await read();
    const answer = await Camera.requestCameraPermissionsAsync().catch(() => REFUSED);
    setPermission(answer.granted ? 'granted' : 'refused');
    // Once refused for good, the phone no longer shows its question. (A browser has no such settings.)
    if (!before.canAskAgain && !answer.canAskAgain) await Linking.openSettings();
  }, [read]);
  return [permission, ask];
}

type Props = {
  kinds: CodeKind[];
  /** Called again and again while a code is in view. */
  onCode: (text: string) => void;
  facing?: 'back' | 'front';
  torch?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The camera's picture, read for codes. Needs the permission. */
export function CodeCamera({ kinds, onCode, facing = 'back', torch = false, style }: Props) {
  // The browser's reader keeps the first callback it was given.
  const latest = useRef(onCode);
  latest.current = onCode;
  const read = useCallback(({ data }: { data: string }) => latest.current(data), []);
  return (
    <CameraView
      facing={facing}
      enableTorch={torch}
      barcodeScannerSettings={{ barcodeTypes: kinds }}
      onBarcodeScanned={readsCodes ? read : undefined}
      style={style}
    />
  );
}
