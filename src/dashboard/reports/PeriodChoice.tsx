/*
 * Lets the user choose the period of a report and, for a custom one, its two days through a single
 * shared day picker. The choices belong to the parent and change only through choose; the one
 * state held here is which end of the range is being picked. The end date is offered once a start
 * date exists, but the order of the two days isn't checked here: dateRangePayload refuses a range
 * that runs backwards.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button, type CustomRange, DayPickerDialog, Muted } from '../../ui';
import { OptionChips } from './OptionChips';
import { daysOfPeriod, REPORT_PERIODS } from './reportPeriod';
import type { ReportChoices } from './reportRequest';

interface PeriodChoiceProps {
  choices: ReportChoices;
  choose: (changes: Partial<ReportChoices>) => void;
}

/** The days of a report: a usual period, or a first and a last day. */
export function PeriodChoice({ choices: { period, range }, choose }: PeriodChoiceProps) {
  // Doubles as the dialog's visibility and as the key of the range that the picked day is written
  // to.
  const [picking, setPicking] = useState<keyof CustomRange | null>(null);
  const { startDate, endDate } = range;
  const days = daysOfPeriod(period);
  return (
    <>
      <OptionChips
        label="Select Time"
        options={REPORT_PERIODS}
        value={period}
        onChange={(chosen) => choose({ period: chosen })}
      />
      {days ? <Muted style={styles.days}>{days}</Muted> : null}
      {period === 'custom' ? (
        <DateButton
          label={`Starting Date • ${startDate?.toDateString() ?? 'Tap to Pick Start Date'}`}
          onPress={() => setPicking('startDate')}
        />
      ) : null}
      {period === 'custom' && startDate ? (
        <DateButton
          label={`Ending Date • ${endDate?.toDateString() ?? 'Tap to Pick End Date'}`}
          onPress={() => setPicking('endDate')}
        />
      ) : null}
      <DayPickerDialog
        visible={picking !== null}
        onDismiss={() => setPicking(null)}
        onPick={(day) => {
          // The spread keeps the other end of the range, since choose receives the whole range as
          // one value.
          if (picking) choose({ range: { ...range, [picking]: day } });
          setPicking(null);
        }}
      />
    </>
  );
}

const DateButton = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Button mode="outlined" icon="calendar" onPress={onPress} style={styles.date}>
    {label}
  </Button>
);

const styles = StyleSheet.create({
  date: { marginBottom: 14 },
  days: { marginTop: -8, marginBottom: 14 },
});
