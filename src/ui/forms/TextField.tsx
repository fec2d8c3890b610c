import type { ComponentProps, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { HelperText, Text, TextInput, useTheme } from 'react-native-paper';
import { useShut } from '../feedback/Shut';
import { fonts } from '../theme';
import { Field } from './Field';
import { typedDigits } from './typedDigits';

type Props = Omit<ComponentProps<typeof TextInput>, 'error' | 'label' | 'mode' | 'style'> & {
  label: string;
  /** In small capitals above the field, in place of its frame. */
  labelAbove?: boolean;
  /** The text under the field; while there is one the field is drawn in the error colour. */
  error?: string | null | false;
  /** Shown under the field while nothing is wrong with it. */
  help?: string;
  /** A currency code that stays in sight while the field is empty, which the kit's own affix doesn't. */
  prefix?: string | null;
  /** It takes a code: digits are "0" to "9", though its keyboard has letters. */
  isCode?: boolean;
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
  prefix,
  style,
  outlineStyle,
  disabled,
  isCode,
  ...input
}: Props) {
  const { colors } = useTheme();
  return (
    <Field label={labelAbove ? label : undefined} error={error} style={style}>
      <View>
        <TextInput
          mode="outlined"
          label={labelAbove ? undefined : label}
          accessibilityLabel={label}
          error={Boolean(error)}
          outlineStyle={[styles.outline, outlineStyle]}
          contentStyle={[styles.text, prefix ? afterPrefix : null]}
          style={{ backgroundColor: colors.surface }}
          // A keyboard that suggests words would type a digit anew that has been changed under it.
          autoCorrect={isCode ? false : undefined}
          {...input}
          onChangeText={typedDigits({ isCode, ...input })}
          disabled={useShut(disabled)}
        />
        {prefix ? (
          <Text style={[styles.prefix, { color: colors.onSurfaceVariant }]}>{prefix}</Text>
        ) : null}
      </View>
      {help && !error ? <HelperText type="info">{help}</HelperText> : null}
    </Field>
  );
}

/** Kept out of the style sheet: in browsers the kit's own padding would win over it. */
const afterPrefix = { paddingLeft: 64 };

const styles = StyleSheet.create({
  outline: { borderRadius: 14 },
  text: { fontFamily: fonts.medium },
  prefix: { position: 'absolute', left: 16, bottom: 16, fontSize: 16, lineHeight: 24 },
});
