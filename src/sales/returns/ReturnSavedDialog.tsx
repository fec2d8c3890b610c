/*
 * Shows the given text until OK is pressed. `text` is also the switch: null means closed, so the
 * caller closes the dialog by clearing it in `onClose`.
 */
import { Dialog } from 'react-native-paper';
import { Button, DialogBody, KeyboardAwareDialog, Strong, useDoubleTapGuard } from '../../ui';

/** Tells what to give back. It is read before anything else happens. */
export function ReturnSavedDialog({ text, onClose }: { text: string | null; onClose: () => void }) {
  // Gets the same condition as `visible`, so the guard follows each opening.
  const tapGuard = useDoubleTapGuard(text !== null);
  return (
    <KeyboardAwareDialog visible={text !== null} dismissable={false}>
      <Dialog.Icon icon="cash-refund" size={36} />
      <Dialog.Title style={{ textAlign: 'center' }}>Return saved</Dialog.Title>
      <DialogBody>
        <Strong style={{ fontSize: 18, lineHeight: 26, textAlign: 'center' }}>{text}</Strong>
      </DialogBody>
      <Dialog.Actions style={tapGuard}>
        <Button mode="contained" contentStyle={{ paddingHorizontal: 16 }} onPress={onClose}>
          OK
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
