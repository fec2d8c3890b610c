import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { saleCode } from '../../sales/checkout/saleSummary';
import { readNumber } from '../../state/readNumber';
import type { Amount, Sale } from '../../state/records';
import { setActiveSale } from '../../state/slices/saleSlice';
import { store } from '../../state/store';
import {
  FieldLabel,
  fonts,
  groupedMoney,
  RecordCard,
  recordTotal,
  StatusPill,
  saleDateTime,
  salePaymentLabel,
  useAppNavigation,
  useGlass,
} from '../../ui';

const STATUSES = {
  paid: { label: 'Paid', variant: 'success', icon: 'check' },
  part_paid: { label: 'Part paid', variant: 'pending', icon: 'clock-outline' },
  unpaid: { label: 'Unpaid', variant: 'danger', icon: 'alert-circle-outline' },
} as const;

const isStatus = (status: string | undefined): status is keyof typeof STATUSES =>
  status !== undefined && Object.hasOwn(STATUSES, status);

/** A sale as the customer's page shows it: what it came to, and what of it is still owed. */
export const CustomerSaleCard = memo(function CustomerSaleCard({
  sale,
  currency,
}: {
  sale: Sale;
  currency: string;
}) {
  const navigation = useAppNavigation();
  const glass = useGlass();
  const total = readNumber(sale.total) ?? recordTotal(sale.saleItems);
  const show = () => {
    store.dispatch(setActiveSale(sale));
    navigation.navigate('SaleScreen');
  };
  return (
    <RecordCard
      icon="cash-100"
      code={saleCode(sale.saleId) || `Sale • ${sale.saleId}`}
      lines={[
        [saleDateTime(sale.saleCreatedAt), sale.paymentMethod && salePaymentLabel(sale)]
          .filter(Boolean)
          .join(' • '),
      ]}
      tags={
        <>
          {isStatus(sale.status) ? <StatusPill {...STATUSES[sale.status]} /> : null}
          <View style={styles.figures}>
            <Figure label={currency ? `Total (${currency})` : 'Total'} value={total} />
            <Figure label="Paid" value={sale.paid} />
            <Figure
              label="Owes"
              value={sale.owes}
              color={(readNumber(sale.owes) ?? 0) > 0 ? glass.warningSoftFg : undefined}
            />
          </View>
        </>
      }
      onPress={show}
    />
  );
});

/** Left out when the service gives no amount. */
function Figure(props: { label: string; value?: Amount | null; color?: string }) {
  const { label, value, color } = props;
  const glass = useGlass();
  if (readNumber(value) === null) return null;
  return (
    <View style={styles.figure}>
      <FieldLabel style={styles.label}>{label}</FieldLabel>
      <Text style={[styles.value, { color: color ?? glass.titleColor }]}>
        {groupedMoney(value, '')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  figures: { flexDirection: 'row', flexWrap: 'wrap', width: '100%', columnGap: 12, rowGap: 4 },
  figure: { flexGrow: 1, minWidth: '28%' },
  label: { marginBottom: 0 },
  value: { fontFamily: fonts.bold, fontSize: 15 },
});
