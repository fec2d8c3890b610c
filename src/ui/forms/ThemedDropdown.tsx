import { useContext, useEffect, useRef, useState } from 'react';
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  type View,
  type ViewStyle,
} from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { Icon } from '../surfaces/Icon';
import { fonts } from '../theme';
import { type Anchor, DropdownList, type DropdownOptions } from './DropdownList';
import { FieldIsWrong } from './Field';

type Props<Option> = DropdownOptions<Option> & {
  placeholder?: string;
  /** Puts a button beside the chosen option that clears it. */
  onClear?: () => void;
  disabled?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
  /** What a screen reader calls the field; the placeholder when left out. */
  accessibilityLabel?: string;
  style?: StyleProp<ViewStyle>;
};

/** A field that opens a list of options; `search` puts a search box over them. */
export function ThemedDropdown<Option extends object>({
  placeholder = 'Select item',
  disabled = false,
  accessibilityLabel = placeholder,
  ...props
}: Props<Option>) {
  const { colors } = useTheme();
  const isWrong = useContext(FieldIsWrong);
  const field = useRef<View>(null);
  const [isOpen, setIsOpen] = useState(false);
  const [anchor, setAnchor] = useState<Anchor | null>(null);
  const { data, labelField, valueField, value, onClear } = props;
  const chosen = data.find((option) => option[valueField] === value);

  const windowWidth = useWindowDimensions().width;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a turned tablet moves the field under its open list
  useEffect(() => {
    if (!isOpen) return;
    field.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
  }, [isOpen, windowWidth]);

  const open = () => {
    setIsOpen(true);
    props.onFocus?.();
  };
  const close = () => {
    setIsOpen(false);
    setAnchor(null);
    props.onBlur?.();
  };

  return (
    <>
      <Pressable
        ref={field}
        accessibilityRole="combobox"
        accessibilityLabel={accessibilityLabel}
        accessibilityValue={chosen ? { text: String(chosen[labelField]) } : undefined}
        accessibilityState={{ expanded: isOpen, disabled }}
        disabled={disabled}
        onPress={open}
        style={[
          styles.field,
          { borderColor: colors.outline, backgroundColor: colors.surface },
          isOpen && [styles.marked, { borderColor: colors.primary }],
          isWrong && [styles.marked, { borderColor: colors.error }],
          disabled && styles.disabled,
          props.style,
        ]}
      >
        <Text
          numberOfLines={1}
          style={[styles.text, { color: chosen ? colors.onSurface : colors.onSurfaceVariant }]}
        >
          {chosen ? String(chosen[labelField]) : placeholder}
        </Text>
        {chosen && onClear && !disabled ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`Clear ${accessibilityLabel}`}
            hitSlop={13}
            onPress={onClear}
          >
            <Icon name="close" size={18} color={colors.onSurfaceVariant} />
          </Pressable>
        ) : null}
        <Icon
          name={isOpen ? 'chevron-up' : 'chevron-down'}
          size={20}
          color={colors.onSurfaceVariant}
        />
      </Pressable>
      {isOpen ? (
        <DropdownList
          {...props}
          anchor={anchor}
          onClose={close}
          onChange={(option) => {
            close();
            props.onChange(option);
          }}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  // As a text field is drawn, also where it is being filled in or is wrong.
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 50,
    marginTop: 10,
    paddingHorizontal: 15,
    borderWidth: 1,
    borderRadius: 14,
  },
  marked: { borderWidth: 2, paddingHorizontal: 14 },
  text: { flex: 1, fontFamily: fonts.medium, fontSize: 16 },
  disabled: { opacity: 0.5 },
});
