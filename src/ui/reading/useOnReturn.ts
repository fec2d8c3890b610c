import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useRef } from 'react';

/**
 * Runs something each time the user comes back to the screen from another one; not when it opens. Gives a test
 * whether the user is at another one.
 */
export function useOnReturn(work: () => void): () => boolean {
  const navigation = useContext(NavigationContext);
  const latest = useRef(work);
  latest.current = work;
  const away = useRef(false);
  useEffect(() => {
    const stopFollowing = [
      navigation?.addListener('blur', () => {
        away.current = true;
      }),
      navigation?.addListener('focus', () => {
        const isBack = away.current;
        away.current = false;
        if (isBack) latest.current();
      }),
    ];
    return () => {
      for (const stop of stopFollowing) stop?.();
    };
  }, [navigation]);
  return useCallback(() => away.current, []);
}
