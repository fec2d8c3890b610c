/*
 * Shows what a center holds of an item, as a compact row in the list view and as a fuller card
 * otherwise, and supplies the header for the rows. Header and row take their columns from the same
 * styles, so a width changed there moves both and they stay in line. Both must also get the same
 * `showCost`, or the value column appears in only one of them.
 */
import { StyleSheet, View } from 'react-native';
import type { StorageCenterItem } from '../../state/records';
import {
  Caps,
  joined,
  Muted,
  minusFirstMoney,
  PressableCard,
  plainQuantity,
  Strong,
  useGlass,
  type ViewMode,
} from '../../ui';

interface CenterItemCardProps {
  item: StorageCenterItem;
  currency: string;
  /**
   * 'list' gives the row; any other mode gives the card.
   */
  layout: ViewMode;
  /** Missing: the row is for reading only. */
  onPress?: (item: StorageCenterItem) => void;
  /**
   * Covers cost price and value together. The row has room for the value only.
   */
  showCost: boolean;
}

/** One item of a center, as a card or as a row of columns. */
export function CenterItemCard({ item, currency, layout, onPress, showCost }: CenterItemCardProps) {
  const glass = useGlass();
  // Shortened for display: '2.50' becomes '2.5', and an unreadable quantity becomes '0'.
  const quantity = plainQuantity(item.quantity);
  // Compared as a number because the quantity may come as a text: '0.00' is muted like 0, while a
  // negative quantity keeps the stronger color.
  const color = Number(item.quantity) === 0 ? glass.mutedFg : glass.primarySoftFg;
  const { businessItemName, businessItemSku, businessItemBarcode } = item;
  // Used on the card only, where 2.5 with the unit kg reads '2.5 kg'. The row leaves it out to
  // keep its narrow number column.
  const unit = item.businessItemMeasurementUnit;
  // A missing `onPress` is passed on as undefined instead of being wrapped, so a row for reading
  // gets no handler that would call nothing.
  return (
    <PressableCard
      onPress={onPress && (() => onPress(item))}
      style={layout === 'list' ? styles.row : styles.card}
    >
      {layout === 'list' ? (
        <View style={styles.line}>
          <View style={styles.texts}>
            <Strong numberOfLines={1}>{businessItemName}</Strong>
            {businessItemSku ? <Muted numberOfLines={1}>{businessItemSku}</Muted> : null}
          </View>
          <Strong color={color} style={styles.quantity}>
            {quantity}
          </Strong>
          {showCost ? (
            <Muted style={[styles.value, styles.small]}>
              {minusFirstMoney(item.value, currency)}
            </Muted>
          ) : null}
        </View>
      ) : (
        <>
          <View style={styles.line}>
            <View style={styles.texts}>
              <Strong numberOfLines={2}>{businessItemName}</Strong>
              <Muted numberOfLines={1}>{joined(businessItemSku, businessItemBarcode)}</Muted>
            </View>
            <Strong color={color} style={styles.large}>
              {unit ? `${quantity} ${unit}` : quantity}
            </Strong>
          </View>
          {showCost ? (
            <View style={styles.money}>
              <Muted>Cost {minusFirstMoney(item.costPrice, currency)}</Muted>
              <Muted>Value {minusFirstMoney(item.value, currency)}</Muted>
            </View>
          ) : null}
        </>
      )}
    </PressableCard>
  );
}

/** Over the rows of the list view. */
export const CenterItemColumns = ({ showCost }: { showCost: boolean }) => (
  <View style={[styles.line, styles.columns]}>
    <Caps style={styles.texts}>Item</Caps>
    <Caps style={styles.quantity}>Qty</Caps>
    {showCost ? <Caps style={styles.value}>Value</Caps> : null}
  </View>
);

/**
 * `columns` repeats the row's horizontal padding of 12; change one and the header no longer stands
 * over its figures. `texts` takes the width the number columns leave, and its minWidth of 0 lets a
 * long name be cut short instead of pushing them out.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, padding: 14, marginBottom: 10, gap: 6 },
  row: {
    borderWidth: 0,
    borderBottomWidth: 1,
    borderRadius: 0,
    paddingVertical: 10,
    paddingHorizontal: 12,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  money: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10 },
  columns: { paddingHorizontal: 12, paddingBottom: 6 },
  texts: { flex: 1, minWidth: 0 },
  quantity: { minWidth: 48, textAlign: 'right' },
  value: { minWidth: 92, textAlign: 'right' },
  small: { fontSize: 13 },
  large: { fontSize: 18 },
});
