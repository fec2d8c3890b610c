/*
 * Shows a question with one button for each choice it is given, and reports the pressed one
 * through `onChoose`. It holds no state: the caller decides which choices there are, when the
 * dialog is visible and whether the update is running.
 */
import { StyleSheet } from 'react-native';
import { Dialog } from 'react-native-paper';
import { DialogBody, type IconName, KeyboardAwareDialog, SoftActionButton } from '../../ui';
import type { PrinterUpdateChoice } from './printRules';

const PRINTER_UPDATE_MESSAGE = 'Update the Pembra printing app to print credit receipts.';

const CHOICES: Record<PrinterUpdateChoice, { label: string; icon: IconName }> = {
  update: { label: 'Update', icon: 'download-outline' },
  'print-anyway': { label: 'Print anyway', icon: 'printer-outline' },
  share: { label: 'Share instead', icon: 'share-variant-outline' },
};

export interface PrinterUpdateDialogProps {
  visible: boolean;
  /**
   * The order matters: the first choice becomes the primary button and the rest are ghosts. Each
   * value is also a React key, so it must not occur twice.
   */
  choices: PrinterUpdateChoice[];
  /** The update is being fetched. */
  busy: boolean;
  /**
   * A press doesn't close the dialog by itself; that happens when the caller turns `visible` off.
   */
  onChoose: (choice: PrinterUpdateChoice) => void;
  onDismiss: () => void;
}

/** Asks what to do about a printing app that is too old for the receipt. */
export function PrinterUpdateDialog({
  visible,
  choices,
  busy,
  onChoose,
  onDismiss,
}: PrinterUpdateDialogProps) {
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onDismiss}>
      <Dialog.Icon icon="printer-alert" size={36} />
      <Dialog.Title style={styles.title}>{PRINTER_UPDATE_MESSAGE}</Dialog.Title>
      <DialogBody contentContainerStyle={styles.choices}>
        {choices.map((choice, place) => (
          <SoftActionButton
            key={choice}
            {...CHOICES[choice]}
            variant={place === 0 ? 'primary' : 'ghost'}
            busy={busy && choice === 'update'}
            onPress={() => onChoose(choice)}
          />
        ))}
      </DialogBody>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  title: { textAlign: 'center', fontSize: 18, lineHeight: 24 },
  choices: { gap: 10 },
});
