import { useCallback, useEffect, useState } from 'react';
import { secondsLeft } from './codeRules';

/** Not by the phone's date, which the user may put right meanwhile. */
const endAfter = (seconds: number) => performance.now() + Math.max(0, seconds) * 1000;

/** Counts down until a new code may be asked for. */
export function useResendCountdown(firstWaitSeconds = 0) {
  const [end, setEnd] = useState(() => endAfter(firstWaitSeconds));
  const [left, setLeft] = useState(() => secondsLeft(end, performance.now()));

  useEffect(() => {
    setLeft(secondsLeft(end, performance.now()));
    const timer = setInterval(() => {
      const now = secondsLeft(end, performance.now());
      setLeft(now);
      if (now === 0) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [end]);

  const startWait = useCallback((seconds: number) => setEnd(endAfter(seconds)), []);
  return { left, startWait };
}
