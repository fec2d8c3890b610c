import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { useTextRoom } from '../text/useTextRoom';
import { fonts, useGlass } from '../theme';
import { Pressable } from './Pressable';

export interface Segment<Value> {
  value: Value;
  label: string;
  icon?: IconName;
  /** What a screen reader says; the label when left out. */
  accessibilityLabel?: string;
}

interface SegmentsProps<Value> {
  segments: readonly Segment<Value>[];
  value: Value;
  onChange: (value: Value) => void;
  /** Over the whole width, in equal parts. */
  wide?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** A row of joined buttons of which one is chosen. */
export function Segments<Value extends string>({
  segments,
  value: chosen,
  onChange,
  wide = false,
  style,
}: SegmentsProps<Value>) {
  const glass = useGlass();
  const tight = useTextRoom() < 350 && wide;
  return (
    <View
      accessibilityRole="radiogroup"
      style={[styles.row, { borderColor: glass.surfaceBorder }, wide ? styles.wide : null, style]}
    >
      {segments.map(({ value, label, icon, accessibilityLabel = label }, index) => {
        const selected = value === chosen;
        const color = selected ? glass.primarySoftFg : glass.mutedFg;
        return (
          <Pressable
            key={value}
            role="radio"
            aria-checked={selected}
            accessibilityLabel={accessibilityLabel}
            onPress={() => onChange(value)}
            style={({ pressed }) => [
              styles.segment,
              wide && styles.equal,
              { backgroundColor: selected ? glass.primarySoftBg : glass.surface },
              index > 0 && { borderLeftWidth: 1, borderLeftColor: glass.surfaceBorder },
              pressed && styles.pressed,
            ]}
          >
            {icon && !tight ? <Icon name={icon} size={16} color={color} /> : null}
            <Text
              numberOfLines={1}
              adjustsFontSizeToFit
              style={[styles.label, { color }, selected && styles.selected]}
            >
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignSelf: 'flex-start',
    borderWidth: 1,
    borderRadius: 12,
    overflow: 'hidden',
  },
  wide: { alignSelf: 'stretch' },
  segment: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 14,
  },
  equal: { flex: 1, paddingHorizontal: 6 },
  label: { flexShrink: 1, fontFamily: fonts.semiBold, fontSize: 12 },
  selected: { fontFamily: fonts.bold },
  pressed: { opacity: 0.85 },
});
