import { useWindowDimensions } from 'react-native';
import { useKeyboardState } from '../../platform/keyboard';

const LOW = 480;
const NARROW = 480;

/** Whether the keyboard of a low phone leaves hardly any room. A browser's window itself gets lower then. */
export function useIsCramped(): boolean {
  const { width, height } = useWindowDimensions();
  const keyboard = useKeyboardState((state) => state.height);
  return width < NARROW && height - keyboard < LOW;
}
