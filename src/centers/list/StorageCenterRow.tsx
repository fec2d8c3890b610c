/*
 * Draws one center as a single compact row: name, location and last move on the left, figures on
 * the right, then the menu. It takes the props of the card except onMove, so moving stock is not
 * offered here. Pressing the row opens the center, also when offline, which disables only the
 * menu.
 */
import { StyleSheet, View } from 'react-native';
import { useCurrency } from '../../state/openStore';
import {
  Badge,
  Caps,
  joined,
  Muted,
  midnight,
  minusFirstMoney,
  Pressable,
  Strong,
  useGlass,
  useToday,
} from '../../ui';
import { isPrimaryCenter } from '../centerRecords';
import { lastMoveText, NO_MOVES_YET } from '../centerTexts';
import type { StorageCenterCardProps } from './StorageCenterCard';
import { StorageCenterMenu } from './StorageCenterMenu';

/** A center in the compact list. */
export function StorageCenterRow(props: Omit<StorageCenterCardProps, 'onMove'>) {
  // The rest, kept in changes, is the edit, archive and restore callbacks for the menu.
  const { center, rights, offline, onOpen, ...changes } = props;
  const glass = useGlass();
  const currency = useCurrency();
  const isPrimary = isPrimaryCenter(center);
  // The primary center shows its last move too, where the card would show low stock. The day is
  // cut to midnight before it is passed on, so the text depends on the date and not on the hour.
  const moved = lastMoveText(center.lastMoveAt, midnight(useToday())) ?? NO_MOVES_YET;
  // The menu stands beside the pressable part and not inside it, which keeps its button apart from
  // the press that opens the center. The primary center is set off by its background and a badge.
  // A missing item count reads as 0, and the value is left out for users without the right to see
  // it.
  return (
    <View
      style={[
        styles.row,
        {
          borderColor: glass.surfaceBorder,
          backgroundColor: isPrimary ? glass.primarySoftBg : glass.surface,
        },
      ]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={center.storageCenterName}
        onPress={() => onOpen(center)}
        style={({ pressed }) => [styles.content, pressed && styles.pressed]}
      >
        <View style={styles.texts}>
          <View style={styles.head}>
            <Strong numberOfLines={1} style={styles.name}>
              {center.storageCenterName}
            </Strong>
            {isPrimary ? <Badge label="Primary" /> : null}
          </View>
          <Muted numberOfLines={1} style={styles.small}>
            {joined(center.storageCenterLocation, moved)}
          </Muted>
        </View>
        <View style={styles.figures}>
          <View style={styles.head}>
            <Caps>Items</Caps>
            <Strong>{center.itemsInStock ?? 0}</Strong>
          </View>
          {rights.seesValue ? (
            <Muted style={styles.small}>{minusFirstMoney(center.stockValue, currency)}</Muted>
          ) : null}
        </View>
      </Pressable>
      <StorageCenterMenu
        center={center}
        disabled={offline}
        canEdit={rights.update}
        canArchive={rights.archive}
        {...changes}
      />
    </View>
  );
}

/**
 * The name may shrink, so a long one is cut to its single line and leaves room for the badge. The
 * pressable part takes all the width that the menu does not need, and has no padding on the side
 * of the menu.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 14,
    marginBottom: 8,
  },
  content: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 12,
    paddingLeft: 12,
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
  small: { fontSize: 13, lineHeight: 18 },
  figures: { alignItems: 'flex-end', gap: 2 },
});
