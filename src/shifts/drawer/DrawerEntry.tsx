/*
 * Holds the form for one pay in or pay out: direction, amount, reason and note. Each render works
 * out the problems anew from what is typed, but they are shown only after the first press of Save.
 * A valid entry goes to `onSave` as a request, and the form doesn't clear itself: the parent does
 * that by mounting another one. Every edit passes through `change`, which also tells the parent.
 */
import { useContext, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DrawerRequest } from '../../server/services/payloads';
import {
  Field,
  Muted,
  RevealContext,
  refusals,
  type Segment,
  Segments,
  SoftActionButton,
  TextField,
  ThemedDropdown,
  useNetworkStatus,
} from '../../ui';
import { CashField } from '../counting/CashFormDialog';
import {
  type DrawerDirection,
  drawerAmountProblem,
  MAX_NOTE_LENGTH,
  parseDrawerAmount,
  reasonsFor,
  SHOP_EXPENSE,
} from './drawerRules';

/**
 * The amount stays as typed text, so that half-typed input survives; it becomes a number only when
 * saved.
 */
interface Entry {
  direction: DrawerDirection;
  amount: string;
  reason: string;
  note: string;
}

const PAY_IN: Segment<DrawerDirection> = { value: 'in', label: 'Pay in' };
const PAY_OUT: Segment<DrawerDirection> = { value: 'out', label: 'Pay out' };

/**
 * Spaces around the note don't count, so a note of spaces alone is refused as empty.
 */
const noteProblem = (note: string): string | null => {
  const text = note.trim();
  if (!text) return 'Enter a note.';
  return text.length > MAX_NOTE_LENGTH
    ? `The note can be at most ${MAX_NOTE_LENGTH} characters.`
    : null;
};

interface DrawerEntryProps {
  /** What it starts with, where both are allowed. */
  startsWith: DrawerDirection;
  canPayIn: boolean;
  canPayOut: boolean;
  /** Null where it isn't known. */
  cashInDrawer: number | null;
  currency: string;
  error: string | undefined;
  /** Runs at every change of what is typed. */
  onChange: () => void;
  busy: boolean;
  onSave: (transaction: DrawerRequest) => void;
}

/** Takes one pay in or pay out, and keeps it until another entry is mounted in its place. */
export function DrawerEntry({
  startsWith,
  canPayIn,
  canPayOut,
  cashInDrawer,
  currency,
  error,
  onChange,
  busy,
  onSave,
}: DrawerEntryProps) {
  // `startsWith` is read at mounting only; a later change of it has no effect on this entry.
  const [entry, setEntry] = useState<Entry>({
    direction: startsWith,
    amount: '',
    reason: '',
    note: '',
  });
  const [tried, setTried] = useState(false);
  const { isOffline } = useNetworkStatus();
  const saveButton = useRef<View>(null);
  const reveal = useContext(RevealContext);
  // The rights outrank the stored choice: with 'out' stored and only pay ins allowed this gives
  // 'in'. Use this value rather than `entry.direction`, which may no longer be allowed.
  const direction = canPayIn && (entry.direction === 'in' || !canPayOut) ? 'in' : 'out';
  const reasons = reasonsFor(direction);
  // Checked against the direction in force, because a change of rights can turn it without going
  // through `turn` and leave a reason that doesn't fit.
  const isReason = reasons.some(({ key }) => key === entry.reason);
  const problems = {
    amount: drawerAmountProblem(entry.amount, direction, cashInDrawer),
    reason: isReason ? null : 'Choose a reason.',
    note: noteProblem(entry.note),
  };
  // Builds on the entry of this render, so two calls in one event would lose the first one's part.
  // Fields that change together must go in one call.
  const change = (part: Partial<Entry>) => {
    setEntry({ ...entry, ...part });
    onChange();
  };

  // A reason that both directions share is kept: "other" survives a turn, while "shop_expense" is
  // cleared on turning to a pay in.
  const turn = (next: DrawerDirection) => {
    const staysFitting = reasonsFor(next).some(({ key }) => key === entry.reason);
    change({ direction: next, reason: staysFitting ? entry.reason : '' });
  };

  const save = () => {
    setTried(true);
    const amount = parseDrawerAmount(entry.amount);
    // The parsed amount alone isn't enough, as parseDrawerAmount doesn't compare it with the cash
    // in the drawer; that check is in `problems`. The null test also narrows the type for the
    // request.
    if (amount === null || Object.values(problems).some(Boolean)) return refusals.tell();
    const { reason, note } = entry;
    // The note is sent trimmed, which arrivalOf relies on when it compares it with the trimmed
    // note of a listed row.
    onSave({ type: direction, reason, amount, note: note.trim() });
  };

  return (
    <>
      <Segments
        wide
        value={direction}
        onChange={turn}
        segments={[...(canPayIn ? [PAY_IN] : []), ...(canPayOut ? [PAY_OUT] : [])]}
        style={styles.directions}
      />
      <CashField
        label="Amount"
        value={entry.amount}
        onChangeText={(amount) => change({ amount })}
        currency={currency}
        error={tried && problems.amount}
      />
      <Field label="Reason" error={tried && problems.reason}>
        <ThemedDropdown
          data={reasons}
          labelField="label"
          valueField="key"
          value={entry.reason}
          onChange={({ key }) => change({ reason: key })}
          placeholder="Choose a reason"
        />
        {entry.reason === SHOP_EXPENSE ? (
          <Muted style={styles.hint}>It is added to Expenses by itself.</Muted>
        ) : null}
      </Field>
      <TextField
        label="Note"
        multiline
        maxLength={MAX_NOTE_LENGTH}
        value={entry.note}
        onChangeText={(note) => {
          // `entry` below is still the one from before this change, so the button is revealed only
          // when the note goes from empty to filled, not at every key.
          change({ note });
          // Above the keyboard of a low phone only "Close" would be in sight, which gives the entry up.
          if (!entry.note) reveal(() => saveButton.current);
        }}
        error={tried && problems.note}
      />
      {error ? <Field error={error} /> : null}
      <View ref={saveButton}>
        <SoftActionButton
          icon="content-save-outline"
          label="Save"
          busy={busy}
          disabled={isOffline}
          onPress={save}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  directions: { marginBottom: 16 },
  hint: { marginTop: 6 },
});
