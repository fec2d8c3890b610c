import { useCallback, useEffect, useRef, useState } from 'react';
import { isFinal } from '../../server/envelope';
import { askingFor, stopKeeping } from '../../server/loader/keeper';
import { answeredOrRefused } from '../../server/loader/runLoad';
import { useIsMounted } from './useIsMounted';

interface Asking {
  /** Names what the screen asks for; null asks nothing. */
  question: string | null;
  /** Runs for each new question. */
  start: () => unknown;
  /** Runs when what got no answer is due again. */
  again: () => unknown;
  /** A loader of the app is asked, which reads again by itself. */
  byLoader?: boolean;
  /** The user is at another screen, and asks anew when they come back. */
  isAway?: () => boolean;
}

/**
 * Starts each question of a screen, and gives the way to ask the service: what got no answer is read again,
 * while the screen lives.
 */
export function useKeeper(asking: Asking) {
  const now = useRef(asking);
  now.current = asking;
  const isMounted = useIsMounted();
  /** A lost answer marks the app offline, so that the same question soon comes anew: it isn't due by that. */
  const lost = useRef<string | null>(null);
  const latest = useRef(0);
  const [reading] = useState(() => async () => {
    const { question, again, isAway } = now.current;
    if (question === null || isAway?.()) lost.current = null;
    else await again();
  });
  useEffect(() => () => stopKeeping(reading), [reading]);

  const { question } = asking;
  useEffect(() => {
    const { start, isAway } = now.current;
    if (question !== null && question !== lost.current && !isAway?.()) start();
  }, [question]);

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
        kept?.answered();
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
