/*
 * Lists a sale's lines with their totals, and offers a return while there is something left to
 * return. The line texts and `canReturn` come from `openSaleView`, while `nothingLeftText` judges
 * the sale against the returns in the store. The button only hands the sale to `onReturn`.
 */
import { StyleSheet, View } from 'react-native';
import { useCurrency } from '../../state/openStore';
import type { Sale } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { Caps, Muted, SoftActionButton, Strong } from '../../ui';
import { openSaleView } from './openSale';
import { nothingLeftText } from './returnLines';

interface Props {
  sale: Sale;
  onReturn: (sale: Sale) => void;
}

/** A sale's items, and the way to their return. */
export function OpenSaleItems({ sale, onReturn }: Props) {
  const { lines, emptyText, canReturn, totalHeading } = openSaleView(sale, useCurrency());
  const earlier = useAppSelector((state) => state.salesReturns.salesReturns);
  // A text here takes the place of the button, even when `canReturn` is true.
  const nothingLeft = nothingLeftText(sale, earlier);
  // Must stay below the hook calls above, which React needs in the same order at every render.
  if (emptyText) return <Muted>{emptyText}</Muted>;
  return (
    <View style={styles.items}>
      <View style={styles.ends}>
        <Caps>Item</Caps>
        <Caps>{totalHeading}</Caps>
      </View>
      {lines.map(({ key, name, detail, total }) => (
        <View key={key}>
          <View style={styles.ends}>
            <Strong numberOfLines={2} style={styles.name}>
              {name}
            </Strong>
            <Strong>{total}</Strong>
          </View>
          <Muted>{detail}</Muted>
        </View>
      ))}
      {nothingLeft ? (
        <Strong>{nothingLeft}</Strong>
      ) : canReturn ? (
        <SoftActionButton
          icon="keyboard-return"
          label="Return items from this sale"
          onPress={() => onReturn(sale)}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  items: { gap: 10 },
  ends: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { flex: 1 },
});
