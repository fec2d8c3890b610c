import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import type { CustomerPayment } from '../../state/records';
import {
  FieldLabel,
  fonts,
  groupedMoney,
  IconButton,
  SurfaceCard,
  saleDateTime,
  useGlass,
} from '../../ui';
import { paidOffLines } from '../payment/paidOff';

interface Props {
  payment: CustomerPayment;
  currency: string;
  onDelete?: () => void;
}

export function CustomerPaymentCard({ payment, currency, onDelete }: Props) {
  const glass = useGlass();
  const muted = { color: glass.mutedFg };
  const { code, createdAt, methodLabel, receivedByName } = payment;
  const paidOff = paidOffLines(payment.allocations);
  const note = payment.note?.trim();
  return (
    <SurfaceCard style={styles.card}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Text style={[styles.amount, { color: glass.titleColor }]}>
            {groupedMoney(payment.amount, currency)}
          </Text>
          <Text numberOfLines={2} style={muted}>
            {[code, saleDateTime(createdAt), methodLabel].filter(Boolean).join(' • ')}
          </Text>
          {receivedByName ? <Text style={muted}>{`By ${receivedByName}`}</Text> : null}
        </View>
        {onDelete ? (
          <IconButton
            icon="trash-can-outline"
            iconColor={glass.dangerSoftFg}
            accessibilityLabel={`Delete payment ${code}`}
            onPress={onDelete}
            style={styles.delete}
          />
        ) : null}
      </View>
      {paidOff.length > 0 ? (
        <View style={[styles.paidOff, { borderTopColor: glass.divider }]}>
          <FieldLabel style={styles.label}>Paid off</FieldLabel>
          {paidOff.map((line) => (
            <Text key={line} style={{ color: glass.titleColor }}>
              {line}
            </Text>
          ))}
        </View>
      ) : null}
      {note ? <Text style={[styles.note, muted]}>{note}</Text> : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'flex-start' },
  texts: { flex: 1, gap: 2 },
  amount: { fontFamily: fonts.bold, fontSize: 17 },
  delete: { margin: 0, marginTop: -6, marginRight: -8 },
  paidOff: { borderTopWidth: 1, paddingTop: 8, gap: 2 },
  label: { marginBottom: 2 },
  note: { fontStyle: 'italic' },
});
