// biome-ignore lint/style/noRestrictedImports: the way back stays open unless a screen shuts it
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useShut } from '../feedback/Shut';
import { fonts, useGlass } from '../theme';
import { GlassCard } from './GlassCard';
import { Icon, type IconName } from './Icon';

/**
 * The icon also serves as the React key, so two actions in one header must not share an icon.
 * Without a label its name is read with spaces for hyphens: 'dots-vertical' becomes 'dots
 * vertical'.
 */
export type HeaderAction = {
  icon: IconName;
  onPress: () => void;
  /** What a screen reader says; the icon's name when left out. */
  label?: string;
};

export type GlassHeaderProps = {
  title: string;
  /**
   * Goes before onMenuPress: with both given, the arrow is drawn and the menu button is not.
   */
  onBackPress?: () => void;
  onMenuPress?: () => void;
  /**
   * Reaches the back arrow alone; the menu button takes no such flag.
   */
  backDisabled?: boolean;
  actions?: HeaderAction[];
};

export function GlassHeader({
  title,
  onBackPress,
  onMenuPress,
  backDisabled = false,
  actions = [],
}: GlassHeaderProps) {
  const glass = useGlass();
  // Passed to the action buttons but not to back or menu, so the user can still leave while the
  // Shut around the header is closed.
  const actionsAreShut = useShut();
  const { top } = useSafeAreaInsets();
  // Used just as a flag for the title's margin: 4 beside a button, 8 when the title comes first.
  const leading = onBackPress ?? onMenuPress;
  return (
    <GlassCard intensity={50} radius={20} style={[styles.bar, { marginTop: top + 8 }]}>
      {onBackPress ? (
        <HeaderButton
          icon="arrow-left"
          label="Back"
          onPress={onBackPress}
          disabled={backDisabled}
        />
      ) : onMenuPress ? (
        <HeaderButton icon="menu" label="Menu" onPress={onMenuPress} />
      ) : null}
      <Text
        accessibilityRole="header"
        numberOfLines={2}
        style={[styles.title, { color: glass.titleColor, marginLeft: leading ? 4 : 8 }]}
      >
        {title}
      </Text>
      <View style={styles.actions}>
        {actions.map((action) => (
          <HeaderButton
            key={action.icon}
            icon={action.icon}
            label={action.label ?? action.icon.replaceAll('-', ' ')}
            onPress={action.onPress}
            disabled={actionsAreShut}
          />
        ))}
      </View>
    </GlassCard>
  );
}

type HeaderButtonProps = {
  icon: IconName;
  label: string;
  onPress: () => void;
  disabled?: boolean;
};

/**
 * The disabled style stands last, so its opacity of 0.4 beats the 0.6 of a press. The ripple's
 * radius of 22 is half the button's 44 and fills its circle.
 */
function HeaderButton({ icon, label, onPress, disabled = false }: HeaderButtonProps) {
  const glass = useGlass();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      android_ripple={{ color: glass.surfaceBorder, borderless: true, radius: 22 }}
      style={({ pressed }) => [
        styles.button,
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      <Icon name={icon} size={24} color={glass.titleColor} />
    </Pressable>
  );
}

/**
 * Two title lines of 22 make 44, which fits the bar's fixed height of 56; a third line would not.
 */
const styles = StyleSheet.create({
  bar: {
    height: 56,
    marginHorizontal: 16,
    marginBottom: 8,
    paddingHorizontal: 4,
    flexDirection: 'row',
    alignItems: 'center',
  },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 17, lineHeight: 22, letterSpacing: -0.3 },
  actions: { flexDirection: 'row' },
  button: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
  },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.4 },
});
