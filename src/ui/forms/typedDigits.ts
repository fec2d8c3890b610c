import type { TextInputProps } from 'react-native';
import { westernDigits } from '../text/typedNumbers';

interface Typing extends Pick<TextInputProps, 'keyboardType' | 'onChangeText'> {
  isCode?: boolean;
}

/** A field's `onChangeText`. Where digits are typed, it gets them as "0" to "9" from every keyboard. */
export const typedDigits = ({ isCode, keyboardType = 'default', onChangeText }: Typing) =>
  onChangeText && (isCode || /num|decimal|phone/.test(keyboardType))
    ? (typed: string) => onChangeText(westernDigits(typed))
    : onChangeText;
