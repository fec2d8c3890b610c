/*
 * Lets the user fill in and save a supplier, new or known; the caller supplies the texts, the
 * request and what happens with the saved record. The typed values and their checks live in
 * `useForm`, the state of the request in `useWrite`. Saving checks the form, builds the body and
 * runs `send`; `judge` sorts the answer, and the matching handler keeps the supplier and leaves,
 * or opens a dialog.
 */
import { useEffect, useState } from 'react';
import { logFailure } from '../../../platform/log';
import { type ApiEnvelope, apiErrorText } from '../../../server/envelope';
import { useOpenStore } from '../../../state/openStore';
import type { Supplier } from '../../../state/records';
import {
  FormScreen,
  type IconName,
  type Problem,
  ProblemDialog,
  SoftActionButton,
  SurfaceCard,
  TextField,
  UNKNOWN_PROBLEM,
  useAppNavigation,
  useForm,
  useWrite,
  type WriteOutcome,
} from '../../../ui';
import {
  createNewSupplier,
  SUPPLIER_CHECKS,
  SUPPLIER_FIELDS,
  supplierFormErrors,
  textsOf,
} from './supplierForm';

type SupplierAnswer = ApiEnvelope<{ supplier?: Supplier }>;
type SupplierBody = ReturnType<typeof createNewSupplier>;

interface SupplierFormProps {
  title: string;
  /** The supplier to change; none for a new one. */
  supplier: Supplier | null;
  saveLabel: string;
  saveIcon: IconName;
  send: (storeId: Supplier['storeId'], supplier: SupplierBody) => Promise<SupplierAnswer>;
  /**
   * The title of the dialog when the service refuses, and the text to fall back on for
   * `apiErrorText`.
   */
  refused: Problem;
  /** Takes the saved supplier into the state; also when its answer comes late. */
  onSaved: (saved: Supplier, storeId: Supplier['storeId']) => void;
}

/**
 * An answer counts as done only if it brings the supplier along, as `onSaved` needs it. One that
 * neither refuses nor brings it is 'unknown', since it does not tell whether the supplier was
 * saved.
 */
const judge = ({ success, data }: SupplierAnswer): WriteOutcome => {
  if (success === false) return 'refused';
  return data?.supplier ? 'done' : 'unknown';
};

/** The details of a supplier, new or known. */
export function SupplierForm(props: SupplierFormProps) {
  const { title, supplier, saveLabel, saveIcon, send, refused, onSaved } = props;
  const navigation = useAppNavigation();
  const storeId = useOpenStore()?.storeId;
  const form = useForm(() => textsOf(supplier), SUPPLIER_CHECKS);
  const { busy, run, leave } = useWrite();
  const [problem, setProblem] = useState<Problem | null>(null);

  // Taken out of `form` so that the effect depends on these two functions and not on the whole
  // form object.
  const { fill, mark } = form;
  // Runs at the start and whenever `supplier` becomes another object; its texts then replace what
  // was typed. A new supplier has nothing to fill in.
  useEffect(() => {
    if (!supplier) return;
    const texts = textsOf(supplier);
    fill(texts);
    // Phones from before they had to be complete: nobody could call this one.
    mark({ supplierPhone: supplierFormErrors(texts).supplierPhone ?? null });
  }, [supplier, fill, mark]);

  // Without an open store nothing happens, and the form is not even checked.
  const save = () => {
    if (storeId === undefined || !form.check()) return;
    const supplierId = supplier?.supplierId ?? 0;
    // The order matters: blanks first, then what was typed, and the ids last so that they replace
    // the zeros of the blank record. Changing supplier 12 in store 3 sends 3 and 12; a new one
    // there sends 3 and 0.
    const body = { ...createNewSupplier(), ...form.values, storeId, supplierId };
    // Serves both a timely and a late answer. `storeId` is the one from when Save was pressed, so
    // a late answer still goes to the store it was sent for, even if another is open by then.
    const keep = ({ data }: SupplierAnswer) => {
      if (data?.supplier) onSaved(data.supplier, storeId);
    };
    void run(() => send(storeId, body), {
      judge,
      // Keeps the supplier before leaving, so `onSaved` has been called by the time the user goes
      // back.
      done: async (answer) => {
        keep(answer);
        await leave(navigation.goBack);
      },
      refused: (answer) =>
        setProblem({ title: refused.title, text: apiErrorText(answer, refused.text) }),
      // Nobody can say here whether the supplier was saved, so the user stays on the form with its
      // texts, and the error goes to the log.
      unknown: (error) => {
        logFailure('Could not save the supplier', error);
        setProblem(UNKNOWN_PROBLEM);
      },
      late: keep,
    });
  };

  return (
    <FormScreen title={title} onBackPress={navigation.goBack}>
      <SurfaceCard>
        {SUPPLIER_FIELDS.map(({ field, label, ...input }) => (
          <TextField
            key={field}
            label={label}
            {...form.field(field)}
            placeholder={'placeholder' in input ? input.placeholder : undefined}
            keyboardType={'keyboard' in input ? input.keyboard : undefined}
            autoCapitalize={field === 'supplierEmail' ? 'none' : undefined}
            autoCorrect={field !== 'supplierEmail'}
          />
        ))}
      </SurfaceCard>
      <SoftActionButton
        icon={saveIcon}
        label={saveLabel}
        size="lg"
        loading={busy}
        disabled={busy}
        onPress={save}
      />
      <ProblemDialog problem={problem} onClose={() => setProblem(null)} />
    </FormScreen>
  );
}
