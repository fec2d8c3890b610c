import { useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { StoreService } from '../../server/services/StoreService';
import type { RecordId } from '../../state/ids';
import type { StoreAssistant } from '../../state/records';
import { updateAssistant } from '../../state/slices/storeAssistantsSlice';
import { ConfirmDialog, judgeSent, showMessage, TextField, useSending } from '../../ui';
import { ASSISTANT_NAME_MAX_LENGTH, nameToSave, ownName, shownName } from '../names';

interface EditNameDialogProps {
  storeId: RecordId;
  assistant: StoreAssistant;
  onClose: () => void;
}

/** Gives an assistant another name for this store, or their own one back. */
export function EditNameDialog({ storeId, assistant, onClose }: EditNameDialogProps) {
  const { loadStoreAssistants } = useAppDataLoader();
  const { busy, keepsUser, run, leave } = useSending({
    things: [`assistant-name:${storeId}:${assistant.personnelId}`],
  });
  const [name, setName] = useState(shownName(assistant));

  const save = () => {
    const change = nameToSave(assistant, name);
    if (!change.changed) {
      onClose();
      return;
    }
    void run(
      () =>
        StoreService.updateStoreAssistantName(storeId, Number(assistant.personnelId), change.name),
      {
        judge: (answer) => judgeSent(answer, Boolean(answer.data?.assistant)),
        done: ({ data }) => {
          if (data) dispatchForStore(storeId, updateAssistant(data.assistant));
          showMessage('Name saved');
          return leave(onClose);
        },
        refused: 'Could not save the name. Please try again.',
        lost: { happened: 'The name has been saved', look: 'look at the name' },
        lookAgain: () => loadStoreAssistants(storeId),
        log: 'Could not save the name',
      },
    );
  };

  return (
    <ConfirmDialog
      visible
      title="Edit name"
      confirmLabel="Save name"
      sending={{ busy, keepsUser }}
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
