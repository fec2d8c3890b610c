import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FieldError, FieldLabel } from '../text/Texts';
import { refusals } from './refusals';
import { RevealContext } from './reveal';

type Props = {
  label?: string;
  error?: string | null | false;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** For controls that have no error of their own to draw: whether something is wrong with the field around them. */
export const FieldIsWrong = createContext(false);

/** A control of a form with its caption above and what is wrong with it below. */
export function Field({ label, error, children, style }: Props) {
  const view = useRef<View>(null);
  const reveal = useContext(RevealContext);
  const isWrong = Boolean(error);
  const isWrongNow = useRef(isWrong);
  useLayoutEffect(() => {
    isWrongNow.current = isWrong;
  });
  const [refused, setRefused] = useState(0);
  useEffect(() => refusals.listen(() => setRefused((times) => times + 1)), []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each press on the button at a form's end would otherwise seem to do nothing
  useEffect(() => {
    if (isWrong) reveal(() => (isWrongNow.current ? view.current : null));
  }, [isWrong, refused, reveal]);
  return (
    <View ref={view} style={[styles.field, style]}>
      {label ? <FieldLabel>{label}</FieldLabel> : null}
      <FieldIsWrong.Provider value={isWrong}>{children}</FieldIsWrong.Provider>
      {error ? <FieldError>{error}</FieldError> : null}
    </View>
  );
}

const styles = StyleSheet.create({ field: { marginBottom: 14 } });
