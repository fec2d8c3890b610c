/*
 * Lists the first few inventory rows that need restocking, each with initials, stock level and
 * reorder limit. It neither sorts nor filters: the caller decides what is low and in which order,
 * and every row handed in gets the "Low" badge.
 */
import { StyleSheet, View } from 'react-native';
import { readNumber } from '../../../state/readNumber';
import type { BusinessItemInventory } from '../../../state/records';
import { Badge, Muted } from '../../../ui';
import { HomeList } from '../HomeList';
import { DashboardListItemCard, ListTile } from './DashboardListItemCard';
import { initialsOf, restockText } from './itemTexts';

/**
 * Rows past the fourth are dropped without a hint; the link in the heading is the way to the rest.
 */
const MOST_ROWS = 4;

interface RestockListProps {
  rows: readonly BusinessItemInventory[];
  /**
   * Shared by the heading's link and all rows, so pressing a row leads to the same place as the
   * link and not to that item.
   */
  onPress: (() => void) | undefined;
}

export const RestockList = ({ rows, onPress }: RestockListProps) => (
  <HomeList title="Needs restocking" link="Inventory ›" onPress={onPress}>
    {rows.slice(0, MOST_ROWS).map((row, place) => (
      <DashboardListItemCard
        key={row.businessItemId}
        title={row.businessItemName ?? '—'}
        subtitle={restockText(row)}
        leading={<ListTile text={initialsOf(row.businessItemName)} place={place} />}
        trailing={
          <View style={styles.right}>
            <Badge label="Low" variant="destructive" style={styles.badge} />
            <Muted style={styles.hint}>
              {`reorder ≤ ${readNumber(row.businessItemStockLevelWarningQty) ?? 0}`}
            </Muted>
          </View>
        }
        onPress={onPress}
      />
    ))}
  </HomeList>
);

const styles = StyleSheet.create({
  right: { alignItems: 'flex-end', gap: 2 },
  badge: { alignSelf: 'flex-end' },
  hint: { fontSize: 12, lineHeight: 16 },
});
