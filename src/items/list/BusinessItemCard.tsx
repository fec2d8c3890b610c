import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useCurrency } from '../../state/openStore';
import type { BusinessItem } from '../../state/records';
import { fonts, IconTile, paddedId, useGlass } from '../../ui';
import { sellingPriceText } from '../businessItem';
import { useBusinessItemLabels } from '../useBusinessItemLabels';

interface BusinessItemCardProps {
  businessItem: BusinessItem;
  /** Without it the card only shows the item. */
  onBusinessItemClicked?: (item: BusinessItem) => void;
}

/** An item as a row of a list. Amounts are shown as they are stored. */
export const BusinessItemCard = memo(function BusinessItemCard({
  businessItem: item,
  onBusinessItemClicked,
}: BusinessItemCardProps) {
  const glass = useGlass();
  const { singularTitle } = useBusinessItemLabels();
  const currency = useCurrency();
  const muted = { color: glass.mutedFg };
  return (
    <Pressable
      accessibilityRole={onBusinessItemClicked ? 'button' : undefined}
      disabled={!onBusinessItemClicked}
      android_ripple={{ color: glass.surfaceBorder }}
      onPress={() => onBusinessItemClicked?.(item)}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
      ]}
    >
      <IconTile icon="inbox-multiple" size={42} iconSize={22} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.code, muted]}>
          {`${singularTitle} • ${paddedId(item.businessItemId)}`}
        </Text>
        <Text numberOfLines={2} style={[styles.name, { color: glass.titleColor }]}>
          {item.businessItemName}
        </Text>
        <View style={styles.ends}>
          <Text numberOfLines={1} style={[styles.line, styles.start, muted]}>
            {`Reorder: ${item.businessItemStockLevelWarningQty ?? ''}`}
          </Text>
          <Text style={[styles.line, muted]}>
            {`${item.stockLevel ?? ''} ${item.businessItemMeasurementUnit ?? ''}`}
          </Text>
        </View>
        <Text style={[styles.price, { color: glass.titleColor }]}>
          {sellingPriceText(currency, item)}
        </Text>
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderRadius: 18,
    marginHorizontal: 16,
    marginBottom: 10,
    overflow: 'hidden',
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
  code: {
    fontFamily: fonts.semiBold,
    fontSize: 11,
    letterSpacing: 0.4,
    textTransform: 'uppercase',
  },
  name: { fontFamily: fonts.bold, fontSize: 15 },
  ends: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  start: { flex: 1 },
  line: { fontSize: 12.5, lineHeight: 17 },
  price: { fontFamily: fonts.bold, fontSize: 15, textAlign: 'right' },
});
