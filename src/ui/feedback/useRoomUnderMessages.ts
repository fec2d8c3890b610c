import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { keepMessagesAbove } from './messages';

/** Keeps messages off what a screen has at its foot, while the user looks at that screen. `height` counts from the safe area. */
export function useRoomUnderMessages(height: number): void {
  const navigation = useContext(NavigationContext);
  useEffect(
    () => keepMessagesAbove(() => (navigation?.isFocused() === false ? 0 : height)),
    [navigation, height],
  );
}
