/*
 * Runs the update checks and shows their outcome. The watch puts each decision into the store, and
 * this component draws from there, as does the strip on the home screens.
 */
import { useEffect, useState } from 'react';
import { onForeground } from '../platform/appState';
import { setUpdateDecision, setUpdatePopupVisible } from '../state/slices/appUpdateSlice';
import { store, useAppSelector } from '../state/store';
import { checkForUpdate } from './checkForUpdate';
import { ForcedUpdatePage } from './ForcedUpdatePage';
import { getSnoozedUntil } from './snooze';
import { UpdateDialog } from './UpdateDialog';
import { createUpdateWatch } from './updateWatch';

/** Looks for newer builds while the app runs; offers them, or demands them. */
export function AppUpdateGate() {
  const { decision, popupVisible } = useAppSelector((state) => state.appUpdate);
  // The initialiser runs once per mount, so renders share one watch and what it remembers of
  // earlier checks.
  const [watch] = useState(() =>
    createUpdateWatch({
      check: checkForUpdate,
      getSnoozedUntil,
      onDecision: (next, showPopup) => {
        store.dispatch(setUpdateDecision(next));
        store.dispatch(setUpdatePopupVisible(showPopup));
      },
    }),
  );

  // Checks at once on mount; later returns to the foreground check only when due. The returned
  // function stops the listening.
  useEffect(() => {
    void watch.checkNow();
    return onForeground(watch.checkWhenDue);
  }, [watch]);

  if (decision.kind === 'none') return null;
  return decision.kind === 'forced' ? (
    <ForcedUpdatePage {...decision} />
  ) : (
    <UpdateDialog {...decision} visible={popupVisible} />
  );
}
