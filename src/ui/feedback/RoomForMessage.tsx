import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { View } from 'react-native';
import { coveredByMessage, onMessageChange } from './messages';

/**
 * Stands at the end of what scrolls, so that its last part can be scrolled out from under a message. It
 * stays once a message has asked for it: the press that takes the message away must not move its own button.
 */
export function RoomForMessage() {
  const navigation = useContext(NavigationContext);
  const [height, setHeight] = useState(0);
  useEffect(
    () =>
      onMessageChange(() => {
        if (navigation?.isFocused() !== false)
          setHeight((most) => Math.max(most, coveredByMessage()));
      }),
    [navigation],
  );
  return height > 0 ? <View style={{ height }} /> : null;
}
