import { NavigationContext } from '@react-navigation/native';
import { type ComponentProps, createContext, useContext, useMemo, useRef } from 'react';
import { useWindowDimensions, type View } from 'react-native';
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewRef } from '../../platform/keyboard';
import { RoomForMessage } from '../feedback/RoomForMessage';

/** Room above a field that has been scrolled to, for the header and its caption. */
const ABOVE = 100;

/** The scroll view has this, but its types don't tell. */
type WithContent = { getInnerViewRef?: () => View | null };

/** Scrolls the form to a part of it that lies outside the window. */
export const RevealContext = createContext<(part: View | null) => void>(() => {});

/** Keeps the focused field clear of the keyboard, and lets a tap reach a button while it shows. */
export function FormScrollView({
  children,
  ...props
}: ComponentProps<typeof KeyboardAwareScrollView>) {
  const scroll = useRef<KeyboardAwareScrollViewRef>(null);
  const { height } = useWindowDimensions();
  const navigation = useContext(NavigationContext);
  const revealing = useRef(false);
  const reveal = useMemo(
    () => (part: View | null) => {
      // A failed check marks several fields at once, in their order; the first is where to begin.
      if (revealing.current || navigation?.isFocused() === false) return;
      revealing.current = true;
      setTimeout(() => {
        revealing.current = false;
      });
      part?.measureInWindow((_x, top, _width, partHeight) => {
        const content = (scroll.current as WithContent | null)?.getInnerViewRef?.();
        if (!content || (top >= ABOVE / 2 && top + partHeight <= height)) return;
        part.measureLayout(content, (_left, y) =>
          scroll.current?.scrollTo({ y: Math.max(0, y - ABOVE), animated: true }),
        );
      });
    },
    [height, navigation],
  );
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
