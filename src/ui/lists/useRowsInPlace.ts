import { useCallback, useMemo, useReducer, useRef } from 'react';
import type { IdOf } from './searchMatchers';

/**
 * A list that is read again may have new records on top. From `hold` on they wait for `letGo`: what is read or
 * pressed must not move away.
 */
export function useRowsInPlace<T>(found: readonly T[], idOf?: IdOf<T>) {
  const [, drawAgain] = useReducer((times: number) => times + 1, 0);
  const top = useRef<T>(undefined);
  const above = top.current && idOf ? found.map(idOf).indexOf(idOf(top.current)) : 0;
  const rows = useMemo(() => (above > 0 ? found.slice(above) : found), [found, above]);
  const hold = useCallback(() => {
    if (idOf) top.current ??= rows[0];
  }, [idOf, rows]);
  const letGo = useCallback(() => {
    if (!top.current) return;
    top.current = undefined;
    drawAgain();
  }, []);
  return { rows, hold, letGo };
}
