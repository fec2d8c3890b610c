import { NavigationContext } from '@react-navigation/native';
import { type ComponentProps, useCallback, useContext, useRef } from 'react';
import { useWindowDimensions, type View } from 'react-native';
import {
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewRef,
  keyboardHeight,
} from '../../platform/keyboard';
import { RoomForMessage } from '../feedback/RoomForMessage';
import { contentOf, RevealContext, useRevealFirst } from './reveal';

/** Room above a field that has been scrolled to, for the header and its caption. */
const ABOVE = 100;

/** Keeps the focused field clear of the keyboard, and lets a tap reach a button while it shows. */
export function FormScrollView({
  children,
  ...props
}: ComponentProps<typeof KeyboardAwareScrollView>) {
  const scroll = useRef<KeyboardAwareScrollViewRef>(null);
  const { height } = useWindowDimensions();
  const navigation = useContext(NavigationContext);
  const show = useCallback(
    (part: View) => {
      if (navigation?.isFocused() === false) return;
      part.measureInWindow((_x, top, _width, partHeight) => {
        const content = contentOf(scroll.current);
        if (!content || (top >= ABOVE / 2 && top + partHeight <= height - keyboardHeight())) return;
        part.measureLayout(content, (_left, y) =>
          scroll.current?.scrollTo({ y: Math.max(0, y - ABOVE), animated: true }),
        );
      });
    },
    [height, navigation],
  );
  const reveal = useRevealFirst(show);
  return (
    <RevealContext.Provider value={reveal}>
      <KeyboardAwareScrollView
        ref={scroll}
        bottomOffset={24}
        keyboardShouldPersistTaps="handled"
        {...props}
      >
        {children}
        <RoomForMessage />
      </KeyboardAwareScrollView>
    </RevealContext.Provider>
  );
}
