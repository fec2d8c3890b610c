import { useCallback, useEffect, useState } from 'react';
import { secondsLeft } from './codeRules';

/** Not the phone's date, which the user may put right meanwhile. */
const nowMs = () => Math.round(performance.now());

const endAfter = (seconds: number) => nowMs() + Math.max(0, seconds) * 1000;

export function useResendCountdown(firstWaitSeconds = 0) {
  const [end, setEnd] = useState(() => endAfter(firstWaitSeconds));
  const [left, setLeft] = useState(() => secondsLeft(end, nowMs()));

  useEffect(() => {
    setLeft(secondsLeft(end, nowMs()));
    const timer = setInterval(() => {
      const now = secondsLeft(end, nowMs());
      setLeft(now);
      if (now === 0) clearInterval(timer);
    }, 1000);
    return () => clearInterval(timer);
  }, [end]);

  const startWait = useCallback((seconds: number) => setEnd(endAfter(seconds)), []);
  return { left, startWait };
}
