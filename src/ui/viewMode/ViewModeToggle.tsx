import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { fonts, useGlass } from '../theme';
import type { ViewMode } from './useViewMode';

const segments: { mode: ViewMode; label: string; icon: IconName }[] = [
  { mode: 'cards', label: 'Cards', icon: 'view-grid-outline' },
  { mode: 'list', label: 'List', icon: 'format-list-bulleted' },
];

type Props = { value: ViewMode; onChange: (mode: ViewMode) => void };

export function ViewModeToggle({ value, onChange }: Props) {
  const glass = useGlass();
  return (
    <View style={[styles.toggle, { borderColor: glass.surfaceBorder }]}>
      {segments.map(({ mode, label, icon }, index) => {
        const selected = mode === value;
        const color = selected ? glass.primarySoftFg : glass.mutedFg;
        return (
          <Pressable
            key={mode}
            accessibilityRole="button"
            accessibilityLabel={`${label} view`}
            accessibilityState={{ selected }}
            onPress={() => onChange(mode)}
            style={({ pressed }) => [
              styles.segment,
              { backgroundColor: selected ? glass.primarySoftBg : glass.surface },
              index > 0 && { borderLeftWidth: 1, borderLeftColor: glass.surfaceBorder },
              pressed && styles.pressed,
            ]}
          >
            <Icon name={icon} size={16} color={color} />
            <Text style={[styles.label, { color }, selected && styles.selected]}>{label}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  toggle: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
  },
  segment: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 14,
  },
  label: { fontFamily: fonts.semiBold, fontSize: 12 },
  selected: { fontFamily: fonts.bold },
  pressed: { opacity: 0.85 },
});
