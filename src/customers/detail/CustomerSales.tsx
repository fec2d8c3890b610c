import { StyleSheet, View } from 'react-native';
import { finiteNumber } from '../../state/money';
import { useCurrency } from '../../state/openStore';
import { FilterChips, Muted, SoftActionButton, SurfaceCard, useNetworkStatus } from '../../ui';
import { CustomerSaleCard } from './CustomerSaleCard';
import type { CustomerAccount } from './useCustomerAccount';

/** The customer's sales, those with a debt by themselves where there is one. */
export function CustomerSales({ account }: { account: CustomerAccount }) {
  const currency = useCurrency();
  const { isOffline } = useNetworkStatus();
  const { stats, hasDebtView, owing, unsent, sales } = account;
  const allPaid = unsent.length > 0 ? 'Every other sale is paid.' : 'Every sale is paid.';
  const loading = sales.running !== null;
  return (
    <>
      {hasDebtView ? (
        <FilterChips
          value={owing ? 'owing' : 'all'}
          onChange={(filter) => account.setOnlyOwing(filter === 'owing')}
          options={[
            { value: 'owing', label: `Not fully paid (${finiteNumber(stats?.owingSales)})` },
            { value: 'all', label: 'All sales' },
          ]}
          style={styles.chips}
        />
      ) : null}
      {owing ? (
        <Muted style={styles.note}>Oldest first, so the oldest debt shows on top.</Muted>
      ) : null}
      {sales.page > 0 && sales.rows.length === 0 && !loading && !sales.error ? (
        <SurfaceCard>
          <Muted>{owing ? allPaid : 'No sales for this customer yet.'}</Muted>
        </SurfaceCard>
      ) : null}
      <View style={styles.cards}>
        {sales.rows.map((sale) => (
          <CustomerSaleCard key={sale.saleId} sale={sale} currency={currency} />
        ))}
      </View>
      {sales.hasMore ? (
        <SoftActionButton
          icon="chevron-down"
          label={loading ? 'Loading…' : 'Show more sales'}
          variant="ghost"
          busy={loading}
          disabled={isOffline}
          onPress={sales.error ? sales.retry : sales.showMore}
        />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  // The cards bring the margins of a list that fills the screen.
  cards: { marginHorizontal: -16 },
  chips: { marginBottom: 12 },
  note: { marginLeft: 4, marginBottom: 10 },
});
