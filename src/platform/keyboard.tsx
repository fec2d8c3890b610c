import { KeyboardController } from 'react-native-keyboard-controller';

export {
  KeyboardAvoidingView,
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewRef,
  KeyboardProvider,
  KeyboardStickyView,
  useKeyboardState,
} from 'react-native-keyboard-controller';

/** For a single look, which has nothing drawn anew when the keyboard comes or goes. */
export const keyboardHeight = (): number => KeyboardController.state().height;

/** A phone tells how high its keyboard is. */
export const KEYBOARD_IS_KNOWN = true;
