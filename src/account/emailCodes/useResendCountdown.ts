import { useCallback, useEffect, useState } from 'react';
import { secondsLeft } from './codeRules';

const endAfter = (seconds: number) => Date.now() + Math.max(0, seconds) * 1000;

/** Counts down until a new code may be asked for. */
export function useResendCountdown(firstWaitSeconds = 0) {
  const [end, setEnd] = useState(() => endAfter(firstWaitSeconds));
  const [left, setLeft] = useState(() => secondsLeft(end, Date.now()));

  useEffect(() => {
    setLeft(secondsLeft(end, Date.now()));
    const timer = setInterval(() => {
      const now = secondsLeft(end, Date.now());
      setLeft(now);
      if (now === 0) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [end]);

  const startWait = useCallback((seconds: number) => setEnd(endAfter(seconds)), []);
  return { left, startWait };
}
