import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { unsentSalesOf } from '../../offline/offlineSales';
import { useCurrency, useOpenStoreId } from '../../state/openStore';
import type { StoreStatistics } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { countLabel, FittingText, fonts, Icon, type IconName } from '../../ui';
import { salesAmountText } from './figures';

interface MonthCardProps {
  statistics: StoreStatistics | null;
  syncing: boolean;
}

/** This month's sales. It keeps its dark ground in both themes. */
export function MonthCard({ statistics, syncing }: MonthCardProps) {
  const count = statistics?.totalSalesThisMonth;
  const month = new Date().toLocaleString(undefined, { month: 'long' });
  const storeId = useOpenStoreId();
  // The figures are the service's, which doesn't know of these yet.
  const unsent = useAppSelector(({ offline }) => unsentSalesOf(offline.rows, storeId).length);
  const [icon, state]: [IconName, string] = syncing
    ? ['sync', 'Syncing…']
    : unsent > 0
      ? ['cloud-upload-outline', `${unsent} unsent`]
      : ['cloud-check-outline', 'Synced'];
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <Text style={styles.label}>{`Sales · ${month} ${new Date().getFullYear()}`}</Text>
        <View style={styles.pill}>
          <Icon name={icon} size={14} color="#fff" />
          <Text style={styles.pillText}>{state}</Text>
        </View>
      </View>
      <FittingText style={styles.amount}>
        {salesAmountText(statistics?.totalSalesAmountThisMonth, useCurrency())}
      </FittingText>
      <Text
        style={styles.sub}
      >{`${count == null ? '— sales' : countLabel(Number(count), 'sale', 'sales')} this month`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { backgroundColor: '#0F1B2D', borderRadius: 22, padding: 18, gap: 4, marginBottom: 12 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 10 },
  label: {
    flexShrink: 1,
    fontFamily: fonts.semiBold,
    fontSize: 12,
    letterSpacing: 0.5,
    textTransform: 'uppercase',
    color: 'rgba(255,255,255,0.65)',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    borderRadius: 999,
    paddingHorizontal: 10,
    paddingVertical: 4,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
  pillText: { fontFamily: fonts.semiBold, fontSize: 12, color: '#fff' },
  amount: { fontFamily: fonts.headingExtraBold, fontSize: 38, lineHeight: 50, color: '#fff' },
  sub: { fontFamily: fonts.medium, fontSize: 14, color: 'rgba(255,255,255,0.7)' },
});
