import { StyleSheet, View } from 'react-native';
import { counted } from '../../state/counted';
import { sameAsNumbers } from '../../state/ids';
import { finiteNumber } from '../../state/money';
import type { StockTransfer } from '../../state/records';
import {
  Icon,
  localDateTimeText,
  Muted,
  quantityOrDash,
  StatusPill,
  Strong,
  SurfaceCard,
  useGlass,
} from '../../ui';
import { SummaryRow } from '../sending/PreviewCards';
import { lostInTransitText } from '../transferFigures';
import { transferDirectionLabel, transferPeopleLines, transferStatusChip } from '../transferTexts';

interface TransferSummaryProps {
  transfer: StockTransfer;
  storeId: number;
  /** What was lost on the way is for the owner. */
  showLoss: boolean;
}

const totalText = ({ lines }: StockTransfer): string => {
  const sum = lines.reduce((total, { quantity }) => total + finiteNumber(quantity), 0);
  return `${quantityOrDash(sum)} units, ${counted(lines.length, 'item')}`;
};

export function TransferSummary({ transfer, storeId, showLoss }: TransferSummaryProps) {
  const glass = useGlass();
  const isOut = sameAsNumbers(transfer.fromStoreId, storeId);
  const lost = showLoss ? lostInTransitText(transfer.lines) : null;
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.head}>
        <StatusPill {...transferStatusChip(transfer.stockTransferStatus)} />
        <View style={styles.direction}>
          <Icon
            name={isOut ? 'arrow-top-right' : 'arrow-bottom-left'}
            size={16}
            color={glass.mutedFg}
          />
          <Muted>{transferDirectionLabel(isOut ? 'out' : 'in')}</Muted>
        </View>
      </View>
      <SummaryRow label="From" value={transfer.fromStoreName || '—'} />
      <SummaryRow label="To" value={transfer.toStoreName || '—'} />
      {transfer.stockTransferStatus === 'legacy' ? null : (
        <SummaryRow label="Total" value={totalText(transfer)} />
      )}
      {transfer.notes ? <SummaryRow label="Notes" value={transfer.notes} /> : null}
      {transferPeopleLines(transfer, localDateTimeText).map((line) => (
        <Muted key={line}>{line}</Muted>
      ))}
      {lost ? <Strong color={glass.dangerSoftFg}>{lost}</Strong> : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  direction: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
