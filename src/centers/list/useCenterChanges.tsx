import { useState } from 'react';
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { StorageCenter } from '../../state/records';
import { ConfirmDialog, doneWhen, NOT_REACHED, showMessage, tellFailure, useWrite } from '../../ui';
import { centerRefusal } from '../centerTexts';
import { forgetStorageCenters } from '../picker/keptCenters';
import { StorageCenterFormDialog } from './StorageCenterFormDialog';

const CHANGES = {
  archive: { send: StorageCenterService.archive, done: 'archived' },
  restore: { send: StorageCenterService.restore, done: 'restored' },
};

/** Adding, editing, archiving and restoring centers, with their dialogs. */
export function useCenterChanges(storeId: number, reload: () => Promise<void>) {
  const write = useWrite();
  /** The center in the form; null is a new one, and undefined keeps the form closed. */
  const [edited, setEdited] = useState<StorageCenter | null>();
  const [archiving, setArchiving] = useState<StorageCenter | null>(null);

  const changed = (text: string) => {
    showMessage(text);
    forgetStorageCenters(storeId);
    void reload();
  };

  const run = async (action: keyof typeof CHANGES, center: StorageCenter) => {
    const { send, done } = CHANGES[action];
    const finish = () => changed(`${center.storageCenterName} ${done}.`);
    await write.run(() => send(storeId, center.storageCenterId), {
      judge: doneWhen(({ success }) => success === true),
      done: finish,
      late: finish,
      ...tellFailure({
        refused: `Could not ${action} the storage center.`,
        unknown: NOT_REACHED,
        log: 'Failed to change the storage center',
        reason: centerRefusal,
      }),
    });
    setArchiving(null);
  };

  return {
    add: () => setEdited(null),
    menu: {
      onEdit: setEdited,
      onArchive: setArchiving,
      onRestore: (center: StorageCenter) => void run('restore', center),
    },
    dialogs: (
      <>
        {edited === undefined || storeId <= 0 ? null : (
          <StorageCenterFormDialog
            storeId={storeId}
            center={edited}
            onClose={() => setEdited(undefined)}
            onSaved={({ storageCenterName }, isNew) => {
              // A late answer must not close the form of another center.
              setEdited((open) => (open === edited ? undefined : open));
              changed(`${storageCenterName} ${isNew ? 'added' : 'saved'}.`);
            }}
          />
        )}
        <ConfirmDialog
          visible={archiving !== null}
          title={`Archive ${archiving?.storageCenterName}?`}
          message="An archived storage center is hidden from the pickers. You can restore it later. It must hold no stock."
          confirmLabel="Archive"
          busy={write.busy}
          onConfirm={() => archiving && void run('archive', archiving)}
          onCancel={() => setArchiving(null)}
        />
      </>
    ),
  };
}
