import { useState } from 'react';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import type { RecordId } from '../../state/ids';
import type { TaxProfile } from '../../state/records';
import { setZraTaxProfile } from '../../state/slices/zraSlice';
import { useSending } from '../../ui';
import { say } from '../say';
import { NO_REGISTRATION, taxProfileChoice } from './taxProfileRules';

const tell = (text: string) => say(text, 5000);

/** The dialog that changes what a store is registered for. */
export function useTaxProfileForm(storeId: RecordId, profile: TaxProfile | null) {
  const { loadZraStatus, loadBusinessItems } = useAppDataLoader();
  const { busy, keepsUser, run } = useSending({ things: [`tax-profile:${storeId}`] });
  const [isOpen, setIsOpen] = useState(false);
  const [choice, setChoice] = useState(() => taxProfileChoice(profile));
  const [error, setError] = useState<string | null>(null);

  const save = () => {
    setError(choice.registration ? null : NO_REGISTRATION);
    if (!choice.registration) return;
    void run(() => ZraService.updateTaxProfile(storeId, choice), {
      done: async ({ message, data }) => {
        tell(message || 'Tax profile saved.');
        setIsOpen(false);
        dispatchForStore(storeId, setZraTaxProfile(data?.taxProfile ?? null));
        try {
          await loadZraStatus(storeId);
          await loadBusinessItems(storeId);
        } catch (reason) {
          logFailure('ZRA tax profile update failed', reason);
          tell('Could not save the tax profile. Please check your connection and try again.');
        }
      },
      refused: ({ message }) => message || 'Could not save the tax profile.',
      lost: { happened: 'The tax profile has been saved', look: 'look at it' },
      lookAgain: () => [loadZraStatus(storeId), loadBusinessItems(storeId)],
      log: 'ZRA tax profile update failed',
    });
  };

  return {
    isOpen,
    open: () => {
      setChoice(taxProfileChoice(profile));
      setError(null);
      setIsOpen(true);
    },
    close: () => setIsOpen(false),
    choice,
    setChoice,
    error,
    busy,
    keepsUser,
    save,
  };
}
