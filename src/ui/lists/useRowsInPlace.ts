import { useLayoutEffect, useMemo, useReducer, useRef, useState } from 'react';
import type { IdOf } from './searchMatchers';
import { PRESS_MS } from './useRowsUnderFinger';

/**
 * A list that is read again may have new records on top. They wait while the user is further down or presses a
 * row: what is read or pressed must not move away. Another `question` shows at once all that it finds.
 */
export function useRowsInPlace<T>(found: readonly T[], question: string, idOf?: IdOf<T>) {
  const [, drawAgain] = useReducer((times: number) => times + 1, 0);
  const top = useRef<{ question: string; id: unknown } | null>(null);
  const held = top.current?.question === question ? top.current : null;
  const above = held ? found.findIndex((row) => idOf?.(row) === held.id) : 0;
  const rows = useMemo(() => (above > 0 ? found.slice(above) : found), [found, above]);

  const hold = (isHeld: boolean) => {
    if (isHeld) top.current ??= { question, id: rows[0] && idOf?.(rows[0]) };
    else {
      top.current = null;
      if (above > 0) drawAgain();
    }
  };
  const latest = useRef(hold);
  useLayoutEffect(() => {
    latest.current = hold;
  });

  const isScrolled = useRef(false);
  const [follow] = useState(() => ({
    scroll(offset: number) {
      isScrolled.current = offset > 0;
      latest.current(isScrolled.current);
    },
    press() {
      latest.current(true);
      setTimeout(() => latest.current(isScrolled.current), PRESS_MS);
    },
  }));
  return { rows, isScrolled, follow };
}
