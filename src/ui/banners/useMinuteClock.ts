import { useEffect, useReducer } from 'react';

const MINUTE_MS = 60_000;

/** The present moment, for texts that must follow it by the minute. */
export function useMinuteClock(): number {
  const [, drawAgain] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const timer = setInterval(drawAgain, MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
  // Read anew on each drawing: the phone's clock may have been set since the last minute began.
  return Date.now();
}
