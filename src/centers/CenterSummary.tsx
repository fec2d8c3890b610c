/*
 * Draws the summary of a storage center: its name with badges, its location, whatever the caller
 * adds, and a box of figures. It keeps no state and takes the currency from the open store. A part
 * whose data is missing is left out and takes no room.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCurrency } from '../state/openStore';
import type { StorageCenter } from '../state/records';
import { Badge, Icon, Muted, minusFirstMoney, Strong, useGlass } from '../ui';
import { isArchivedCenter, isPrimaryCenter } from './centerRecords';
import { PRIMARY_CENTER_NOTE } from './centerTexts';

interface CenterSummaryProps {
  center: StorageCenter;
  /**
   * Hides the stock value alone; the number of items shows either way.
   */
  showValue: boolean;
  /** Stands under the location. */
  children?: ReactNode;
}

/** What a center is, and how much it holds. */
export function CenterSummary({ center, showValue, children }: CenterSummaryProps) {
  const glass = useGlass();
  const currency = useCurrency();
  const { storageCenterName, storageCenterLocation, itemsInStock, stockValue } = center;
  // The whole box hangs on itemsInStock: without a count the value isn't shown either. The test is
  // for undefined, so an empty center still shows "0", and a stock value of 0 is shown too.
  return (
    <View style={styles.summary}>
      <View style={styles.head}>
        <Strong numberOfLines={2} style={styles.name}>
          {storageCenterName}
        </Strong>
        {isPrimaryCenter(center) ? <Badge icon="star-outline" label="Primary" /> : null}
        {isArchivedCenter(center) ? (
          <Badge icon="archive-outline" label="Archived" variant="muted" />
        ) : null}
      </View>
      {storageCenterLocation ? (
        <View style={styles.location}>
          <Icon name="map-marker-outline" size={16} color={glass.mutedFg} />
          <Muted numberOfLines={1} style={styles.start}>
            {storageCenterLocation}
          </Muted>
        </View>
      ) : null}
      {children}
      {isPrimaryCenter(center) ? <Muted>{PRIMARY_CENTER_NOTE}</Muted> : null}
      {itemsInStock === undefined ? null : (
        <View style={[styles.figures, { backgroundColor: glass.iconTileBg }]}>
          <Figure value={String(itemsInStock)} label="items in stock" />
          {showValue && stockValue !== undefined ? (
            <Figure value={minusFirstMoney(stockValue, currency)} label="stock value" />
          ) : null}
        </View>
      )}
    </View>
  );
}

/**
 * Takes finished text, so counts and money are formatted by the caller.
 */
const Figure = ({ value, label }: { value: string; label: string }) => (
  <View style={styles.figure}>
    <Strong style={styles.value}>{value}</Strong>
    <Muted style={styles.caption}>{label}</Muted>
  </View>
);

/**
 * The name's automatic right margin pushes the badges to the far edge. Two figures share a line
 * from an inner width of 232, which is 110 + 12 + 110; below that the second one wraps.
 */
const styles = StyleSheet.create({
  summary: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', flexWrap: 'wrap', gap: 8 },
  name: { flexShrink: 1, marginRight: 'auto', fontSize: 17 },
  location: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  start: { flex: 1 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', borderRadius: 12, padding: 12, gap: 12 },
  // A long amount goes to a line of its own.
  figure: { flexGrow: 1, minWidth: 110 },
  value: { fontSize: 18 },
  caption: { fontSize: 12, lineHeight: 16 },
});
