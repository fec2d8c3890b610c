import { useEffect, useState } from 'react';

/** Hurried thumbs tap twice. The second tap comes within this time, a tap that is meant comes later. */
const DOUBLE_TAP_MS = 300;

const DEAF = { pointerEvents: 'none' } as const;

/**
 * The style of what opens under the finger: deaf until a double tap on the button that opened it is
 * over. Otherwise the second tap would press whatever happens to lie there.
 */
export function useDoubleTapGuard(open = true): typeof DEAF | null {
  const [listens, setListens] = useState(false);
  useEffect(() => {
    if (!open) return;
    const timer = setTimeout(() => setListens(true), DOUBLE_TAP_MS);
    return () => {
      clearTimeout(timer);
      setListens(false);
    };
  }, [open]);
  return listens ? null : DEAF;
}

/** For a button that another one takes the place of once pressed, as in a list that closes its gaps. */
export function ignoringDoubleTaps<Args extends unknown[]>(press: (...args: Args) => void) {
  let pressedAt = Number.NEGATIVE_INFINITY;
  return (...args: Args): void => {
    const now = performance.now();
    if (now - pressedAt < DOUBLE_TAP_MS) return;
    pressedAt = now;
    press(...args);
  };
}
