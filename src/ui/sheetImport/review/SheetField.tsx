import { type ReactNode, useState } from 'react';
import {
  type KeyboardTypeOptions,
  type StyleProp,
  StyleSheet,
  TextInput,
  View,
  type ViewStyle,
} from 'react-native';
import { Text } from 'react-native-paper';
import { useShut } from '../../feedback/Shut';
import { typedDigits } from '../../forms/typedDigits';
import { FieldError, FieldLabel } from '../../text/Texts';
import { fonts, useGlass } from '../../theme';

interface SheetCellProps {
  label: string;
  error?: string;
  /** Shown under the control while nothing is wrong with it. */
  note?: string | null | false;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** One value of a row under review, with its caption and what is wrong with it. */
export function SheetCell({ label, error, note, children, style }: SheetCellProps) {
  const glass = useGlass();
  return (
    <View style={[styles.cell, style]}>
      <FieldLabel>{label}</FieldLabel>
      {children}
      {error ? <FieldError style={styles.error}>{error}</FieldError> : null}
      {note && !error ? <Text style={[styles.note, { color: glass.mutedFg }]}>{note}</Text> : null}
    </View>
  );
}

interface SheetFieldProps extends Omit<SheetCellProps, 'children'> {
  value: string;
  onChange: (text: string) => void;
  placeholder?: string;
  disabled?: boolean;
  keyboardType?: KeyboardTypeOptions;
  autoCapitalize?: 'none' | 'sentences';
  autoCorrect?: boolean;
  multiline?: boolean;
  /** As in a `TextField`. */
  isCode?: boolean;
  /** A button inside the field, at its end. */
  right?: ReactNode;
}

/**
 * A text of a row under review. It is far lighter than a form's field, as a file brings thousands. While
 * it is typed in it shows what was typed, even where the row keeps that in a tidier form.
 */
export function SheetField({
  value,
  onChange,
  disabled: isOff,
  right,
  multiline,
  placeholder,
  keyboardType,
  autoCapitalize,
  autoCorrect,
  isCode,
  ...cell
}: SheetFieldProps) {
  const glass = useGlass();
  const disabled = useShut(isOff);
  const [typed, setTyped] = useState<string | null>(null);
  const [focused, setFocused] = useState(false);
  const border = cell.error
    ? glass.dangerSoftFg
    : focused
      ? glass.primarySoftFg
      : glass.surfaceBorder;
  return (
    <SheetCell {...cell}>
      <View
        style={[
          styles.box,
          { borderColor: border, backgroundColor: glass.surface },
          disabled && styles.disabled,
        ]}
      >
        <TextInput
          accessibilityLabel={cell.label}
          accessibilityState={{ disabled }}
          value={typed ?? value}
          editable={!disabled}
          placeholder={placeholder}
          placeholderTextColor={glass.mutedFg}
          keyboardType={keyboardType}
          autoCapitalize={autoCapitalize}
          autoCorrect={autoCorrect}
          multiline={multiline}
          onFocus={() => setFocused(true)}
          onBlur={() => {
            setFocused(false);
            setTyped(null);
          }}
          onChangeText={typedDigits({
            isCode,
            keyboardType,
            onChangeText: (text) => {
              setTyped(text);
              onChange(text);
            },
          })}
          style={[styles.input, multiline && styles.tall, { color: glass.titleColor }]}
        />
        {right}
      </View>
    </SheetCell>
  );
}

const styles = StyleSheet.create({
  cell: { marginBottom: 12 },
  error: { fontSize: 13 },
  note: { fontSize: 12.5, lineHeight: 17, marginTop: 4 },
  box: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 12 },
  disabled: { opacity: 0.6 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 46,
    paddingHorizontal: 12,
    paddingVertical: 10,
    fontFamily: fonts.medium,
    fontSize: 16,
    // Browsers ring the focused field unless the outline has a style of its own.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  tall: { minHeight: 70, textAlignVertical: 'top' },
});
