import { useCallback, useEffect, useRef } from 'react';

/** Gives a test whether the screen still stands: an answer may come later. */
export function useIsMounted(): () => boolean {
  const mounted = useRef(false);
  useEffect(() => {
    mounted.current = true;
    return () => {
      mounted.current = false;
    };
  }, []);
  return useCallback(() => mounted.current, []);
}
