import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { DatePickerModalContent, en, registerTranslation } from 'react-native-paper-dates';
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
function DayPicker({ visible, day, lastDay, onPick, onDismiss }: DayPickerDialogProps) {
  useState(() => registerTranslation('en', en));
  return (
    <KeyboardAwareDialog visible={visible} onDismiss={onDismiss} style={styles.dialog}>
      <DialogBody style={styles.body} contentContainerStyle={styles.calendar}>
        <DatePickerModalContent
          mode="single"
          locale="en"
          startWeekOnMonday
          disableSafeTop
          disableStatusBar
          date={day ?? new Date()}
          validRange={{ endDate: lastDay }}
          onConfirm={({ date }) => (date ? onPick(date) : onDismiss())}
          onDismiss={onDismiss}
        />
      </DialogBody>
    </KeyboardAwareDialog>
  );
}

const styles = StyleSheet.create({
  // Seven days in a row need all of a small phone's width.
  dialog: { width: '97%', marginHorizontal: 0, overflow: 'hidden' },
  body: { marginTop: 0 },
  // Room for a month of six weeks.
  calendar: { height: 580, paddingHorizontal: 0, paddingBottom: 0 },
});
