/*
 * Shows the chosen item's name over one button for each change that the given flags allow, plus a
 * Close button that stays whatever the flags say. It keeps no state and does not close itself: a
 * press just calls the matching callback, so the owner has to unmount it.
 */
import { StyleSheet } from 'react-native';
import { Dialog } from 'react-native-paper';
import { Button, DialogBody, KeyboardAwareDialog, SoftActionButton } from '../../ui';
import type { CenterActions } from './useCenterActions';

interface ItemActionsDialogProps {
  name: string;
  /**
   * Only add, remove and move are read here. With all three false the dialog still opens, holding
   * just the name and Close.
   */
  actions: CenterActions;
  onAdd: () => void;
  onRemove: () => void;
  onMove: () => void;
  onClose: () => void;
}

/** What to do with one item of a center. */
export function ItemActionsDialog(props: ItemActionsDialogProps) {
  const { name, actions, onAdd, onRemove, onMove, onClose } = props;
  return (
    <KeyboardAwareDialog visible onDismiss={onClose}>
      <Dialog.Title numberOfLines={2}>{name}</Dialog.Title>
      <DialogBody contentContainerStyle={styles.actions}>
        {actions.add ? (
          <SoftActionButton icon="arrow-up-bold" label="Add stock" onPress={onAdd} />
        ) : null}
        {actions.remove ? (
          <SoftActionButton
            icon="arrow-down-bold"
            label="Remove stock"
            variant="danger"
            onPress={onRemove}
          />
        ) : null}
        {actions.move ? (
          <SoftActionButton icon="transfer-right" label="Move stock" onPress={onMove} />
        ) : null}
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onClose}>Close</Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({ actions: { gap: 10 } });
