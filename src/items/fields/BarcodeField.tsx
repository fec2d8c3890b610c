import { type ComponentProps, useState } from 'react';
import { TextInput } from 'react-native-paper';
import { TextField, useShut } from '../../ui';
import { BarcodeScanner } from '../scanner/BarcodeScanner';

type BarcodeFieldProps = Omit<ComponentProps<typeof TextField>, 'label' | 'right'> & {
  onChangeText: (barcode: string) => void;
};

/** Takes a barcode that is typed or scanned. */
export function BarcodeField(props: BarcodeFieldProps) {
  const [scanning, setScanning] = useState(false);
  return (
    <>
      <TextField
        label="Barcode"
        isCode
        {...props}
        right={
          <TextInput.Icon
            icon="camera"
            accessibilityLabel="Scan the barcode"
            disabled={useShut()}
            onPress={() => setScanning(true)}
          />
        }
      />
      {scanning ? (
        <BarcodeScanner close={() => setScanning(false)} handleScanResult={props.onChangeText} />
      ) : null}
    </>
  );
}
