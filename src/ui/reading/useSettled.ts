import { useEffect, useState } from 'react';

const TYPING_PAUSE_MS = 350;

/** The value once it has stayed the same for a moment: what is typed in a search, without every letter. */
export function useSettled<T>(value: T, pauseMs = TYPING_PAUSE_MS): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), pauseMs);
    return () => clearTimeout(timer);
  }, [value, pauseMs]);
  return settled;
}
