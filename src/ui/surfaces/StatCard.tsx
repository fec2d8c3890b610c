/*
 * Draws a card with a label and icon tile on top, a large figure below and, when a delta is given,
 * a chip that tells how the figure moved. StatCard leaves pressing to PressableCard and the size
 * of the figure to FittingText, which shrinks it to the room it gets. Delta picks its own colours
 * from the theme.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Text } from 'react-native-paper';
import { FittingText } from '../text/FittingText';
import { fonts, useGlass } from '../theme';
import { Icon, type IconName } from './Icon';
import { PressableCard } from './PressableCard';

/** How a figure has moved since the one it is compared with. */
export interface DeltaChip {
  /**
   * Holds the size of the move without its direction, since Delta adds that: '12%' with up set is
   * read out as 'Up 12% vs last week'.
   */
  label: string;
  /**
   * Independent of good: this picks the arrow and the spoken word, good picks the colours. Fewer
   * items running out is up false with good true, a down arrow in the success colours.
   */
  up: boolean;
  /** Good news: more sales, or fewer items running out. */
  good: boolean;
}

export interface StatCardProps {
  icon: IconName;
  iconColor: string;
  tileBg: string;
  /** Shown as it is; callers write it in capitals. */
  label: string;
  /**
   * Null and undefined show a dash, while 0 is a real figure and shows '0'.
   */
  value?: string | number | null;
  delta?: DeltaChip | null;
  /**
   * Left out, the card becomes a plain view that does not react to touch.
   */
  onPress?: () => void;
  /** Cards share their row equally unless this says otherwise. */
  style?: StyleProp<ViewStyle>;
}

/** One figure with its name and, where it is known, how it compares with last week. */
export function StatCard(props: StatCardProps) {
  const { icon, iconColor, tileBg, label, value, delta, onPress, style } = props;
  const glass = useGlass();
  return (
    <PressableCard onPress={onPress} style={[styles.card, style]}>
      <View style={styles.top}>
        <Text numberOfLines={2} style={[styles.label, { color: glass.mutedFg }]}>
          {label}
        </Text>
        <View style={[styles.tile, { backgroundColor: tileBg }]}>
          <Icon name={icon} size={17} color={iconColor} />
        </View>
      </View>
      <FittingText style={[styles.value, { color: glass.titleColor }]}>
        {String(value ?? '—')}
      </FittingText>
      {delta ? <Delta {...delta} /> : null}
    </PressableCard>
  );
}

/**
 * The chip is one accessible element, so a screen reader says a whole sentence in place of a bare
 * number beside an arrow.
 */
function Delta({ label, up, good }: DeltaChip) {
  const glass = useGlass();
  const color = good ? glass.successSoftFg : glass.dangerSoftFg;
  return (
    <View style={styles.delta}>
      <View
        accessible
        accessibilityLabel={`${up ? 'Up' : 'Down'} ${label} vs last week`}
        style={[styles.chip, { backgroundColor: good ? glass.successSoftBg : glass.dangerSoftBg }]}
      >
        <Icon name={up ? 'arrow-up' : 'arrow-down'} size={12} color={color} />
        <Text style={[styles.chipLabel, { color }]}>{label}</Text>
      </View>
      <Text numberOfLines={1} style={[styles.hint, { color: glass.mutedFg }]}>
        vs last week
      </Text>
    </View>
  );
}

/**
 * The delta row may wrap, so in a narrow card the hint moves under the chip.
 */
const styles = StyleSheet.create({
  card: { flex: 1, padding: 12, gap: 6 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { flex: 1, fontFamily: fonts.bold, fontSize: 10.5 },
  tile: { width: 28, height: 28, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  value: { fontFamily: fonts.headingBold, fontSize: 22, lineHeight: 30 },
  delta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    borderRadius: 999,
    paddingHorizontal: 7,
    paddingVertical: 2,
  },
  chipLabel: { fontFamily: fonts.bold, fontSize: 11.5 },
  hint: { flexShrink: 1, fontSize: 11.5 },
});
