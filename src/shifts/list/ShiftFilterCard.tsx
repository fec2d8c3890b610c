import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { IconButton } from 'react-native-paper';
import type { ShiftListFilter } from '../../server/services/payloads';
import { DayPickerDialog, Field, Segments, SurfaceCard, ThemedDropdown } from '../../ui';
import type { CashierChoice } from '../shiftRules';
import { dayOf } from '../shiftTexts';
import { DateButton } from './DateButton';
import { withFirstDay, withLastDay } from './shiftFilter';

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

/** Narrows the list of shifts by state, days and cashier. */
export function ShiftFilterCard({ filter, onChange, cashiers }: ShiftFilterCardProps) {
  const [picking, setPicking] = useState<'first' | 'last' | null>(null);
  const { startDate, endDate } = filter;
  const pick = (date: Date) => {
    const withDay = picking === 'first' ? withFirstDay : withLastDay;
    onChange(withDay(filter, dayOf(date)));
    setPicking(null);
  };
  return (
    <SurfaceCard style={styles.card}>
      <Segments
        wide
        value={filter.status ?? ''}
        onChange={(status) => onChange({ ...filter, status })}
        segments={STATES}
      />
      <View style={styles.days}>
        <DateButton label="From" day={startDate} onPress={() => setPicking('first')} />
        <DateButton label="To" day={endDate} onPress={() => setPicking('last')} />
        {startDate || endDate ? (
          <IconButton
            icon="close-circle-outline"
            accessibilityLabel="Any day"
            style={styles.clear}
            onPress={() => onChange({ ...filter, startDate: null, endDate: null })}
          />
        ) : null}
      </View>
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
      <DayPickerDialog
        visible={picking !== null}
        lastDay={new Date()}
        onPick={pick}
        onDismiss={() => setPicking(null)}
      />
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12 },
  days: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  clear: { margin: 0 },
  cashier: { marginBottom: 0 },
});
