/*
 * Draws one sale of a shift as a row, with its id, time, payment and customer on the left and its
 * total on the right. An empty customer name counts as a walk-in customer.
 */
import { StyleSheet, View } from 'react-native';
import type { ShiftSale } from '../../state/records';
import {
  Caps,
  Muted,
  minusFirstMoney,
  paddedId,
  Strong,
  salePaymentLabel,
  useGlass,
  WALK_IN_CUSTOMER_NAME,
} from '../../ui';
import { clockTime } from '../shiftTexts';

interface ShiftSaleRowProps {
  sale: ShiftSale;
  currency: string;
  /** Has no line above it. */
  first: boolean;
}

/**
 * Each row but the first draws its own top border, so a list has lines between its rows and none
 * above.
 */
export function ShiftSaleRow({ sale, currency, first }: ShiftSaleRowProps) {
  const glass = useGlass();
  return (
    <View style={[styles.row, !first && { borderTopWidth: 1, borderTopColor: glass.divider }]}>
      <View style={styles.texts}>
        <Caps>{`Sale • ${paddedId(sale.saleId)}  ${clockTime(sale.saleCreatedAt)}`}</Caps>
        <Muted>{`${salePaymentLabel(sale)} • ${sale.customerName || WALK_IN_CUSTOMER_NAME}`}</Muted>
      </View>
      <Strong>{minusFirstMoney(sale.saleTotal, currency)}</Strong>
    </View>
  );
}

/**
 * The texts take the width that the total leaves.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  texts: { flex: 1, gap: 2 },
});
