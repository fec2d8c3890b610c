import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { TextInput } from 'react-native-paper';
import { useShut } from '../../ui';
import { fieldIcon } from '../signedOut/fieldIcon';
import { CODE_LENGTH, cleanCode } from './codeRules';

type Props = {
  value: string;
  onChange: (code: string) => void;
  onSubmit?: () => void;
  error?: boolean;
  disabled?: boolean;
  autoFocus?: boolean;
  style?: StyleProp<TextStyle>;
  outlineStyle?: StyleProp<ViewStyle>;
};

/** Takes digits only. The extra length lets a code be pasted with blanks or dashes in it. */
export function EmailCodeInput({
  value,
  onChange,
  onSubmit,
  error = false,
  disabled = false,
  autoFocus = false,
  style,
  outlineStyle,
}: Props) {
  return (
    <TextInput
      mode="outlined"
      label="Code"
      accessibilityLabel="Code from your email"
      value={value}
      onChangeText={(typed) => onChange(cleanCode(typed))}
      onSubmitEditing={onSubmit}
      error={error}
      disabled={useShut(disabled)}
      autoFocus={autoFocus}
      left={fieldIcon('shield-key-outline')}
      keyboardType="number-pad"
      inputMode="numeric"
      autoComplete="one-time-code"
      textContentType="oneTimeCode"
      maxLength={CODE_LENGTH + 4}
      returnKeyType="done"
      outlineStyle={[styles.outline, outlineStyle]}
      contentStyle={styles.code}
      style={style}
    />
  );
}

const styles = StyleSheet.create({ outline: { borderRadius: 14 }, code: { letterSpacing: 4 } });
