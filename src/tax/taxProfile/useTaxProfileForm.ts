import { useState } from 'react';
import { logFailure } from '../../platform/log';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { ZraService } from '../../server/services/ZraService';
import type { RecordId } from '../../state/ids';
import type { TaxProfile } from '../../state/records';
import { setZraTaxProfile } from '../../state/slices/zraSlice';
import { doneWhen, useWrite } from '../../ui';
import { say } from '../say';
import { NO_REGISTRATION, taxProfileChoice } from './taxProfileRules';

const tell = (text: string) => say(text, 5000);

/** The dialog that changes what a store is registered for. */
export function useTaxProfileForm(storeId: RecordId, profile: TaxProfile | null) {
  const { loadZraStatus, loadBusinessItems } = useAppDataLoader();
  const write = useWrite();
  const [isOpen, setIsOpen] = useState(false);
  const [choice, setChoice] = useState(() => taxProfileChoice(profile));
  const [error, setError] = useState<string | null>(null);

  const failed = (reason: unknown) => {
    logFailure('ZRA tax profile update failed', reason);
    tell('Could not save the tax profile. Please check your connection and try again.');
  };

  const save = () => {
    setError(choice.registration ? null : NO_REGISTRATION);
    if (!choice.registration) return;
    void write.run(() => ZraService.updateTaxProfile(storeId, choice), {
      judge: doneWhen(({ success }) => success === true),
      done: async ({ message, data }) => {
        tell(message || 'Tax profile saved.');
        setIsOpen(false);
        dispatchForStore(storeId, setZraTaxProfile(data?.taxProfile ?? null));
        try {
          await loadZraStatus(storeId);
          await loadBusinessItems(storeId);
        } catch (reason) {
          failed(reason);
        }
      },
      refused: ({ message }) => tell(message || 'Could not save the tax profile.'),
      unknown: failed,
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
    saving: write.busy,
    save,
  };
}
