import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { HelperText, TextInput, useTheme } from 'react-native-paper';
import { fonts } from '../theme';
import { Field } from './Field';

type Props = Omit<ComponentProps<typeof TextInput>, 'error' | 'label' | 'mode' | 'style'> & {
  label: string;
  /** In small capitals above the field, in place of its frame. */
  labelAbove?: boolean;
  /** The text under the field; while there is one the field is drawn in the error colour. */
  error?: string | null | false;
  /** Shown under the field while nothing is wrong with it. */
  help?: string;
  left?: ReactNode;
  right?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** An outlined text field. Everything the kit's text input takes passes through. */
export function TextField({
  label,
  labelAbove = false,
  error,
  help,
  style,
  outlineStyle,
  ...input
}: Props) {
  const { colors } = useTheme();
  return (
    <Field label={labelAbove ? label : undefined} error={error} style={style}>
      <TextInput
        mode="outlined"
        label={labelAbove ? undefined : label}
        accessibilityLabel={label}
        error={Boolean(error)}
        outlineStyle={[styles.outline, outlineStyle]}
        contentStyle={styles.text}
        style={{ backgroundColor: colors.surface }}
        {...input}
      />
      {help && !error ? <HelperText type="info">{help}</HelperText> : null}
    </Field>
  );
}

const styles = StyleSheet.create({
  outline: { borderRadius: 14 },
  text: { fontFamily: fonts.medium },
});
