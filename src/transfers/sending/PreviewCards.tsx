import { StyleSheet, View } from 'react-native';
import type { TransferPreview } from '../../server/services/payloads';
import { Muted, quantityOrDash, Strong, SurfaceCard, useGlass } from '../../ui';

/** A label with its value beside it. */
export const SummaryRow = ({ label, value }: { label: string; value: string | number }) => (
  <View style={styles.row}>
    <Muted style={styles.label}>{label}</Muted>
    <Strong style={styles.value}>{value}</Strong>
  </View>
);

interface PreviewLineRowProps {
  line: TransferPreview['lines'][number];
  /** What the transfer does to the stock. */
  showStock: boolean;
}

/** One line of the transfer as the service has checked it. */
export function PreviewLineRow({ line, showStock }: PreviewLineRowProps) {
  const glass = useGlass();
  const quantity = quantityOrDash(line.quantity);
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.row}>
        <View style={styles.value}>
          <Strong>{line.sourceName}</Strong>
          {line.sourceSku ? <Muted numberOfLines={1}>{line.sourceSku}</Muted> : null}
        </View>
        <Strong color={glass.primarySoftFg}>
          {line.sourceUnit ? `${quantity} ${line.sourceUnit}` : quantity}
        </Strong>
      </View>
      {showStock ? (
        <Muted>{`On hand ${quantityOrDash(line.onHand)} → ${quantityOrDash(line.onHandAfter)} after`}</Muted>
      ) : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 4, marginBottom: 10 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  label: { width: 88 },
  value: { flex: 1, minWidth: 0 },
});
