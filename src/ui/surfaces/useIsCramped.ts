import { useWindowDimensions } from 'react-native';
import { KEYBOARD_IS_KNOWN, useKeyboardState } from '../../platform/keyboard';

const LOW = 480;
const NARROW = 480;
/** More than the bars that a browser shows and hides by itself. */
const LEAST_KEYBOARD = 120;

/** The window's height by its width, without a keyboard. */
const fullHeights = new Map<number, number>();

/** Whether the keyboard of a low phone leaves hardly any room. */
export function useIsCramped(): boolean {
  const { width, height } = useWindowDimensions();
  const keyboard = useKeyboardState((state) => state.height);
  const fullHeight = Math.max(height, fullHeights.get(width) ?? 0);
  fullHeights.set(width, fullHeight);
  const room = height - keyboard;
  // A phone's window may also be low because it shares the screen with another app.
  const isKeyboardUp = KEYBOARD_IS_KNOWN ? keyboard > 0 : fullHeight - room >= LEAST_KEYBOARD;
  return width < NARROW && room < LOW && isKeyboardUp;
}
