/*
 * Holds the form for a new center or for an existing one, checks it and sends it. While an
 * existing center is edited, a newer record of it can be filled into the form, and a save waits
 * for that before it builds the body. The answer goes to onSaved first, and then the dialog is
 * left. The center prop alone decides between adding and updating.
 */
import { Dialog } from 'react-native-paper';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { sameAsTexts } from '../../state/ids';
import type { StorageCenter } from '../../state/records';
import {
  Button,
  DialogBody,
  Field,
  judgeSent,
  KeyboardAwareDialog,
  Muted,
  TextField,
  useForm,
  useNewestRecord,
  useSending,
} from '../../ui';
import { isPrimaryCenter } from '../centerRecords';
import { centerRefusal } from '../centerTexts';
import { keptCentersOf, loadCenters } from '../picker/keptCenters';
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
  /** When the service was asked for it. */
  askedAt: number;
  onClose: () => void;
  /** Also when the dialog was closed before the answer came. */
  onSaved: (center: StorageCenter, isNew: boolean) => void;
  /** Reads the list anew, which shows what became of a save without an answer. */
  lookAgain: () => Promise<void>;
}

/** Mount it to open it. */
export function StorageCenterFormDialog({
  storeId,
  center,
  askedAt,
  onClose,
  onSaved,
  lookAgain,
}: StorageCenterFormDialogProps) {
  const form = useForm(() => centerFormValues(center), CENTER_FORM_CHECKS, { typingClears: true });
  // A new center has no id yet, so its trimmed name takes that place: " Depot " in store 4 gives
  // "center:4:Depot". The key of an existing center stays the same while its name is being typed.
  const thing = center ? center.storageCenterId : form.values.name.trim();
  const saving = useSending({ things: [`center:${storeId}:${thing}`], inPlace: true });

  const { isOutdated, notice, filled } = useNewestRecord({
    load: center ? loadCenters : undefined,
    storeId,
    find() {
      const kept = keptCentersOf(storeId);
      if (!kept || kept.at < askedAt) return center;
      // Ids are compared as texts, so a number and a text with the same digits are one center. A
      // center that is gone from the kept list gives undefined.
      return kept.centers.find(({ storageCenterId }) =>
        sameAsTexts(storageCenterId, center?.storageCenterId),
      );
    },
    fill: (newest) => form.fill(centerFormValues(newest)),
    isHeld: saving.heldByEarlier,
  });

  // The later keys win over those of form.field. A name may be typed up to 100 + 20 = 120
  // characters; from 101 on, the form's check refuses it with a message instead of the field
  // cutting it off unseen.
  const field = (name: keyof CenterFormValues) => ({
    ...form.field(name),
    disabled: saving.busy,
    maxLength: CENTER_LIMITS[name] + MARGIN,
  });

  const save = () => {
    // Nothing is sent while a field has a problem.
    if (!form.check()) return;
    const send = async () => {
      if (!center) return StorageCenterService.add(storeId, centerFormBody(form.latest()));
      // Has to come before the form is read, because it may change the fields. Reading
      // form.latest() afterwards picks up those changes, which form.values of the render that was
      // pressed would miss.
      await filled();
      const body = centerFormBody(form.latest());
      return StorageCenterService.update(storeId, center.storageCenterId, body);
    };
    void saving.run(send, {
      // An answer without a center in it does not count as saved, as onSaved needs the record.
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.storageCenter)),
      done: ({ data }) => {
        // The owner learns of the record before the dialog is left. Without a center in the props
        // it was an addition, hence the negation.
        if (data) onSaved(data.storageCenter, !center);
        return saving.leave(onClose);
      },
      refused: (answer) => centerRefusal(answer, 'Could not save the storage center.'),
      lost: { happened: 'The storage center has been saved', look: 'look at the list' },
      lookAgain,
      log: 'Failed to save the storage center',
    });
  };

  return (
    <KeyboardAwareDialog visible onDismiss={onClose} sending={saving}>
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
        {notice}
        {saving.problem ? <Field error={saving.problem.text} /> : null}
      </DialogBody>
      <Dialog.Actions>
        <Button onPress={onClose}>Cancel</Button>
        <Button onPress={save} busy={saving.busy} disabled={isOutdated}>
          {center ? 'Save' : 'Add storage center'}
        </Button>
      </Dialog.Actions>
    </KeyboardAwareDialog>
  );
}
