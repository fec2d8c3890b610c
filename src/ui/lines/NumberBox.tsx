import { type ReactNode, useState } from 'react';
import { PixelRatio, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { Amount } from '../../state/records/values';
import { useShut } from '../feedback/Shut';
import { typedDigits } from '../forms/typedDigits';
import { FieldError, FieldLabel } from '../text/Texts';
import { fonts, useGlass } from '../theme';
import { type NumberBoxRules, QUANTITY_RULES, quantityBoxText } from './numberBoxRules';

interface NumberBoxProps {
  label: string;
  value: Amount | null | undefined;
  /** Stores the typed number. Storing another one, such as what is in stock, makes the box show that. */
  onChange: (value: number) => void;
  rules?: NumberBoxRules;
  /** Shown at first in place of an empty box. */
  startText?: string;
  prefix?: string;
  suffix?: string;
  autoFocus?: boolean;
}

/** A quantity or an amount of a cart line. Give it the line's id as `key`: its text belongs to that line. */
export function NumberBox({
  label,
  value,
  onChange,
  rules = QUANTITY_RULES,
  startText = '',
  prefix,
  suffix,
  autoFocus,
}: NumberBoxProps) {
  const [kept, setKept] = useState(() => quantityBoxText(value) || startText);
  const shown = rules.shows(kept, value);
  const problem = rules.problem?.(shown);
  return (
    <>
      <TextBox
        label={label}
        prefix={prefix}
        suffix={suffix}
        value={shown}
        wrong={Boolean(problem)}
        keyboardType="decimal-pad"
        inputMode="decimal"
        selectTextOnFocus
        autoFocus={autoFocus}
        onChangeText={(typed) => {
          const next = rules.next(shown, typed);
          setKept(next);
          onChange(rules.read(next));
        }}
      />
      {problem ? <FieldError style={styles.problem}>{problem}</FieldError> : null}
    </>
  );
}

/** A figure of a line that follows from the others. */
export const ReadOnlyBox = ({
  label,
  prefix,
  value,
}: {
  label: string;
  prefix?: string;
  value: string;
}) => <TextBox label={label} prefix={prefix} value={value} readOnly />;

/** The boxes of a line, side by side for as long as each can show its whole figure. */
export const BoxRow = ({ children }: { children: ReactNode }) => (
  <View style={styles.row}>{children}</View>
);

const TEXT_SIZE = 16;
const AFFIX_SIZE = 12;
const GAP = 4;
const PADDING = 10;
const BORDER = 1;
/** Holds the usual captions. */
const LEAST_WIDTH = 64;

/** Reckoned by the widest digit and the widest letters of a currency: to measure would slow down typing in long carts. */
function widthFor(text: string, affix: string): number {
  const affixWidth = affix ? affix.length * 0.85 * AFFIX_SIZE + GAP : 0;
  const letters = text.length * 0.65 * TEXT_SIZE + affixWidth;
  return Math.max(LEAST_WIDTH, letters * PixelRatio.getFontScale() + 2 * (PADDING + BORDER));
}

interface TextBoxProps extends TextInputProps {
  label: string;
  prefix?: string;
  suffix?: string;
  /** Drawn in the error colour; what is wrong stands under the row. */
  wrong?: boolean;
}

/** A box whose text is kept just as it was typed. */
export function TextBox({
  label,
  prefix,
  suffix,
  wrong = false,
  readOnly,
  ...input
}: TextBoxProps) {
  const glass = useGlass();
  const isShut = useShut(readOnly);
  const [focused, setFocused] = useState(false);
  return (
    <View style={[styles.box, { minWidth: widthFor(input.value ?? '', prefix ?? suffix ?? '') }]}>
      <FieldLabel>{label}</FieldLabel>
      <View
        style={[
          styles.field,
          {
            borderColor: wrong
              ? glass.dangerSoftFg
              : focused
                ? glass.primarySoftFg
                : glass.surfaceBorder,
          },
          !isShut && { backgroundColor: glass.surface },
        ]}
      >
        {prefix ? <Text style={[styles.prefix, { color: glass.mutedFg }]}>{prefix}</Text> : null}
        <TextInput
          {...input}
          onChangeText={typedDigits(input)}
          readOnly={isShut}
          accessibilityLabel={label}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          style={[styles.input, { color: isShut ? glass.mutedFg : glass.titleColor }]}
        />
        {suffix ? <Text style={[styles.prefix, { color: glass.mutedFg }]}>{suffix}</Text> : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  box: { flex: 1 },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
    height: 46,
    borderWidth: BORDER,
    borderRadius: 12,
    paddingHorizontal: PADDING,
  },
  /** In a row of boxes it takes the next line. */
  problem: { width: '100%', marginTop: 0 },
  prefix: { fontSize: AFFIX_SIZE },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontFamily: fonts.semiBold,
    fontSize: TEXT_SIZE,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
