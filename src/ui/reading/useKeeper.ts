import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { onForeground } from '../../platform/appState';
import { isFinal } from '../../server/envelope';
import {
  askingFor,
  isWorthReading,
  type ListLoad,
  readAgain,
  stopKeeping,
} from '../../server/loader/keeper';
import { answeredOrRefused } from '../../server/loader/runLoad';
import { useIsMounted } from './useIsMounted';
import { useOnReturn } from './useOnReturn';

interface Asking {
  /** Names what the screen asks for; null asks nothing. */
  question: string | null;
  /** Runs for each new question. */
  start: () => unknown;
  /** Runs when what got no answer is due again, or others may have changed what was read. */
  again: () => unknown;
  /** A loader of the app is asked, which reads again by itself. */
  byLoader?: boolean;
  /** Starts the question each time the user comes back to the screen, and asks nothing until then. */
  onFocus?: boolean;
}

/** Others have gone on working while the user was elsewhere, or the phone asleep. */
function readOld(reading: ListLoad): void {
  if (isWorthReading(reading)) readAgain(undefined, reading);
}

/**
 * Starts each question of a screen, and gives the way to ask the service: what got no answer is read again,
 * while the screen lives. So is what may be old when the user comes back to it, or wakes the phone on it.
 */
export function useKeeper(asking: Asking) {
  const now = useRef(asking);
  now.current = asking;
  const isMounted = useIsMounted();
  /** A lost answer marks the app offline, so that the same question soon comes anew: it isn't due by that. */
  const lost = useRef<string | null>(null);
  const latest = useRef(0);
  const isAway = useOnReturn(() => {
    if (!asking.onFocus) readOld(reading);
    else if (asking.question !== null) asking.start();
  });
  const isPutOff = useCallback(() => now.current.onFocus === true && isAway(), [isAway]);
  const [reading] = useState(() => async () => {
    const { question, again } = now.current;
    if (question === null || isPutOff()) lost.current = null;
    else await again();
  });
  const navigation = useContext(NavigationContext);
  useEffect(
    () =>
      onForeground(() => {
        if (navigation?.isFocused() ?? true) readOld(reading);
      }),
    [navigation, reading],
  );
  useEffect(() => () => stopKeeping(reading), [reading]);

  const { question } = asking;
  useEffect(() => {
    if (question !== null && question !== lost.current && !isPutOff()) now.current.start();
  }, [question, isPutOff]);

  return useCallback(
    async <T>(ask: () => Promise<T>): Promise<T> => {
      const { question: asked, byLoader = false } = now.current;
      lost.current = null;
      latest.current += 1;
      const number = latest.current;
      // What was sent on a screen may look again when the user has left it.
      const kept = isMounted() && !byLoader ? askingFor(reading) : null;
      try {
        const answer = await (kept ? answeredOrRefused(kept, ask()) : ask());
        kept?.answered(answer);
        return answer;
      } catch (error) {
        if (!isFinal(error) && number === latest.current) lost.current = asked;
        throw error;
      } finally {
        kept?.end();
      }
    },
    [reading, isMounted],
  );
}
