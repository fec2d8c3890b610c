import { StyleSheet, View } from 'react-native';
import { useCurrency } from '../../state/openStore';
import { Caps, Icon, Strong, SurfaceCard, useGlass } from '../../ui';
import { amountPreview } from './expenseForm';

interface ExpenseFormHeadProps {
  caption: string;
  /** What is typed so far. */
  amount: string;
  /** Stands in the amount's place until one is typed. */
  idleText: string;
}

/** Shows the amount as it will be recorded. */
export function ExpenseFormHead({ caption, amount, idleText }: ExpenseFormHeadProps) {
  const glass = useGlass();
  const preview = amountPreview(amount, useCurrency());
  return (
    <SurfaceCard style={styles.head}>
      <View style={[styles.tile, { backgroundColor: glass.dangerSoftBg }]}>
        <Icon name="cash-minus" size={24} color={glass.dangerSoftFg} />
      </View>
      <View style={styles.texts}>
        <Caps>{caption}</Caps>
        <Strong style={styles.amount}>{preview ?? idleText}</Strong>
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  tile: { width: 48, height: 48, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  amount: { fontSize: 17 },
});
