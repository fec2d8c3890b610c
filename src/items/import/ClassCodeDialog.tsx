/*
 * Lets the user pick, change or clear the class code of one import row. It changes nothing itself:
 * a choice goes out through onPick, and the row comes back in as a prop.
 */
import { Dialog } from 'react-native-paper';
import { Button, DialogBody, KeyboardAwareDialog, Muted, useGlass } from '../../ui';
import { ClassificationCodeSelect } from '../fields/ClassificationCodeSelect';
import type { ItemImportRow } from './itemImportRow';

interface ClassCodeDialogProps {
  row: ItemImportRow;
  /**
   * An empty text clears the code, which is what the Clear button sends. A selection without a
   * code closes the dialog instead and leaves the row as it was.
   */
  onPick: (code: string) => void;
  onClose: () => void;
}

export function ClassCodeDialog({ row, onPick, onClose }: ClassCodeDialogProps) {
  const glass = useGlass();
  const name = row.businessItemName.trim() || 'This item';
  return (
    <KeyboardAwareDialog visible onDismiss={onClose}>
      <Dialog.Title>Class Code</Dialog.Title>
      <DialogBody contentContainerStyle={{ gap: 12 }}>
        <Muted numberOfLines={2}>{`${name} (file row ${row.row})`}</Muted>
        <ClassificationCodeSelect
          value={row.businessItemClassCode || null}
          onChange={(code) => (code ? onPick(code) : onClose())}
        />
      </DialogBody>
      <Dialog.Actions>
        {row.businessItemClassCode ? (
          <Button textColor={glass.dangerSoftFg} onPress={() => onPick('')}>
            Clear
          </Button>
        ) : null}
        <Button onPress={onClose}>Close</Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
