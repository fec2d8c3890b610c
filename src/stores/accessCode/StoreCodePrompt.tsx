import { useEffect, useSyncExternalStore } from 'react';
import { runSync } from '../../offline/sender';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { readAgain } from '../../server/loader/keeper';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { APP_LOGGED_IN_STATE_STORE_DASHBOARD } from '../../state/appStates';
import { useAppSelector } from '../../state/store';
import { showMessage } from '../../ui';
import { loadsLackingCopies } from '../opening/loadsOfStore';
import { StoreCodeDialog } from './StoreCodeDialog';
import { storeCodePromptFor } from './storeCodeRules';

/** Stands once in the app: asks for the open store's code as soon as the service refuses without it. */
export function StoreCodePrompt() {
  const loader = useAppDataLoader();
  const { pending, dismissed } = useSyncExternalStore(
    storeCodeGate.subscribe,
    storeCodeGate.snapshot,
    storeCodeGate.snapshot,
  );
  const storeId = useAppSelector(({ app, offline, deriziZudire }) =>
    offline.isOffline
      ? null
      : storeCodePromptFor(
          pending,
          dismissed,
          app.appState === APP_LOGGED_IN_STATE_STORE_DASHBOARD,
          deriziZudire.activeStore?.storeId,
        ),
  );

  const userId = useAppSelector((state) => state.auth.user?.id);
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was known holds for one user only.
  useEffect(() => storeCodeGate.clear(), [userId]);

  return (
    <StoreCodeDialog
      storeId={storeId}
      confirmLabel="Continue"
      dismissLabel="Not now"
      onPassed={(passedId) => {
        storeCodeGate.resolved(passedId);
        void runSync(true);
        void loader.refreshStock(passedId);
        readAgain(
          passedId,
          loader.loadStoreNavigation,
          loader.loadSales,
          loader.loadCurrentShift,
          loader.loadCustomers,
          loader.loadMobileMoneyProviders,
          ...loadsLackingCopies,
        );
        showMessage('Thanks. You can carry on. If something did not load, try it again.', {
          action: null,
        });
      }}
      onDismiss={() => storeCodeGate.dismiss(storeId)}
    />
  );
}
