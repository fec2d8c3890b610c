/*
 * Sorts an item's stock movements and draws them in one card, each with its direction, reason,
 * time, comment and signed quantity. An empty list shows a short note instead.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { InventoryLog } from '../../state/records';
import {
  Badge,
  Muted,
  readServiceDate,
  SectionTitle,
  Strong,
  SurfaceCard,
  useGlass,
} from '../../ui';
import { movementText } from './stockMovements';

interface InventoryHistorySectionProps {
  entries: readonly InventoryLog[];
  /**
   * May be empty, which leaves it out: 5 taken in reads "+5 kg" with "kg", and "+5" with an empty
   * text.
   */
  unit: string;
}

/** Everything that came in and went out of an item's stock, the latest first. */
export function InventoryHistorySection({ entries, unit }: InventoryHistorySectionProps) {
  // Sorts a copy, because sort works in place and the entries belong to the caller. The times are
  // compared as text, which gives the right order as long as they are all written alike: for a at
  // "08:00" and b at "09:00" the result is 1 - 0 = 1, so b comes first. Equal times give 0 and
  // keep their given order.
  const latestFirst = useMemo(
    () =>
      [...entries].sort(
        (a, b) => Number(a.createdAt < b.createdAt) - Number(a.createdAt > b.createdAt),
      ),
    [entries],
  );
  return (
    <>
      <SectionTitle>Inventory History</SectionTitle>
      <SurfaceCard>
        {latestFirst.length === 0 ? <Muted>No inventory movements yet.</Muted> : null}
        {latestFirst.map((entry, index) => (
          <Movement key={index} entry={entry} unit={unit} isFirst={index === 0} />
        ))}
      </SurfaceCard>
    </>
  );
}

/**
 * A time that can't be read is shown as it was sent, and a missing one as nothing.
 */
const timeText = (createdAt: string): string =>
  readServiceDate(createdAt)?.toLocaleString() ?? createdAt ?? '';

interface MovementProps {
  entry: InventoryLog;
  unit: string;
  isFirst: boolean;
}

function Movement({ entry, unit, isFirst }: MovementProps) {
  const glass = useGlass();
  // Anything other than 'IN' is drawn as stock going out, with the minus sign and the danger
  // color.
  const isIn = entry.inventoryType === 'IN';
  // The loose comparison catches undefined along with null, while a reference of 0 would still be
  // shown.
  const reference = entry.invRefDocId == null ? '' : ` · Ref #${entry.invRefDocId}`;
  return (
    <View style={[styles.row, !isFirst && { borderTopWidth: 1, borderTopColor: glass.divider }]}>
      <Badge label={isIn ? 'IN' : 'OUT'} variant={isIn ? 'success' : 'destructive'} />
      <View style={styles.texts}>
        <Strong numberOfLines={1} style={styles.reason}>
          {movementText(entry.inventoryTypeCode)}
        </Strong>
        <Muted numberOfLines={2} style={styles.time}>
          {`${timeText(entry.createdAt)}${reference}`}
        </Muted>
        {entry.inventoryComment ? <Muted>{`"${entry.inventoryComment}"`}</Muted> : null}
      </View>
      <Strong color={isIn ? glass.successSoftFg : glass.dangerSoftFg}>
        {`${isIn ? '+' : '−'}${entry.quantity}${unit && ` ${unit}`}`}
      </Strong>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 10, paddingVertical: 11 },
  texts: { flex: 1, minWidth: 0 },
  reason: { fontSize: 14 },
  time: { fontSize: 12.5 },
});
