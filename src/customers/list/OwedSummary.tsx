/*
 * Shows chips that switch between all customers and those in debt, with the total owed below them.
 * The caller holds the chosen filter and hears of a change through onFilter.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from 'react-native-paper';
import { useCurrency } from '../../state/openStore';
import type { Customer } from '../../state/records';
import { FilterChips, fonts, groupedMoney, useGlass } from '../../ui';
import { customersWhoOwe, totalOwed } from '../owing';

export type CustomerFilter = 'all' | 'owing';

interface Props {
  /**
   * The whole list, not the filtered one, because the counts and the total are taken from it.
   */
  customers: readonly Customer[];
  filter: CustomerFilter;
  onFilter: (filter: CustomerFilter) => void;
}

/** What the store is owed in all, and the way to those who owe it. */
export function OwedSummary({ customers, filter, onFilter }: Props) {
  const currency = useCurrency();
  const glass = useGlass();
  // With no known debt figure there is nothing to sum up, and an empty list ends here too. A debt
  // of 0 is known, so it keeps the summary on screen.
  if (customers.every(({ owes }) => owes == null)) return null;
  return (
    <View style={styles.summary}>
      <FilterChips
        value={filter}
        onChange={onFilter}
        options={[
          { value: 'all', label: `All customers (${customers.length})` },
          {
            value: 'owing',
            label: `Owes money (${customersWhoOwe(customers).length})`,
            icon: 'cash-clock',
          },
        ]}
      />
      <Text style={[styles.total, { color: glass.mutedFg }]}>
        Owed to you in all:{' '}
        <Text style={[styles.amount, { color: glass.warningSoftFg }]}>
          {groupedMoney(totalOwed(customers), currency)}
        </Text>
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  summary: { gap: 10, marginHorizontal: 16, marginBottom: 12 },
  total: { fontSize: 14, marginLeft: 4 },
  amount: { fontFamily: fonts.bold, fontSize: 16 },
});
