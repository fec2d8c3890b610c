import { StyleSheet, View } from 'react-native';
import type { StockTransferLine } from '../../state/records';
import {
  Icon,
  joined,
  Muted,
  quantityOrDash,
  StatusPill,
  Strong,
  SurfaceCard,
  useGlass,
} from '../../ui';
import { detailLineReceipt } from '../transferFigures';

/** One line of a transfer: what was sent, what arrived, and as which item. */
export function DetailLineRow({ line, status }: { line: StockTransferLine; status: string }) {
  const glass = useGlass();
  const { received, short, reason, note } = detailLineReceipt(line, status);
  const withUnit = (quantity: number) =>
    line.sourceUnit ? `${quantityOrDash(quantity)} ${line.sourceUnit}` : quantityOrDash(quantity);
  const why = [reason, note].filter(Boolean).join(': ');
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.row}>
        <ItemText
          name={line.sourceName || `Item #${line.sourceBusinessItemId}`}
          facts={joined(line.sourceSku, line.sourceUnit)}
        />
        <Strong color={glass.primarySoftFg}>{withUnit(line.quantity)}</Strong>
      </View>
      {line.destinationBusinessItemId ? (
        <View style={styles.row}>
          <Icon name="arrow-right" size={18} color={glass.mutedFg} />
          <ItemText
            name={line.destinationName || `Item #${line.destinationBusinessItemId}`}
            facts={joined(line.destinationSku, line.destinationUnit)}
          />
          {line.destinationItemCreated === true ? (
            <StatusPill icon="plus" label="New item" variant="pending" />
          ) : null}
        </View>
      ) : null}
      <Muted>
        {joined(
          `Sent: ${withUnit(line.quantity)}`,
          received !== null && `Received: ${withUnit(received)}`,
          short > 0 && `Short: ${withUnit(short)}`,
        )}
      </Muted>
      {why ? <Muted color={glass.dangerSoftFg}>{why}</Muted> : null}
    </SurfaceCard>
  );
}

const ItemText = ({ name, facts }: { name: string; facts: string }) => (
  <View style={styles.texts}>
    <Strong numberOfLines={2}>{name}</Strong>
    {facts ? <Muted numberOfLines={1}>{facts}</Muted> : null}
  </View>
);

const styles = StyleSheet.create({
  card: { padding: 14, gap: 8, marginBottom: 10 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  texts: { flex: 1, minWidth: 0 },
});
