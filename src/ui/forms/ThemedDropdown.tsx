import { useContext, useEffect, useRef, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextStyle,
  useWindowDimensions,
  type View,
  type ViewStyle,
} from 'react-native';
import { Text, useTheme } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { useShut } from '../feedback/Shut';
import { Icon } from '../surfaces/Icon';
import { fonts, useGlass } from '../theme';
import { type Anchor, DropdownList, type DropdownOptions } from './DropdownList';
import {
  dropdownActiveColor,
  dropdownDarkModeStyle,
  dropdownLightModeStyle,
} from './dropdownStyles';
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
  selectedTextStyle?: StyleProp<TextStyle>;
};

/** A field that opens a list of options; `search` puts a search box over them. */
export function ThemedDropdown<Option extends object>({
  placeholder = 'Select item',
  disabled: isOff = false,
  accessibilityLabel = placeholder,
  ...props
}: Props<Option>) {
  const { dark } = useGlass();
  const disabled = useShut(isOff);
  const { colors } = useTheme();
  const isWrong = useContext(FieldIsWrong);
  const mode = dark ? dropdownDarkModeStyle : dropdownLightModeStyle;
  const field = useRef<View>(null);
  const [isOpen, setIsOpen] = useState(false);
  const [anchor, setAnchor] = useState<Anchor | null>(null);
  const { data, labelField, valueField, value, onClear } = props;
  const chosen = data.find((option) => option[valueField] === value);
  const icon = StyleSheet.flatten(mode.iconStyle);

  const windowWidth = useWindowDimensions().width;
  // biome-ignore lint/correctness/useExhaustiveDependencies: a turned tablet moves the field under its open list
  useEffect(() => {
    if (!isOpen) setAnchor(null);
    else
      field.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
  }, [isOpen, windowWidth]);
  // Left open, the list would come back over whatever the form has led to.
  if (disabled && isOpen) setIsOpen(false);

  const open = () => {
    setIsOpen(true);
    props.onFocus?.();
  };
  const close = () => {
    setIsOpen(false);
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
          mode.dropdown,
          isWrong && { borderColor: colors.error },
          disabled && styles.disabled,
          props.style,
        ]}
      >
        <Text
          numberOfLines={1}
          style={[
            styles.text,
            chosen ? [mode.selectedTextStyle, props.selectedTextStyle] : mode.placeholderStyle,
          ]}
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
            <Icon name="close" size={18} color={icon.tintColor} />
          </Pressable>
        ) : null}
        <Icon
          name={isOpen ? 'chevron-up' : 'chevron-down'}
          size={icon.width}
          color={icon.tintColor}
        />
      </Pressable>
      {isOpen ? (
        <DropdownList
          {...props}
          anchor={anchor}
          activeColor={dark ? dropdownActiveColor.dark : dropdownActiveColor.light}
          look={mode}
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
  field: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flex: 1, fontFamily: fonts.medium },
  disabled: { opacity: 0.5 },
});
