/*
 * Sums up a list's records per period and shows each sum with its count on a card. PeriodCards
 * computes the cards and formats their texts, and Card only lays them out and reports a press with
 * the card's key. The sums follow the records and the current day, while the sizes follow the
 * window and the room for text.
 */
import { useMemo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Text } from 'react-native-paper';
import { Icon, type IconName } from '../surfaces/Icon';
import { PressableCard } from '../surfaces/PressableCard';
import { countLabel, groupedMoney } from '../text/amounts';
import { FittingText } from '../text/FittingText';
import { useTextRoom } from '../text/useTextRoom';
import { fonts, type GlassTokens, useGlass } from '../theme';
import type { PeriodCardKey } from './periods';
import {
  listPeriodCards,
  PERIOD_LISTS,
  type PeriodCard,
  type PeriodListKind,
  type PeriodRecords,
} from './periodTotals';
import { useToday } from './useToday';

/**
 * Kind ties the two together: records must be of the type that belongs to the list named beside
 * them.
 */
export interface PeriodCardsProps<Kind extends PeriodListKind = PeriodListKind> {
  list: Kind;
  records: readonly PeriodRecords[Kind][];
  currency?: string;
  onPick?: (key: PeriodCardKey) => void;
}

/**
 * Holds names of theme tokens instead of colours, since the theme is known only while rendering;
 * Card looks them up in glass. The Record type demands an entry for every PeriodCardKey.
 */
const LOOKS: Record<
  PeriodCardKey,
  { icon: IconName; fg: keyof GlassTokens; bg: keyof GlassTokens }
> = {
  today: { icon: 'calendar-today', fg: 'successSoftFg', bg: 'successSoftBg' },
  thisWeek: { icon: 'calendar-week', fg: 'warningSoftFg', bg: 'warningSoftBg' },
  thisMonth: { icon: 'calendar-month', fg: 'primarySoftFg', bg: 'primarySoftBg' },
};

/** What the row's margins, gaps, borders and paddings take from the window. */
const AROUND_AMOUNTS = 86;
/** Below this the icons make room for the names beside them. */
const NARROW = 350;

/** What the list's records of today, this week and this month come to; a tap narrows the list to them. */
export function PeriodCards<Kind extends PeriodListKind>({
  list,
  records,
  currency,
  onPick,
}: PeriodCardsProps<Kind>) {
  const today = useToday();
  // Computed again only when the list, the records or the day changes. A caller that builds a new
  // records array on each render loses this saving.
  const cards = useMemo(() => listPeriodCards(list, records, today), [list, records, today]);
  const { singular, plural } = PERIOD_LISTS[list];
  return (
    <View style={styles.row}>
      {cards.map((card) => (
        <Card
          key={card.key}
          card={card}
          amount={groupedMoney(card.amount, currency)}
          count={countLabel(card.count, singular, plural)}
          onPick={onPick}
        />
      ))}
    </View>
  );
}

interface CardProps {
  card: PeriodCard;
  amount: string;
  count: string;
  onPick?: (key: PeriodCardKey) => void;
}

function Card({ card, amount, count, onPick }: CardProps) {
  const glass = useGlass();
  const look = LOOKS[card.key];
  // The amount's room comes from the window's width: at 386, (386 - 86) / 3 leaves 100 for each
  // card. The division counts on three cards side by side.
  const { width } = useWindowDimensions();
  const isNarrow = useTextRoom() < NARROW;
  return (
    <PressableCard
      label={`Show ${card.label.toLowerCase()}`}
      onPress={onPick && (() => onPick(card.key))}
      style={styles.card}
    >
      <View style={styles.head}>
        <View
          style={[styles.tile, isNarrow && styles.smallTile, { backgroundColor: glass[look.bg] }]}
        >
          <Icon name={look.icon} size={isNarrow ? 11 : 13} color={glass[look.fg]} />
        </View>
        <Text numberOfLines={1} style={[styles.label, { color: glass.mutedFg }]}>
          {card.label}
        </Text>
      </View>
      <FittingText
        room={(width - AROUND_AMOUNTS) / 3}
        font="text"
        style={[styles.amount, { color: glass.titleColor }]}
      >
        {amount}
      </FittingText>
      <Text numberOfLines={1} style={[styles.count, { color: glass.mutedFg }]}>
        {count}
      </Text>
    </PressableCard>
  );
}

/**
 * AROUND_AMOUNTS depends on these numbers: margins of 32, two gaps of 6 and three paddings of 12
 * make 80 of its 86. Change them together, or the amounts are fitted to the wrong width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6, marginHorizontal: 16, marginBottom: 10 },
  card: { flex: 1, minWidth: 0, borderRadius: 14, padding: 6, gap: 3 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 4, marginBottom: 2 },
  tile: { width: 22, height: 22, borderRadius: 8, alignItems: 'center', justifyContent: 'center' },
  smallTile: { width: 15, height: 15, borderRadius: 5 },
  label: { flexShrink: 1, fontFamily: fonts.semiBold, fontSize: 11 },
  amount: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 19 },
  count: { fontSize: 11 },
});
