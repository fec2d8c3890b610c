/*
 * Draws an item as a card with its picture on top and its name, prices and stock below.
 * useItemPicture supplies the picture's address; while there is none, or after the image failed to
 * load, an icon takes its place. cardStock words the stock and says whether it is low, and
 * holdsStock decides whether a low level may colour the chip. The only state of the card itself is
 * the address that failed.
 */
import { memo, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { RecordId } from '../../state/ids';
import type { BusinessItem } from '../../state/records';
import { fonts, Icon, Pressable, pillTone, useGlass } from '../../ui';
import { costPriceText, holdsStock, sellingPriceText } from '../businessItem';
import { useItemPicture } from '../itemPictures';
import { cardStock } from './cardStock';

interface BusinessItemGridCardProps {
  businessItem: BusinessItem;
  currency: string;
  /** Where its picture is looked up; none while offline. */
  storeId: RecordId | null;
  showCost: boolean;
  /**
   * A changed number makes the card ask for its picture again, but the lookups are shared and
   * kept. Unless forgetItemPictures has emptied them first, the same answer comes back.
   */
  pictureRound: number;
  onBusinessItemClicked: (item: BusinessItem) => void;
}

/** An item as a card with its picture. Amounts are shown as they are stored. */
export const BusinessItemGridCard = memo(function BusinessItemGridCard({
  businessItem: item,
  currency,
  storeId,
  showCost,
  pictureRound,
  onBusinessItemClicked,
}: BusinessItemGridCardProps) {
  const glass = useGlass();
  const address = useItemPicture(storeId, item.businessItemId, pictureRound);
  // Keeps the address and not just a flag: when the card gets another item or a new address, the
  // two no longer match and the new picture is tried. The same address is not tried again while
  // the mark stands.
  const [failedAddress, setFailedAddress] = useState<string>();
  const cost = showCost ? costPriceText(item.businessItemCostPrice) : null;
  const stock = cardStock(item.stockLevel, item.businessItemStockLevelWarningQty);
  // The dash is what cardStock returns for an unknown stock, and the two must stay the same
  // character. A stock of 5 with unit "KG" reads "5 KG"; an unknown one reads just "—".
  const unit = stock.text === '—' ? '' : item.businessItemMeasurementUnit;
  // With stock 3 and a warning level of 5 the item is low and gets the 'pending' tone. A warning
  // of 0 or none never counts as low, and an item that holds no stock stays neutral whatever its
  // numbers.
  const chip = pillTone(glass, stock.low && holdsStock(item) ? 'pending' : 'neutral');
  const muted = { color: glass.mutedFg };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={item.businessItemName}
      onPress={() => onBusinessItemClicked(item)}
      style={({ pressed }) => [
        styles.card,
        { backgroundColor: glass.surface, borderColor: glass.surfaceBorder },
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.picture, { backgroundColor: glass.iconTileBg }]}>
        {address && address !== failedAddress ? (
          <Image
            // Of a recycled card, the last item's picture must not stand in for this one's.
            key={address}
            source={{ uri: address }}
            alt=""
            resizeMode="cover"
            // Decoded at the card's size: whole photos would fill a cheap phone's memory.
            resizeMethod="resize"
            onError={() => setFailedAddress(address)}
            style={styles.fill}
          />
        ) : (
          <Icon name="image-outline" size={34} color={glass.mutedFg} />
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[styles.name, { color: glass.titleColor }]}>
          {item.businessItemName}
        </Text>
        <Text style={[styles.price, { color: glass.titleColor }]}>
          {sellingPriceText(currency, item)}
        </Text>
        {cost ? <Text style={[styles.small, muted]}>{`Cost ${currency} ${cost}`}</Text> : null}
        <View style={styles.stock}>
          <Text
            numberOfLines={1}
            style={[styles.chip, { color: chip.fg, backgroundColor: chip.bg }]}
          >
            {[stock.text, unit].filter(Boolean).join(' ')}
          </Text>
          <Text style={[styles.small, muted]}>in stock</Text>
        </View>
      </View>
    </Pressable>
  );
});

/**
 * In `stock`, marginTop 'auto' pushes the line to the bottom of the stretched `texts`, so cards of
 * equal height line up however long their names are. The card's overflow 'hidden' cuts the picture
 * to the rounded corners.
 */
const styles = StyleSheet.create({
  card: { flex: 1, borderWidth: 1, borderRadius: 18, overflow: 'hidden' },
  pressed: { opacity: 0.85 },
  picture: { height: 110, alignItems: 'center', justifyContent: 'center' },
  fill: { width: '100%', height: '100%' },
  texts: { flex: 1, padding: 12, gap: 4 },
  name: { fontFamily: fonts.semiBold, fontSize: 14, lineHeight: 19 },
  price: { fontFamily: fonts.bold, fontSize: 15 },
  small: { fontSize: 12 },
  stock: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    marginTop: 'auto',
    paddingTop: 4,
  },
  chip: {
    fontFamily: fonts.bold,
    fontSize: 12,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: 999,
    overflow: 'hidden',
  },
});
