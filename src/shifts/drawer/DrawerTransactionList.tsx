/*
 * Lists the pay ins and pay outs of a drawer with reason, note, origin and signed sum, or a short
 * text when there are none. It keeps no state: the parent decides through `canDelete` and
 * `onDelete` which rows can be deleted and does the deleting. The rows are returned as a bare
 * array, so the parent's layout holds them directly.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { DrawerTransaction } from '../../state/records';
import { Button, fonts, useGlass } from '../../ui';
import { varianceColor } from '../counting/VarianceText';
import { signedMoney } from '../shiftMoney';
import { clockTime } from '../shiftTexts';
import { reasonLabel } from './drawerRules';

interface DrawerTransactionListProps {
  transactions: readonly DrawerTransaction[];
  currency: string;
  /**
   * Delete appears only where `onDelete` is given and this returns true for the row; leaving out
   * either one makes the list read-only.
   */
  canDelete?: (transaction: DrawerTransaction) => boolean;
  onDelete?: (transaction: DrawerTransaction) => void;
  busy?: boolean;
}

/** The cash that went into and out of a drawer other than by selling, the newest on top. */
export function DrawerTransactionList({
  transactions,
  currency,
  canDelete,
  onDelete,
  busy = false,
}: DrawerTransactionListProps) {
  const glass = useGlass();
  if (transactions.length === 0) {
    return <Text style={{ color: glass.mutedFg }}>No pay ins or pay outs yet.</Text>;
  }
  // Copied first because `reverse` works in place and would turn round the caller's array. The
  // list is expected oldest first. `place` counts after the turn, so the top row is the one
  // without a line.
  return [...transactions].reverse().map((row, place) => {
    const isIn = row.drawerTransactionType === 'in';
    // Borrows the variance colours: a pay in looks like cash over, a pay out like cash short.
    const color = varianceColor(glass, isIn ? 'over' : 'short');
    // Missing parts are dropped before joining, so the dot stands only between a time and a name;
    // with neither, the line is left out.
    const origin = [clockTime(row.drawerTransactionCreatedAt), row.recordedByName];
    return (
      <View
        key={row.drawerTransactionId}
        style={[styles.row, place > 0 && { borderTopWidth: 1, borderTopColor: glass.divider }]}
      >
        <View style={styles.texts}>
          <Text style={styles.reason}>
            <Text style={[styles.strong, { color }]}>{isIn ? 'Pay in' : 'Pay out'}</Text>
            {`  ${row.reasonLabel || reasonLabel(row.drawerTransactionReason)}`}
          </Text>
          {row.drawerTransactionNote ? <Text>{row.drawerTransactionNote}</Text> : null}
          {origin.some(Boolean) ? (
            <Text style={[styles.origin, { color: glass.mutedFg }]}>
              {origin.filter(Boolean).join(' · ')}
            </Text>
          ) : null}
        </View>
        <View style={styles.end}>
          <Text style={[styles.strong, { color }]}>
            {signedMoney(row.drawerTransactionAmount, isIn ? '+' : '−', currency)}
          </Text>
          {onDelete && canDelete?.(row) ? (
            <Button compact disabled={busy} onPress={() => onDelete(row)}>
              Delete
            </Button>
          ) : null}
        </View>
      </View>
    );
  });
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingVertical: 10 },
  texts: { flex: 1, gap: 2 },
  reason: { fontFamily: fonts.medium, fontSize: 14 },
  strong: { fontFamily: fonts.bold, fontSize: 14 },
  origin: { fontSize: 12 },
  end: { alignItems: 'flex-end' },
});
