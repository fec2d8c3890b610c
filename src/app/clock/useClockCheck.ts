import { useEffect, useRef, useState } from 'react';
import { onForeground } from '../../platform/appState';
import { logs } from '../../platform/log';
import { runOneAtATime } from '../../server/runOneAtATime';
import { store } from '../../state/store';
import { useNetworkStatus } from '../../ui';
import { ClockService } from './ClockService';
import { type ClockOffset, clockOffsetAfterCheck, shouldCheckClock } from './clockOffset';

const CLOCK_CHECK_EVERY_MS = 300_000;

const oneClockCheckAtATime = (task: () => Promise<void>): (() => Promise<void>) =>
  runOneAtATime(task, logs('Could not check the clock'));

/** Compares the clocks while a store is open online; gives the last known offset. */
export function useClockCheck(storeOpen: boolean): ClockOffset {
  const { isOffline } = useNetworkStatus();
  const [offset, setOffset] = useState<ClockOffset>(null);

  const storeIsOpen = useRef(storeOpen);
  storeIsOpen.current = storeOpen;
  const [check] = useState(() =>
    oneClockCheckAtATime(async () => {
      if (!shouldCheckClock(storeIsOpen.current, store.getState().offline.isOffline)) return;
      const reading = await ClockService.getClockOffset();
      setOffset((previous) => clockOffsetAfterCheck(previous, reading));
    }),
  );

  // The user may have put the clock right meanwhile: by the old difference they would make it wrong again.
  useEffect(() => onForeground(() => setOffset(null)), []);

  useEffect(() => {
    if (!shouldCheckClock(storeOpen, isOffline)) return;
    void check();
    const timer = setInterval(check, CLOCK_CHECK_EVERY_MS);
    const stopListening = onForeground(check);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [storeOpen, isOffline, check]);

  return offset;
}
