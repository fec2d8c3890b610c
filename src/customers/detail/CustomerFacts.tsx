import { StyleSheet, View } from 'react-native';
import { finiteNumber } from '../../state/money';
import { useCurrency } from '../../state/openStore';
import type { Customer, CustomerStats } from '../../state/records';
import {
  DetailRow,
  dayMonthYear,
  groupedMoney,
  RecordSummary,
  SectionTitle,
  StatCard,
  StatusPill,
  SurfaceCard,
  saleDateTime,
  useGlass,
} from '../../ui';
import { customerIcon } from '../customerIcon';
import { customerCode } from '../customerTexts';
import { openingBalanceLabel, openingBalanceValue } from './openingBalance';

export const CustomerIdentity = ({
  customer,
  isWalkIn,
}: {
  customer: Customer;
  isWalkIn: boolean;
}) => (
  <RecordSummary
    icon={customerIcon(customer)}
    code={customerCode(customer)}
    title={customer.customerName}
    facts={[customer.customerCreatedAt && `Added on ${dayMonthYear(customer.customerCreatedAt)}`]}
  >
    {isWalkIn ? <StatusPill icon="star-outline" label="Default · cannot be changed" /> : null}
  </RecordSummary>
);

interface Props {
  customer: Customer;
  stats: CustomerStats | undefined;
  hasDebtView: boolean;
}

/** What the customer bought in all, and how to reach them. */
export function CustomerFacts({ customer, stats, hasDebtView }: Props) {
  const currency = useCurrency();
  const glass = useGlass();
  return (
    <>
      <View style={styles.stats}>
        <StatCard
          icon="receipt-text-outline"
          iconColor={glass.primarySoftFg}
          tileBg={glass.primarySoftBg}
          label="SALES"
          value={stats && finiteNumber(stats.salesCount)}
        />
        <StatCard
          icon="cash-multiple"
          iconColor={glass.successSoftFg}
          tileBg={glass.successSoftBg}
          label="TOTAL SPENT"
          value={stats && groupedMoney(stats.totalSpent, currency)}
        />
      </View>
      <SectionTitle>Details</SectionTitle>
      <SurfaceCard style={styles.details}>
        <DetailRow label="Phone" value={customer.customerPhone} divider={false} />
        <DetailRow label="Email" value={customer.customerEmail} />
        <DetailRow label="TPIN" value={customer.customerTpin} />
        <DetailRow label="Address" value={customer.customerAddress} />
        <DetailRow label="Last sale" value={saleDateTime(stats?.lastSaleAt)} />
        {hasDebtView && stats?.openingBalance != null ? (
          <DetailRow
            label={openingBalanceLabel(stats.openingBalanceAt)}
            value={openingBalanceValue(stats, currency)}
          />
        ) : null}
      </SurfaceCard>
    </>
  );
}

const styles = StyleSheet.create({
  stats: { flexDirection: 'row', gap: 12, marginBottom: 16 },
  details: { paddingVertical: 4 },
});
