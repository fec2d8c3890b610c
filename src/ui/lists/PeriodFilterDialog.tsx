/*
 * Lets the user choose a period, with two days of their own for a custom range. The choice lives
 * in the parent: each change goes out through onChoose and comes back as chosen, and the dialog
 * itself remembers only which day is being picked. While a day is picked, the day picker takes the
 * place of the filter dialog, which returns afterwards.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Dialog, Text } from 'react-native-paper';
import { Button } from '../buttons/Button';
import { SoftActionButton } from '../buttons/SoftActionButton';
import { DialogBody } from '../dialogs/DialogBody';
import { KeyboardAwareDialog } from '../dialogs/KeyboardAwareDialog';
import { DayPickerDialog } from '../forms/DayPickerDialog';
import { RadioRow } from '../forms/RadioRow';
import { useGlass } from '../theme';
import { endOfDay, type PeriodFilter, type PeriodOption, startOfDay } from './periods';

/**
 * Shown in this order.
 */
const CHOICES: { option: PeriodOption; label: string }[] = [
  { option: 'all', label: 'All' },
  { option: 'today', label: 'Today' },
  { option: 'week', label: 'This Week' },
  { option: 'month', label: 'This Month' },
  { option: 'custom', label: 'Custom Range' },
];

interface PeriodFilterDialogProps {
  visible: boolean;
  /** What is chosen in the dialog; the list follows it only when it is applied. */
  chosen: PeriodFilter;
  /**
   * Gets the whole filter, not just the changed part. Dates are carried along when the option
   * changes, so going from custom to week and back still finds them.
   */
  onChoose: (chosen: PeriodFilter) => void;
  /**
   * Carries no filter, so the parent has to apply the one it last got from onChoose.
   */
  onApply: () => void;
  /**
   * Nothing is undone here: what went out through onChoose stays with the parent unless it resets
   * it.
   */
  onDismiss: () => void;
}

export function PeriodFilterDialog({
  visible,
  chosen,
  onChoose,
  onApply,
  onDismiss,
}: PeriodFilterDialogProps) {
  const glass = useGlass();
  // Null while no day is being picked; otherwise it tells which end of the range the next day is
  // for.
  const [picking, setPicking] = useState<'start' | 'end' | null>(null);

  // The start goes through startOfDay and the end through endOfDay, so that a range picked as 3 to
  // 5 May takes in the whole of both days. Any value but 'start' counts as the end, which holds
  // because the day picker is visible only while picking is set.
  const pick = (day: Date) => {
    onChoose(
      picking === 'start'
        ? { ...chosen, startDate: startOfDay(day) }
        : { ...chosen, endDate: endOfDay(day) },
    );
    // Closes the day picker and brings the filter dialog back, as both hang on this one state.
    setPicking(null);
  };

  return (
    <>
      <KeyboardAwareDialog visible={visible && !picking} onDismiss={onDismiss}>
        <Dialog.Title>Filter</Dialog.Title>
        <DialogBody>
          <Text style={{ color: glass.mutedFg }}>Choose a Filter:</Text>
          <View role="radiogroup">
            {CHOICES.map(({ option, label }) => (
              <RadioRow
                key={option}
                label={label}
                chosen={chosen.option === option}
                onChoose={() => onChoose({ ...chosen, option })}
              />
            ))}
          </View>
          {chosen.option === 'custom' && (
            <View style={styles.range}>
              <SoftActionButton
                variant="ghost"
                icon="calendar-start"
                label={
                  chosen.startDate
                    ? `Start Date: ${chosen.startDate.toDateString()}`
                    : 'Pick Start Date'
                }
                onPress={() => setPicking('start')}
              />
              {chosen.startDate && (
                <SoftActionButton
                  variant="ghost"
                  icon="calendar-end"
                  label={
                    chosen.endDate ? `End Date: ${chosen.endDate.toDateString()}` : 'Pick End Date'
                  }
                  onPress={() => setPicking('end')}
                />
              )}
            </View>
          )}
        </DialogBody>
        <Dialog.Actions>
          <Button onPress={onDismiss}>Cancel</Button>
          <Button onPress={onApply}>Apply</Button>
        </Dialog.Actions>
      </KeyboardAwareDialog>
      <DayPickerDialog
        visible={picking !== null}
        onPick={pick}
        onDismiss={() => setPicking(null)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  range: { gap: 8, marginTop: 8 },
});
