import { useEffect, useRef, useState } from 'react';
import { runSync } from '../../offline/sender';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { useAppNavigation, WaitingView } from '../../ui';
import { StoreCodeDialog } from '../accessCode/StoreCodeDialog';
import { type OpeningResult, openActiveStore } from '../opening/openStore';
import { endOpening } from '../opening/storeOpening';

/** Shown while the active store opens. Going back gives the opening up. */
export function StoreBootingScreen() {
  const navigation = useAppNavigation();
  const [result, setResult] = useState<OpeningResult | null>(null);
  const shown = useRef(true);

  const open = async (codePassed: boolean) => {
    if (!shown.current) return;
    setResult(null);
    const opened = await openActiveStore({ codePassed, isShown: () => shown.current });
    if (shown.current) setResult(opened);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: one opening for each showing of the screen.
  useEffect(() => {
    shown.current = true;
    void open(false);
    return () => {
      shown.current = false;
      endOpening();
    };
  }, []);

  return (
    <>
      <WaitingView
        waitingFor="Getting store information..."
        problem={
          result?.kind === 'failed'
            ? {
                title: 'Failed to load store information',
                text: result.savedCopyMissing
                  ? 'Open this store once while online to use it offline.'
                  : 'Please check your internet connection and try again.',
                onRetry: () => void open(false),
              }
            : null
        }
      />
      <StoreCodeDialog
        storeId={result?.kind === 'code' ? result.storeId : null}
        confirmLabel="Open store"
        dismissLabel="Cancel"
        onPassed={(storeId) => {
          storeCodeGate.resolved(storeId);
          void runSync(true);
          void open(true);
        }}
        onDismiss={() => {
          setResult(null);
          if (navigation.canGoBack()) navigation.goBack();
          else navigation.navigate('MainDashboard');
        }}
      />
    </>
  );
}
