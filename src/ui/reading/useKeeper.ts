import { useCallback, useEffect, useRef, useState } from 'react';
import { askingFor, stopKeeping } from '../../server/loader/keeper';
import { answeredOrRefused } from '../../server/loader/runLoad';

/** Gives the way to ask the service: what got no answer is read again, while the screen lives. */
export function useKeeper(readAgain: () => unknown) {
  const latest = useRef(readAgain);
  latest.current = readAgain;
  const lives = useRef(false);
  const [reading] = useState(() => async () => latest.current());
  useEffect(() => {
    lives.current = true;
    return () => {
      lives.current = false;
      stopKeeping(reading);
    };
  }, [reading]);

  return useCallback(
    async <T>(ask: () => Promise<T>): Promise<T> => {
      // What was sent on a screen may look again when the user has left it.
      if (!lives.current) return ask();
      const question = askingFor(reading);
      try {
        const answer = await answeredOrRefused(question, ask());
        question.answered();
        return answer;
      } finally {
        question.end();
      }
    },
    [reading],
  );
}
