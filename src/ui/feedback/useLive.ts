import { useCallback, useRef, useState } from 'react';

/** State that a handler can also read at once, before the next drawing: a second press comes sooner. */
export function useLive<T>(initial: T) {
  const [shown, show] = useState(initial);
  const now = useRef(initial);
  const set = useCallback((value: T) => {
    now.current = value;
    show(value);
  }, []);
  return [shown, set, now] as const;
}
