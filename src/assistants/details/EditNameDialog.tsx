/*
 * Edits the name an assistant has in this store. The form starts with the shown name, nameToSave
 * decides whether the typed text is a change at all, and useAssistantChange sends it. Pressing the
 * confirm button and submitting from the keyboard both go through save.
 */
import { useEffect } from 'react';
import { StoreService } from '../../server/services/StoreService';
import type { StoreAssistant } from '../../state/records';
import { ConfirmDialog, showMessage, TextField, useForm } from '../../ui';
import { ASSISTANT_NAME_MAX_LENGTH, nameToSave, ownName, shownName } from '../names';
import { useAssistantChange } from './useAssistantChange';

interface EditNameDialogProps {
  assistant: StoreAssistant;
  onClose: () => void;
}

/** Gives an assistant another name for this store, or their own one back. */
export function EditNameDialog({ assistant, onClose }: EditNameDialogProps) {
  const renaming = useAssistantChange('name', assistant);
  const shown = shownName(assistant);
  // fill is taken out so that the effect below can depend on it alone; the rest of the form
  // changes as the user types.
  const { fill, ...form } = useForm({ name: shown });
  // The dialog may open while an earlier name is on its way.
  useEffect(() => fill({ name: shown }), [fill, shown]);

  const save = () => {
    // Kept from the moment of sending, because showsSent compares it later with what the form then
    // holds.
    const sent = form.values;
    const change = nameToSave(assistant, sent.name);
    // An unchanged name closes the dialog without a request. For a shown name "Till 1", typing "
    // Till 1 " is no change, while an empty field is one and sends null.
    if (!change.changed) {
      onClose();
      return;
    }
    renaming.change((...who) => StoreService.updateStoreAssistantName(...who, change.name), {
      done: () => {
        showMessage('Name saved');
        return renaming.leave(onClose);
      },
      showsSent: () => form.shows(sent),
      refused: 'Could not save the name. Please try again.',
      lost: { happened: 'The name has been saved', look: 'look at the name' },
      log: 'Could not save the name',
    });
  };

  return (
    <ConfirmDialog
      visible
      title="Edit name"
      confirmLabel="Save name"
      sending={renaming}
      onConfirm={save}
      onCancel={onClose}
    >
      <TextField
        label="Name for this assistant"
        help={`Shown on their sales, shifts and receipts from now on. Older ones keep the name they were made with. Leave it empty to use their own name (${ownName(assistant)}).`}
        autoFocus
        autoCapitalize="words"
        maxLength={ASSISTANT_NAME_MAX_LENGTH}
        {...form.field('name')}
        onSubmitEditing={save}
      />
    </ConfirmDialog>
  );
}
