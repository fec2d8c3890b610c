import { useRef, useState } from 'react';
import { ThemeProvider, useTheme } from 'react-native-paper';
import { DatePickerModal, en, registerTranslation } from 'react-native-paper-dates';
import { useBrowserBack } from '../dialogs/useBrowserBack';
import { type AppTheme, onDialogs } from '../theme';

interface DayPickerDialogProps {
  visible: boolean;
  /** The day marked and shown first; today when not given. */
  day?: Date | null;
  /** No later day can be picked. */
  lastDay?: Date;
  onPick: (day: Date) => void;
  onDismiss: () => void;
}

/** The calendar's code runs when it first opens, not with every list that offers it. */
export function DayPickerDialog(props: DayPickerDialogProps) {
  const opened = useRef(false);
  opened.current ||= props.visible;
  return opened.current ? <DayPicker {...props} /> : null;
}

function DayPicker({ visible, day, lastDay, onPick, onDismiss }: DayPickerDialogProps) {
  useState(() => registerTranslation('en', en));
  const theme = useTheme<AppTheme>();
  useBrowserBack(visible, onDismiss);
  return (
    <ThemeProvider theme={onDialogs(theme)}>
      <DatePickerModal
        mode="single"
        locale="en"
        startWeekOnMonday
        visible={visible}
        date={day ?? new Date()}
        validRange={{ endDate: lastDay }}
        onConfirm={({ date }) => (date ? onPick(date) : onDismiss())}
        onDismiss={onDismiss}
      />
    </ThemeProvider>
  );
}
