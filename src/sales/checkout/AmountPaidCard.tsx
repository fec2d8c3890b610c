import { StyleSheet, View } from 'react-native';
import { Text, TextInput } from 'react-native-paper';
import { fonts, groupedMoney, SurfaceCard, TextField, useGlass, ValueRows } from '../../ui';
import { PAID_NOW_TOO_MUCH } from './salePayment';
import { creditPreview } from './saleSummary';
import type { Payment } from './usePayment';

interface Props {
  payment: Payment;
  currency: string;
  onDone: () => void;
}

/** The money handed over now, and what follows: the change, or what goes on the customer's account. */
export function AmountPaidCard({ payment, currency, onDone }: Props) {
  const glass = useGlass();
  const { isCash, namedCustomer, total, paid, change } = payment;
  const label = isCash ? 'Amount paid' : 'Paid now (cash, optional)';
  return (
    <SurfaceCard>
      <TextField
        // Credit and cash are two fields: the one for cash asks for the keyboard.
        key={label}
        label={label}
        error={payment.paidTooMuch && PAID_NOW_TOO_MUCH}
        value={payment.typed}
        onChangeText={payment.type}
        onSubmitEditing={onDone}
        autoFocus={isCash}
        selectTextOnFocus
        keyboardType="decimal-pad"
        inputMode="decimal"
        returnKeyType="done"
        left={currency ? <TextInput.Affix text={currency} /> : undefined}
        contentStyle={styles.amount}
        style={styles.field}
      />
      {change === null ? null : (
        <View style={[styles.change, { backgroundColor: glass.successSoftBg }]}>
          <Text style={[styles.changeLabel, { color: glass.successSoftFg }]}>Change</Text>
          <Text style={[styles.changeAmount, { color: glass.successSoftFg }]}>
            {groupedMoney(change, currency)}
          </Text>
        </View>
      )}
      {!isCash && namedCustomer ? (
        <ValueRows
          rows={creditPreview({
            paid,
            total,
            customerName: namedCustomer.customerName,
            owesBefore: namedCustomer.owes,
            currency,
          })}
        />
      ) : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: 0 },
  amount: { fontFamily: fonts.bold, fontSize: 22 },
  change: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    borderRadius: 14,
    paddingHorizontal: 14,
    paddingVertical: 6,
    marginTop: 12,
  },
  changeLabel: { fontFamily: fonts.semiBold, fontSize: 15 },
  changeAmount: { fontFamily: fonts.bold, fontSize: 28 },
});
