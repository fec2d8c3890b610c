import { createContext, type ReactNode, useContext, useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { FieldError, FieldLabel } from '../text/Texts';
import { RevealContext } from './FormScrollView';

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
  // A press on a form's button at its end would otherwise seem to do nothing.
  useEffect(() => {
    if (isWrong) reveal(view.current);
  }, [isWrong, reveal]);
  return (
    <View ref={view} style={[styles.field, style]}>
      {label ? <FieldLabel>{label}</FieldLabel> : null}
      <FieldIsWrong.Provider value={isWrong}>{children}</FieldIsWrong.Provider>
      {error ? <FieldError>{error}</FieldError> : null}
    </View>
  );
}

const styles = StyleSheet.create({ field: { marginBottom: 14 } });
