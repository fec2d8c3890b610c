/*
 * Runs the dialog for the tax profile, from filling the form to saving it. While the dialog is
 * open, the form follows the store's newest record. A save checks the form, waits for that record,
 * sends the values as they then stand, and on success stores the returned profile and reloads
 * status and items.
 */
import { useState } from 'react';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import type { RecordId } from '../../state/ids';
import type { TaxProfile } from '../../state/records';
import { setZraTaxProfile } from '../../state/slices/zraSlice';
import { useForm, useNewestRecord, useSending } from '../../ui';
import { say } from '../say';
import { TAX_PROFILE_CHECKS, taxProfileChoice } from './taxProfileRules';

const tell = (text: string) => say(text, 5000);

/** The dialog that changes what a store is registered for. */
export function useTaxProfileForm(storeId: RecordId, profile: TaxProfile | null) {
  const { loadZraStatus, loadBusinessItems } = useAppDataLoader();
  const sending = useSending({ things: [`tax-profile:${storeId}`] });
  const [isOpen, setIsOpen] = useState(false);
  const form = useForm(() => taxProfileChoice(profile), TAX_PROFILE_CHECKS);
  const close = () => setIsOpen(false);
  // Without a loader nothing is fetched for a closed dialog.
  const { isOutdated, notice, filled } = useNewestRecord({
    load: isOpen ? loadZraStatus : undefined,
    storeId,
    // Nothing is known any more once the store has been left, while a save may still wait.
    find: ({ zra }) => (zra.isKnown ? zra : undefined),
    fill: ({ taxProfile }) => form.fill(taxProfileChoice(taxProfile)),
    isHeld: sending.heldByEarlier,
  });

  const save = () => {
    if (!form.check()) return;
    // Holds what went out, for showsSent to compare the form with; it has a value even before send
    // sets it.
    let sent = form.latest();
    const send = async () => {
      await filled();
      // Read again after the wait, as the form can have changed since the press.
      sent = form.latest();
      return ZraService.updateTaxProfile(storeId, sent);
    };
    void sending.run(send, {
      done: async ({ message, data }) => {
        tell(message || 'Tax profile saved.');
        // Not awaited, so the new profile reaches the state without waiting for the dialog to
        // close.
        void sending.leave(close);
        dispatchForStore(storeId, setZraTaxProfile(data?.taxProfile ?? null));
        try {
          // One after the other: if the status can't be read, the items aren't loaded either.
          await loadZraStatus(storeId);
          await loadBusinessItems(storeId);
        } catch (reason) {
          logFailure('ZRA tax profile update failed', reason);
          tell('Could not save the tax profile. Please check your connection and try again.');
        }
      },
      showsSent: () => form.shows(sent),
      refused: ({ message }) => message || 'Could not save the tax profile.',
      lost: { happened: 'The tax profile has been saved', look: 'look at it' },
      lookAgain: () => [loadZraStatus(storeId), loadBusinessItems(storeId)],
      log: 'ZRA tax profile update failed',
    });
  };

  return {
    isOpen,
    open: () => {
      // What was chosen before it was closed is forgotten.
      form.saved(form.latest());
      form.fill(taxProfileChoice(profile));
      // Takes away the error that an earlier save without a registration left behind.
      form.mark({ registration: null });
      setIsOpen(true);
    },
    close,
    choice: form.values,
    change: form.change,
    error: form.errors.registration,
    notice,
    isOutdated,
    sending,
    save,
  };
}
