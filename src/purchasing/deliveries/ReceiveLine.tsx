import { StyleSheet, View } from 'react-native';
import type { PurchaseItem } from '../../state/records';
import { Icon, Muted, plainQuantity, Strong, SurfaceCard, TextField, useGlass } from '../../ui';
import { lineName, overLimitText } from './deliveryTexts';
import { outstandingOf, receivedOf } from './receivedQuantities';

interface ReceiveLineProps {
  line: PurchaseItem;
  status: string | undefined;
  /** What arrived now, as typed. */
  text: string;
  onType: (typed: string) => void;
}

/** How much of one purchased item has arrived. */
export function ReceiveLine({ line, status, text, onType }: ReceiveLineProps) {
  const glass = useGlass();
  return (
    <SurfaceCard style={styles.card}>
      <Strong numberOfLines={3}>{lineName(line)}</Strong>
      <Muted>
        {`Ordered ${plainQuantity(line.itemQuantity)} · Received ${receivedOf(line, status)}`}
      </Muted>
      {outstandingOf(line, status) > 0 ? (
        <TextField
          label="Received now"
          value={text}
          onChangeText={onType}
          error={overLimitText(line, text, status)}
          selectTextOnFocus
          keyboardType="decimal-pad"
          inputMode="decimal"
          style={styles.field}
        />
      ) : (
        <View style={styles.done}>
          <Icon name="check-circle" size={18} color={glass.successSoftFg} />
          <Muted color={glass.successSoftFg}>All received</Muted>
        </View>
      )}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  field: { marginTop: 8, marginBottom: 0 },
  done: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 4 },
});
