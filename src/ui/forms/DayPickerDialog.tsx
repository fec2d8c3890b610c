import { ThemeProvider, useTheme } from 'react-native-paper';
import { DatePickerModal, en, registerTranslation } from 'react-native-paper-dates';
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

registerTranslation('en', en);

export function DayPickerDialog({
  visible,
  day,
  lastDay,
  onPick,
  onDismiss,
}: DayPickerDialogProps) {
  const theme = useTheme<AppTheme>();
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
