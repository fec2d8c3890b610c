import { StyleSheet } from 'react-native';
import type { ShiftListFilter } from '../../server/services/payloads';
import { DayRangePicker, Field, IconButton, Segments, SurfaceCard, ThemedDropdown } from '../../ui';
import type { CashierChoice } from '../shiftRules';

const STATES = [
  { value: '', label: 'All' },
  { value: 'open', label: 'Open' },
  { value: 'closed', label: 'Closed' },
];

const ALL_CASHIERS: CashierChoice = { userId: '', name: 'All cashiers' };

interface ShiftFilterCardProps {
  filter: ShiftListFilter;
  onChange: (filter: ShiftListFilter) => void;
  /** Only for those who see other cashiers' shifts. */
  cashiers: readonly CashierChoice[] | null;
}

export function ShiftFilterCard({ filter, onChange, cashiers }: ShiftFilterCardProps) {
  const { startDate, endDate } = filter;
  return (
    <SurfaceCard style={styles.card}>
      <Segments
        wide
        value={filter.status ?? ''}
        onChange={(status) => onChange({ ...filter, status })}
        segments={STATES}
      />
      <DayRangePicker
        range={{ first: startDate ?? null, last: endDate ?? null }}
        onChange={({ first, last }) => onChange({ ...filter, startDate: first, endDate: last })}
      >
        {startDate || endDate ? (
          <IconButton
            icon="close-circle-outline"
            accessibilityLabel="Any day"
            style={styles.clear}
            onPress={() => onChange({ ...filter, startDate: null, endDate: null })}
          />
        ) : null}
      </DayRangePicker>
      {cashiers ? (
        <Field label="Cashier" style={styles.cashier}>
          <ThemedDropdown
            data={[ALL_CASHIERS, ...cashiers]}
            labelField="name"
            valueField="userId"
            value={filter.userId ?? ''}
            placeholder="All cashiers"
            onChange={({ userId }) => onChange({ ...filter, userId })}
          />
        </Field>
      ) : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  clear: { margin: 0 },
  cashier: { marginBottom: 0 },
});
