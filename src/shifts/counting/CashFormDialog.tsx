import { type ComponentRef, type ReactNode, type RefObject, useRef, useState } from 'react';
import type { TextInput as NativeTextInput } from 'react-native';
import { TextInput } from 'react-native-paper';
import { ConfirmDialog, readTyped, Shut, TextField, useSending } from '../../ui';

type CashInput = ComponentRef<typeof TextInput> & NativeTextInput;

/** What is typed into a dialog that takes counted cash, and its way to the service. */
export function useCashForm(thing: string) {
  const [cash, setCash] = useState('');
  const [note, setNote] = useState('');
  const [wrongCash, setWrongCash] = useState<string | null>(null);
  const cashField = useRef<CashInput>(null);
  const sending = useSending({ things: [thing], inPlace: true });
  return {
    cash,
    note,
    sending,
    wrongCash,
    cashField,
    setNote,
    typeCash: (typed: string) => {
      setCash(typed);
      setWrongCash(null);
      sending.closeProblem();
    },
    /** The typed cash, or null after saying what is wrong with it. */
    readCash: (problem: string): number | null => {
      const read = readTyped.eitherComma(cash);
      setWrongCash(read === null ? problem : null);
      // On a low phone it lies below what is in sight.
      if (read === null) cashField.current?.focus();
      return read;
    },
  };
}

interface CashFormDialogProps {
  title: string;
  form: ReturnType<typeof useCashForm>;
  notePlaceholder?: string;
  /** What came of sending it, where the caller knows more than the form. */
  problem?: string;
  onConfirm: () => void;
  onCancel: () => void;
  /** Stands above the note. */
  children: ReactNode;
}

/** The frame that opening, closing and counting a shift share. */
export function CashFormDialog({
  title,
  form,
  children,
  notePlaceholder,
  problem = form.sending.problem?.text,
  ...answers
}: CashFormDialogProps) {
  return (
    <ConfirmDialog
      visible
      title={title}
      confirmLabel={title}
      sending={form.sending}
      problem={form.wrongCash ?? problem}
      {...answers}
    >
      <Shut when={form.sending.busy}>
        {children}
        <TextField
          label="Note (optional)"
          maxLength={255}
          placeholder={notePlaceholder}
          value={form.note}
          onChangeText={form.setNote}
        />
      </Shut>
    </ConfirmDialog>
  );
}

interface CashFieldProps {
  ref?: RefObject<CashInput | null>;
  label: string;
  value: string;
  onChangeText: (typed: string) => void;
  currency: string;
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
