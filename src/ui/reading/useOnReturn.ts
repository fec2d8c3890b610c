import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';

/** Runs something each time the user comes back to the screen from another one; not when it opens. */
export function useOnReturn(work: () => void): void {
  const navigation = useContext(NavigationContext);
  const latest = useRef(work);
  latest.current = work;
  useEffect(() => {
    let away = false;
    const stopFollowing = [
      navigation?.addListener('blur', () => {
        away = true;
      }),
      navigation?.addListener('focus', () => {
        if (away) latest.current();
        away = false;
      }),
    ];
    return () => {
      for (const stop of stopFollowing) stop?.();
    };
  }, [navigation]);
}
