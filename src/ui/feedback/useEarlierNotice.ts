import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useRef } from 'react';
import { showStanding } from './messages';
import { EARLIER_UNANSWERED } from './sendingOutcomes';

/** Says why a button is shut, while the user is where it is and another screen's request holds it. */
export function useEarlierNotice(sameUnderWay: boolean, isOwn: () => boolean): void {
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
}
