import { type ReactNode, useState } from 'react';
import { TextInput } from 'react-native-paper';
import { ConfirmDialog, FieldError, TextField } from '../../ui';
import { parseCash } from '../shiftMoney';

/** What is typed into a dialog that takes counted cash. */
export function useCashForm() {
  const [cash, setCash] = useState('');
  const [note, setNote] = useState('');
  const [error, setError] = useState<string | null>(null);
  return {
    cash,
    note,
    error,
    setNote,
    setError,
    typeCash: (typed: string) => {
      setCash(typed);
      setError(null);
    },
    /** The typed cash, or null after saying what is wrong with it. */
    readCash: (problem: string): number | null => {
      const read = parseCash(cash);
      setError(read === null ? problem : null);
      return read;
    },
  };
}

type CashForm = ReturnType<typeof useCashForm>;

interface CashFormDialogProps {
  title: string;
  confirmLabel: string;
  form: CashForm;
  busy: boolean;
  notePlaceholder?: string;
  onConfirm: () => void;
  onCancel: () => void;
  /** Stands above the note. */
  children: ReactNode;
}

/** The frame that opening, closing and counting a shift share. */
export function CashFormDialog({
  form,
  children,
  notePlaceholder,
  ...dialog
}: CashFormDialogProps) {
  return (
    <ConfirmDialog visible {...dialog}>
      {children}
      <TextField
        label="Note (optional)"
        maxLength={255}
        placeholder={notePlaceholder}
        disabled={dialog.busy}
        value={form.note}
        onChangeText={form.setNote}
      />
      {form.error ? <FieldError>{form.error}</FieldError> : null}
    </ConfirmDialog>
  );
}

interface CashFieldProps {
  label: string;
  value: string;
  onChangeText: (typed: string) => void;
  currency: string;
  disabled: boolean;
  error?: string | null | false;
  autoFocus?: boolean;
  onSubmitEditing?: () => void;
}

/** Takes an amount of cash behind the store's currency. */
export function CashField({ currency, ...field }: CashFieldProps) {
  return (
    <TextField
      keyboardType="decimal-pad"
      left={currency ? <TextInput.Affix text={`${currency} `} /> : undefined}
      {...field}
    />
  );
}
