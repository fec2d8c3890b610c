import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { DatePickerModalContent, enGB, registerTranslation } from 'react-native-paper-dates';
import { DialogBody } from '../dialogs/DialogBody';
import { KeyboardAwareDialog } from '../dialogs/KeyboardAwareDialog';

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

/** The kit's own dialog can't be scrolled where a phone lies on its side. */
function DayPicker({ visible, ...calendar }: DayPickerDialogProps) {
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={calendar.onDismiss} style={styles.dialog}>
      <DialogBody style={styles.body} contentContainerStyle={styles.calendar}>
        <Calendar {...calendar} />
      </DialogBody>
    </KeyboardAwareDialog>
  );
}

function Calendar({ day, lastDay, onPick, onDismiss }: Omit<DayPickerDialogProps, 'visible'>) {
  // Typed days are read in the order in which the app writes them.
  useState(() => registerTranslation('en-GB', enGB));
  // The kit takes another date, even an equal one, for a new choice, and forgets the user's.
  const [date] = useState(() => day ?? new Date());
  return (
    <DatePickerModalContent
      mode="single"
      locale="en-GB"
      startWeekOnMonday
      disableSafeTop
      disableStatusBar
      date={date}
      validRange={{ endDate: lastDay }}
      onConfirm={(picked) => (picked.date ? onPick(picked.date) : onDismiss())}
      onDismiss={onDismiss}
    />
  );
}

const styles = StyleSheet.create({
  // Seven days in a row need all of a small phone's width.
  dialog: { width: '97%', marginHorizontal: 0, overflow: 'hidden' },
  body: { marginTop: 0 },
  // Room for a month of six weeks.
  calendar: { height: 580, paddingHorizontal: 0, paddingBottom: 0 },
});
