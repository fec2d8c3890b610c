import { StyleSheet, View } from 'react-native';
import { Switch } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { SettingContent, type SettingTexts } from './SettingsRow';

interface SwitchRowProps extends SettingTexts {
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  /** What a screen reader calls the setting, where the title changes with its value. */
  label?: string;
}

/** A setting that is on or off: a tap anywhere on its row turns it over. */
export function SwitchRow({ value, onValueChange, disabled, label, ...texts }: SwitchRowProps) {
  return (
    <Pressable
      role="switch"
      aria-checked={value}
      aria-disabled={disabled}
      accessibilityLabel={label ?? texts.title}
      accessibilityHint={texts.subtitle}
      disabled={disabled}
      onPress={() => onValueChange(!value)}
      style={styles.row}
    >
      <SettingContent {...texts} />
      <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.switch}>
        <Switch value={value} disabled={disabled} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  switch: { pointerEvents: 'none' },
});
