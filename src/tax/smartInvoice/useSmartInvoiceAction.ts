import { systemAlert } from '../../platform/alert';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import type { RecordId } from '../../state/ids';
import { setZraStatusValueOnly } from '../../state/slices/zraSlice';
import { doneWhen, useWrite } from '../../ui';

/** The status that an accepted action leads to. */
const STATUS_AFTER = { enable: 'approved', disable: 'disabled', retryPending: null } as const;

const alert = (message: string) => void systemAlert({ title: 'ZRA', message });

/** Turns a store's smart invoices on and off, and sends again what hangs. */
export function useSmartInvoiceAction(storeId: RecordId) {
  const { loadZraStatus } = useAppDataLoader();
  const write = useWrite();

  const failed = (error: unknown) => {
    logFailure('ZRA action failed', error);
    alert('Action failed. Please try again.');
  };
  const reload = () => loadZraStatus(storeId).catch(failed);

  const run = (action: keyof typeof STATUS_AFTER) => {
    const status = STATUS_AFTER[action];
    void write.run(() => ZraService[action](storeId), {
      judge: doneWhen(({ success }) => success === true),
      done: () => {
        // The screen changes at once; the reload brings the figures.
        if (status) dispatchForStore(storeId, setZraStatusValueOnly(status));
        return reload();
      },
      refused: ({ message }) => {
        alert(message || 'Action failed');
        return reload();
      },
      unknown: failed,
    });
  };
  return { busy: write.busy, run };
}
