import { useWindowDimensions } from 'react-native';
import { useKeyboardState } from '../../platform/keyboard';

const LOW = 480;
const NARROW = 480;
/** More than the bars that a browser shows and hides by itself. */
const LEAST_KEYBOARD = 120;

/** The window's height by its width, without a keyboard: a browser tells of one by nothing but a lower window. */
const fullHeights = new Map<number, number>();

/** Whether the keyboard of a low phone leaves hardly any room. */
export function useIsCramped(): boolean {
  const { width, height } = useWindowDimensions();
  const keyboard = useKeyboardState((state) => state.height);
  const fullHeight = Math.max(height, fullHeights.get(width) ?? 0);
  fullHeights.set(width, fullHeight);
  const room = height - keyboard;
  return width < NARROW && room < LOW && fullHeight - room >= LEAST_KEYBOARD;
}
