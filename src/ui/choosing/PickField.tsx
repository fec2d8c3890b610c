import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Pressable } from '../buttons/Pressable';
import { Icon, type IconName } from '../surfaces/Icon';
import { Muted } from '../text/Texts';
import { fonts, useGlass } from '../theme';

interface PickFieldProps {
  /** What a screen reader calls the field. */
  label: string;
  icon: IconName;
  title: string;
  subtitle?: string | null;
  /** Nothing is picked yet. */
  empty?: boolean;
  onPress: () => void;
}

/** A field that opens a picker. */
export function PickField({
  label,
  icon,
  title,
  subtitle,
  empty = false,
  onPress,
}: PickFieldProps) {
  const glass = useGlass();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${label}: ${title}`}
      onPress={onPress}
      style={({ pressed }) => [
        styles.field,
        empty
          ? { backgroundColor: glass.surface, borderColor: glass.surfaceBorder }
          : { backgroundColor: glass.iconTileBg, borderColor: glass.iconTileBorder },
        pressed && styles.pressed,
      ]}
    >
      <Icon name={icon} size={20} color={empty ? glass.mutedFg : glass.primarySoftFg} />
      <View style={styles.texts}>
        <Text
          style={[
            styles.title,
            { color: glass.mutedFg },
            !empty && styles.chosen,
            !empty && { color: glass.titleColor },
          ]}
        >
          {title}
        </Text>
        {subtitle ? <Muted numberOfLines={1}>{subtitle}</Muted> : null}
      </View>
      <Icon name="chevron-down" size={20} color={glass.mutedFg} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    borderWidth: 1,
    borderRadius: 14,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  texts: { flex: 1, minWidth: 0 },
  title: { fontFamily: fonts.regular, fontSize: 15 },
  chosen: { fontFamily: fonts.semiBold },
  pressed: { opacity: 0.85 },
});
