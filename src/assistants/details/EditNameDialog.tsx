import { useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { StoreService } from '../../server/services/StoreService';
import type { RecordId } from '../../state/ids';
import type { StoreAssistant } from '../../state/records';
import { updateAssistant } from '../../state/slices/storeAssistantsSlice';
import { ConfirmDialog, doneWhen, showMessage, TextField, tellFailure, useWrite } from '../../ui';
import { ASSISTANT_NAME_MAX_LENGTH, nameToSave, ownName, shownName } from '../names';

interface EditNameDialogProps {
  storeId: RecordId;
  assistant: StoreAssistant;
  onClose: () => void;
}

/** Gives an assistant another name for this store, or their own one back. */
export function EditNameDialog({ storeId, assistant, onClose }: EditNameDialogProps) {
  const { busy, run } = useWrite();
  const [name, setName] = useState(shownName(assistant));

  const save = () => {
    const change = nameToSave(assistant, name);
    if (!change.changed) {
      onClose();
      return;
    }
    const take = (changed: StoreAssistant | undefined) => {
      if (changed) dispatchForStore(storeId, updateAssistant(changed));
    };
    void run(
      () =>
        StoreService.updateStoreAssistantName(storeId, Number(assistant.personnelId), change.name),
      {
        judge: doneWhen(({ success, data }) => success === true && Boolean(data?.assistant)),
        done: ({ data }) => {
          take(data?.assistant);
          showMessage('Name saved');
          onClose();
        },
        late: ({ data }) => take(data?.assistant),
        ...tellFailure({
          refused: 'Could not save the name. Please try again.',
          log: 'Could not save the name',
        }),
      },
    );
  };

  return (
    <ConfirmDialog
      visible
      title="Edit name"
      confirmLabel="Save name"
      busy={busy}
      onConfirm={save}
      onCancel={onClose}
    >
      <TextField
        label="Name for this assistant"
        help={`Shown on their sales, shifts and receipts from now on. Older ones keep the name they were made with. Leave it empty to use their own name (${ownName(assistant)}).`}
        autoFocus
        autoCapitalize="words"
        maxLength={ASSISTANT_NAME_MAX_LENGTH}
        disabled={busy}
        value={name}
        onChangeText={setName}
        onSubmitEditing={save}
      />
    </ConfirmDialog>
  );
}
