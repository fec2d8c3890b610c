import { useState } from 'react';
import { Button, Dialog } from 'react-native-paper';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { StorageCenter } from '../../state/records';
import {
  DialogBody,
  doneWhen,
  FieldError,
  KeyboardAwareDialog,
  Muted,
  NOT_REACHED,
  TextField,
  tellFailure,
  useForm,
  useWrite,
} from '../../ui';
import { isPrimaryCenter } from '../centerRecords';
import { centerRefusal } from '../centerTexts';
import {
  CENTER_FORM_CHECKS,
  CENTER_LIMITS,
  type CenterFormValues,
  centerFormBody,
  centerFormValues,
} from './centerForm';

/** One can type a little past a limit, and is told so when saving. */
const MARGIN = 20;

interface StorageCenterFormDialogProps {
  storeId: number;
  /** The center to edit; null for a new one. */
  center: StorageCenter | null;
  onClose: () => void;
  onSaved: (center: StorageCenter, isNew: boolean) => void;
}

/** Mount it to open it. It stays open until whoever opened it takes it away. */
export function StorageCenterFormDialog({
  storeId,
  center,
  onClose,
  onSaved,
}: StorageCenterFormDialogProps) {
  const form = useForm(() => centerFormValues(center), CENTER_FORM_CHECKS);
  const [error, setError] = useState<string | null>(null);
  const write = useWrite();

  const field = (name: keyof CenterFormValues) => ({
    ...form.field(name),
    maxLength: CENTER_LIMITS[name] + MARGIN,
    onChangeText: (text: string) => {
      form.change({ [name]: text });
      form.mark({ [name]: null });
    },
  });

  const save = () => {
    if (write.busy || !form.check()) return;
    setError(null);
    const body = centerFormBody(form.values);
    const hand = ({ data }: { data?: { storageCenter: StorageCenter } | null }) => {
      if (data) onSaved(data.storageCenter, !center);
    };
    void write.run(
      () =>
        center
          ? StorageCenterService.update(storeId, center.storageCenterId, body)
          : StorageCenterService.add(storeId, body),
      {
        judge: doneWhen(({ success, data }) => success === true && Boolean(data?.storageCenter)),
        done: hand,
        late: hand,
        ...tellFailure({
          refused: 'Could not save the storage center.',
          unknown: NOT_REACHED,
          log: 'Failed to save the storage center',
          reason: centerRefusal,
          tell: setError,
        }),
      },
    );
  };

  return (
    <KeyboardAwareDialog visible onDismiss={onClose} dismissable={!write.busy}>
      <Dialog.Title>{center ? 'Edit storage center' : 'New storage center'}</Dialog.Title>
      <DialogBody>
        {isPrimaryCenter(center) ? (
          <Muted style={{ marginBottom: 12 }}>
            Primary is what you sell from. It can be renamed, never archived.
          </Muted>
        ) : null}
        <TextField label="Name" placeholder="e.g. Makeni warehouse" {...field('name')} />
        <TextField
          label="Location (optional)"
          placeholder="e.g. Makeni, Lusaka"
          {...field('location')}
        />
        <TextField label="Notes (optional)" multiline numberOfLines={3} {...field('notes')} />
        {error ? <FieldError>{error}</FieldError> : null}
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onClose} disabled={write.busy}>
          Cancel
        </Button>
        <Button onPress={save} disabled={write.busy} loading={write.busy}>
          {center ? 'Save' : 'Add storage center'}
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
