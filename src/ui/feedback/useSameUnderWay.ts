import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef, useSyncExternalStore } from 'react';
import { showStanding } from './messages';
import { EARLIER_UNANSWERED } from './sendingOutcomes';
import { isUnderWay, onUnderWayChange } from './underWay';

/**
 * Whether something that changes the same things is on its way. Says why the button is shut, while the user
 * is where it is and another screen's request holds it.
 */
export function useSameUnderWay(things: readonly string[], isOwn: () => boolean): boolean {
  const sameUnderWay = useSyncExternalStore(onUnderWayChange, () => isUnderWay(things));
  const navigation = useContext(NavigationContext);
  const own = useRef(isOwn);
  own.current = isOwn;

  useEffect(() => {
    if (!sameUnderWay || own.current()) return;
    let takeBack = () => {};
    const say = () => {
      takeBack();
      takeBack = showStanding(EARLIER_UNANSWERED);
    };
    if (navigation?.isFocused() ?? true) say();
    const stopListening = [
      navigation?.addListener('focus', say),
      navigation?.addListener('blur', () => takeBack()),
    ];
    return () => {
      takeBack();
      for (const stop of stopListening) stop?.();
    };
  }, [sameUnderWay, navigation]);
  return sameUnderWay;
}
