import { type ReactNode, useMemo, useRef, useState } from 'react';
import { savedCopies } from '../../offline/savedCopies';
import { systemAlert } from '../../platform/alert';
import { logFailure } from '../../platform/log';
import { currentShiftCopies } from '../../server/loader/currentShift';
import { navigationCopyName } from '../../server/loader/loads';
import { type OpenShiftEntry, ShiftService } from '../../server/services/ShiftService';
import { selectAccessControl } from '../../state/accessRights';
import type { RecordId } from '../../state/ids';
import type { Shift, StoreNavigation } from '../../state/records';
import { store } from '../../state/store';
import { CloseShiftDialog } from '../counting/CashCountDialog';
import { canCloseShift } from '../shiftRules';
import {
  CLOSE_SHIFT_PROMPT_TITLE,
  type CloseShiftPrompt,
  closeShiftPromptFor,
  heldShift,
  promptChoices,
  promptMessage,
  storeCurrencyOf,
} from './closeShiftPrompt';

interface PendingClose {
  shift: Shift;
  storeId: RecordId;
  currency: string;
  answer: (closed: boolean) => void;
}

const isOffline = () => store.getState().offline.isOffline;

/** What there is to ask, from the service's list or else from what the app knows itself. */
async function currentPrompt(): Promise<CloseShiftPrompt> {
  const openShifts = isOffline() ? null : await ShiftService.getMyOpenShifts();
  const { shifts, deriziZudire, auth } = store.getState();
  return closeShiftPromptFor({
    // A list that failed to come may have shown that there is no connection.
    online: openShifts !== null || !isOffline(),
    openShifts,
    current: heldShift(shifts.currentShift, deriziZudire.activeStore, auth.user?.id),
  });
}

/** By what the phone has kept of the shift's store, which need not be open. Else the service decides. */
async function mayClose({ storeId, shift }: OpenShiftEntry): Promise<boolean> {
  const navigation = await savedCopies
    .read<StoreNavigation>(navigationCopyName(storeId))
    .catch(() => undefined);
  if (!navigation) return true;
  const { canUserDo } = selectAccessControl.resultFunc(navigation);
  const mustOpenShift = (await currentShiftCopies.read(storeId))?.mustOpenShift ?? true;
  return canCloseShift(shift, shift.userId, {
    canClose: canUserDo('shift.close'),
    canManage: canUserDo('shift.manage'),
    mustOpenShift,
  });
}

const currencyOf = (storeId: RecordId): string => {
  const { activeStore, stores, storesImAssisting } = store.getState().deriziZudire;
  return storeCurrencyOf(storeId, [activeStore, ...stores, ...storesImAssisting]);
};

/** Asks about the cashier's open shifts before they sign out or leave the app. */
export function useCloseShiftPrompt(): {
  /** True when the user may leave: no shift is open, or the user has settled what becomes of it. */
  confirmShiftClosed: () => Promise<boolean>;
  /** Must be shown by the screen that asks. */
  closeShiftDialog: ReactNode;
  checking: boolean;
} {
  const [checking, setChecking] = useState(false);
  const [closing, setClosing] = useState<PendingClose | null>(null);
  const running = useRef<Promise<boolean> | null>(null);

  const confirmShiftClosed = useMemo(() => {
    const ask = async (): Promise<boolean> => {
      setChecking(true);
      const prompt = await currentPrompt().finally(() => setChecking(false));
      if (prompt.kind === 'none') return true;
      const offersClosing = prompt.kind === 'one' && (await mayClose(prompt));
      const choice = await systemAlert({
        title: CLOSE_SHIFT_PROMPT_TITLE,
        message: promptMessage(prompt),
        choices: promptChoices(prompt)
          .filter(({ choice: key }) => key !== 'close' || offersClosing)
          .map(({ choice: key, text: label }) => ({ key, label }))
          .reverse(),
        dismissible: true,
      });
      if (choice !== 'close' || prompt.kind !== 'one') return choice === 'keep';
      const { shift, storeId } = prompt;
      return new Promise((answer) =>
        setClosing({ shift, storeId, currency: currencyOf(storeId), answer }),
      );
    };

    return () => {
      running.current ??= ask()
        .catch((error: unknown) => {
          logFailure('Could not ask about the open shift', error);
          return true;
        })
        .finally(() => {
          running.current = null;
        });
      return running.current;
    };
  }, []);

  return {
    confirmShiftClosed,
    closeShiftDialog: closing ? (
      <CloseShiftDialog
        visible
        shift={closing.shift}
        storeId={closing.storeId}
        currency={closing.currency}
        onClosed={() => closing.answer(true)}
        onDismiss={() => {
          // Too late to matter after a close, which has answered already.
          closing.answer(false);
          setClosing(null);
        }}
      />
    ) : null,
    checking,
  };
}
