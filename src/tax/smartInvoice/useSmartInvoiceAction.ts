/*
 * Sends a store's smart invoice requests and brings the local state in line with the answer. The
 * caller names an action, whose table entry gives the status it leads to and the words for a lost
 * answer. Success sets that status and reloads; a refusal shows an alert and reloads too.
 */
import { systemAlert } from '../../platform/alert';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import type { RecordId } from '../../state/ids';
import { setZraStatusValueOnly } from '../../state/slices/zraSlice';
import { useSending } from '../../ui';

/**
 * The keys double as method names on ZraService. A null status means that the action leaves the
 * store's status alone, so retryPending only reloads.
 */
const ACTIONS = {
  enable: { status: 'approved', happened: 'Smart invoices have been turned on' },
  disable: { status: 'disabled', happened: 'Smart invoices have been turned off' },
  retryPending: { status: null, happened: 'The pending invoices have been sent' },
} as const;

const alert = (message: string) => void systemAlert({ title: 'ZRA', message });

/** Turns a store's smart invoices on and off, and sends again what hangs. */
export function useSmartInvoiceAction(storeId: RecordId) {
  const { loadZraStatus } = useAppDataLoader();
  const sending = useSending({ things: [`smart-invoice:${storeId}`] });
  // Waits for no other: what hangs may take minutes to send.
  const off = useSending({ things: [`smart-invoice-off:${storeId}`] });

  const reload = () =>
    loadZraStatus(storeId).catch((error: unknown) => {
      logFailure('ZRA action failed', error);
      alert('Action failed. Please try again.');
    });

  const act = (action: keyof typeof ACTIONS) => {
    const { status, happened } = ACTIONS[action];
    // Disabling runs under its own key, so it can go out while a retry is still sending; enable
    // and retryPending share the other.
    const { run } = action === 'disable' ? off : sending;
    void run(() => ZraService[action](storeId), {
      done: () => {
        // The screen changes at once; the reload brings the figures.
        if (status) dispatchForStore(storeId, setZraStatusValueOnly(status));
        return reload();
      },
      refused: ({ message }) => {
        alert(message || 'Action failed');
        void reload();
        return null;
      },
      lost: { happened, look: 'look at the status' },
      lookAgain: () => loadZraStatus(storeId),
      log: 'ZRA action failed',
    });
  };
  // busy covers both senders, so a retry button also waits for a disable, whereas turningOff
  // ignores a running retry.
  return { busy: sending.busy || off.busy, turningOff: off.busy, run: act };
}
