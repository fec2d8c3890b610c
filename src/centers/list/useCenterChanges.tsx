/*
 * Runs the changes to a store's centers and returns what starts them along with the dialogs, which
 * the caller has to render. Archiving asks first, restoring is sent at once, and adding and
 * editing happen in a form that does its own sending. Each success shows a message, drops the kept
 * centers of the store and reads the list anew.
 */
import { useState } from 'react';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import { sameAsTexts } from '../../state/ids';
import type { StorageCenter } from '../../state/records';
import { ConfirmDialog, showMessage, useSending } from '../../ui';
import { centerRefusal } from '../centerTexts';
import { forgetStorageCenters } from '../picker/keptCenters';
import { StorageCenterFormDialog } from './StorageCenterFormDialog';

/**
 * The functions are called without the service in front, so they must not rely on "this". The word
 * in done serves both the message of success and the one for a lost answer.
 */
const CHANGES = {
  archive: { send: StorageCenterService.archive, done: 'archived' },
  restore: { send: StorageCenterService.restore, done: 'restored' },
};

const STILL_CHANGING =
  'Another storage center is still being changed. Please wait, then try again.';

/** Adding, editing, archiving and restoring centers, with their dialogs. */
export function useCenterChanges(
  storeId: number,
  centers: readonly StorageCenter[] | null,
  reload: () => Promise<void>,
) {
  const saving = useSending();
  /** The center in the form; null is a new one, and undefined keeps the form closed. */
  const [edited, setEdited] = useState<StorageCenter | null>();
  // Finds the edited center in the current list, so the form gets the newer record after a reload.
  // If the list lacks it, the form keeps the one it was opened with.
  const isEdited = ({ storageCenterId }: StorageCenter) =>
    sameAsTexts(storageCenterId, edited?.storageCenterId);
  // The center that the question is about; null keeps the question closed.
  const [archiving, setArchiving] = useState<StorageCenter | null>(null);

  // The kept centers go first, so that what was kept before the change is not used after it.
  const readAgain = () => {
    forgetStorageCenters(storeId);
    return reload();
  };
  const changed = (text: string) => {
    showMessage(text);
    void readAgain();
  };

  const run = async (action: keyof typeof CHANGES, center: StorageCenter) => {
    const { send, done } = CHANGES[action];
    const name = center.storageCenterName;
    // Closes the question only if it is still about this center. If another one was asked about in
    // the meantime, that question stays open.
    const closeQuestion = () => setArchiving((open) => (open === center ? null : open));
    await saving.run(() => send(storeId, center.storageCenterId), {
      done: () => changed(`${name} ${done}.`),
      refused: (answer) => centerRefusal(answer, `Could not ${action} the storage center.`),
      lost: { happened: `${name} has been ${done}`, look: 'look at the list' },
      unclear: closeQuestion,
      lookAgain: readAgain,
      log: 'Failed to change the storage center',
    });
    // Runs after the sending has ended, however it ended. Where the question was closed already,
    // or for a restore that had none, this changes nothing.
    closeQuestion();
  };

  // Archiving and restoring share one sending, so neither starts while it is busy; the user is
  // told to wait instead. Editing is not held back, as the form has its own.
  const onceFree = (change: (center: StorageCenter) => unknown) => (center: StorageCenter) =>
    void (saving.busy ? showMessage(STILL_CHANGING) : change(center));

  return {
    add: () => setEdited(null),
    menu: {
      onEdit: setEdited,
      onArchive: onceFree(setArchiving),
      onRestore: onceFree((center) => run('restore', center)),
    },
    dialogs: (
      <>
        {edited === undefined || storeId <= 0 ? null : (
          <StorageCenterFormDialog
            storeId={storeId}
            center={centers?.find(isEdited) ?? edited}
            onClose={() => setEdited(undefined)}
            onSaved={(saved, isNew) => {
              // Its form may have been opened anew while no answer came.
              setEdited((open) =>
                open && sameAsTexts(open.storageCenterId, saved.storageCenterId) ? saved : open,
              );
              // Comes for a late answer as well, so the list is read anew even if the form is
              // closed or shows another center by then.
              changed(`${saved.storageCenterName} ${isNew ? 'added' : 'saved'}.`);
            }}
            lookAgain={readAgain}
          />
        )}
        <ConfirmDialog
          visible={archiving !== null}
          title={`Archive ${archiving?.storageCenterName}?`}
          message="An archived storage center is hidden from the pickers. You can restore it later. It must hold no stock."
          confirmLabel="Archive"
          sending={saving}
          onConfirm={() => archiving && void run('archive', archiving)}
          onCancel={() => setArchiving(null)}
        />
      </>
    ),
  };
}
