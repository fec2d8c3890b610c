import type { StyleProp, TextStyle } from 'react-native';

/** Takes a code by keyboard where the camera may read none. A phone's camera reads them all. */
export function TypedCode(_props: {
  onCode: (text: string) => void;
  style?: StyleProp<TextStyle>;
}) {
  return null;
}
