import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { CodeCamera, type CodeKind, useCameraPermission } from '../../platform/camera';
import { TypedCode } from '../../platform/typedCode';
import { vibrate } from '../../platform/vibration';
import {
  Button,
  DialogBody,
  fonts,
  IconButton,
  KeyboardAwareDialog,
  Spinner,
  useGlass,
} from '../../ui';
import { westernDigits } from '../../ui/text/typedNumbers';

const PRODUCT_CODES: CodeKind[] = ['upc_a', 'ean13', 'ean8'];

interface BarcodeScannerProps {
  close: () => void;
  handleScanResult: (code: string) => void;
}

/** Reads one product barcode with the camera. */
export function BarcodeScanner({ close, handleScanResult }: BarcodeScannerProps) {
  const [permission, askPermission] = useCameraPermission();
  const [facing, setFacing] = useState<'back' | 'front'>('back');
  const [torch, setTorch] = useState(false);
  const taken = useRef(false);

  const handleBarCodeScanned = (code: string) => {
    // The camera reports a code over and over while it is in view.
    if (taken.current) return;
    taken.current = true;
    close();
    handleScanResult(westernDigits(code));
    vibrate(100);
  };
  const toggleTorch = () => setTorch((on) => !on);
  const toggleCameraFacing = () => setFacing((side) => (side === 'back' ? 'front' : 'back'));

  if (permission === 'unknown') {
    return (
      <Panel title="Loading..." close={close}>
        <Spinner size="small" />
      </Panel>
    );
  }
  if (permission === 'refused') {
    return (
      <Panel title="Barcode Scanner Permission" close={close}>
        <Text style={styles.text}>We need your permission to show the Barcode Scanner</Text>
        <Button mode="contained" onPress={askPermission}>
          Grant Permission
        </Button>
        <TypedCode onCode={handleBarCodeScanned} />
      </Panel>
    );
  }
  return (
    <Panel title="Barcode Scanner" close={close}>
      <View style={styles.preview}>
        <CodeCamera
          kinds={PRODUCT_CODES}
          facing={facing}
          torch={torch}
          onCode={handleBarCodeScanned}
          style={styles.camera}
        />
      </View>
      <View style={styles.buttons}>
        <IconButton
          icon={torch ? 'flash-off' : 'flash'}
          accessibilityLabel={torch ? 'Turn the light off' : 'Turn the light on'}
          onPress={toggleTorch}
        />
        <IconButton
          icon="crop-rotate"
          accessibilityLabel="Switch the camera"
          onPress={toggleCameraFacing}
        />
      </View>
      <TypedCode onCode={handleBarCodeScanned} />
    </Panel>
  );
}

function Panel({
  title,
  close,
  children,
}: {
  title: string;
  close: () => void;
  children: ReactNode;
}) {
  const glass = useGlass();
  return (
    <KeyboardAwareDialog visible onDismiss={close}>
      <DialogBody contentContainerStyle={styles.content}>
        <View style={styles.head}>
          <Text accessibilityRole="header" style={[styles.title, { color: glass.titleColor }]}>
            {title}
          </Text>
          <IconButton
            icon="close-circle-outline"
            size={30}
            accessibilityLabel="Close"
            onPress={close}
            style={styles.close}
          />
        </View>
        {children}
      </DialogBody>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  content: { gap: 14 },
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 20 },
  close: { margin: 0 },
  text: { textAlign: 'center' },
  preview: { height: 230, borderRadius: 14, overflow: 'hidden' },
  camera: { flex: 1 },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 16 },
});
