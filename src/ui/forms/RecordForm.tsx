import { type ReactNode, useState } from 'react';
import { dispatchForStore } from '../../server/loader/openStore';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { type RecordId, sameAsTexts } from '../../state/ids';
import { useCurrency, useOpenStore } from '../../state/openStore';
import { SoftActionButton } from '../buttons/SoftActionButton';
import { ProblemDialog } from '../dialogs/ProblemDialog';
import { judgeSent } from '../feedback/judgeAnswers';
import { useSending } from '../feedback/useSending';
import { useAppNavigation } from '../navigation/appRoutes';
import { useHardwareBack } from '../navigation/useHardwareBack';
import { FormScreen } from '../surfaces/Screen';
import { SurfaceCard } from '../surfaces/SurfaceCard';
import { type RecordKind, recordThing, type Texts } from './recordKind';
import { TextField } from './TextField';
import { checkFields, useForm } from './useForm';
import { useNewestRecord } from './useNewestRecord';

const WORDS = {
  add: { title: 'New', button: 'Add', icon: 'plus-circle-outline', ended: 'added' },
  update: { title: 'Edit', button: 'Update', icon: 'content-save-outline', ended: 'updated' },
} as const;

interface RecordFormProps<Noun extends string, Item, Values extends Texts<Values>> {
  kind: RecordKind<Noun, Item, Values>;
  action: keyof typeof WORDS;
  /** The record to change; without one an update is locked. */
  record?: Item | null;
  /** In place of "Add Customer". */
  saveLabel?: string;
  /** Shuts the fields and the button. */
  locked?: boolean;
  /** Shuts the button alone. */
  maySave?: boolean;
  /** What else a saved record leads to, also when the user has left by then. */
  onSaved?: (record: Item, storeId: RecordId) => void;
  /** Stands above the fields. */
  head?: (values: Values) => ReactNode;
}

/** The screen that adds a record to the open store, or changes one. */
export function RecordForm<Noun extends string, Item, Values extends Texts<Values>>({
  kind,
  action,
  record = null,
  saveLabel,
  locked = action === 'update' && !record,
  maySave = true,
  onSaved,
  head,
}: RecordFormProps<Noun, Item, Values>) {
  const { noun, idOf, valuesOf, checks, checkedAtOnce } = kind;
  const title = noun.charAt(0).toUpperCase() + noun.slice(1);
  const { goBack } = useAppNavigation();
  const loader = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const currency = useCurrency();
  const form = useForm(() => valuesOf(record), checks, {
    typingClears: kind.typingClears,
  });
  // The form stays with the record it opened with, whichever becomes the active one meanwhile.
  const [openedId] = useState(record && idOf(record));
  const [added, setAdded] = useState<{ id: RecordId; sameness: string } | null>(null);
  // What is typed after a late answer belongs to the record that it made, unless it names another one.
  const id = openedId ?? (added?.sameness === kind.sameness(form.values) ? added.id : null);
  const doing = action === 'add' && id !== null ? 'update' : action;
  const words = WORDS[doing];
  const thing = recordThing(noun, storeId, id, kind.sameness(form.values));
  const sending = useSending({ things: [thing], inPlace: true });
  useHardwareBack(goBack);

  const { isOutdated, notice, filled } = useNewestRecord({
    load: action === 'update' ? loader[kind.list] : undefined,
    storeId,
    find(state) {
      const isOpened = (item: Item) => sameAsTexts(idOf(item), openedId);
      const listed = kind.listed(state).find(isOpened);
      const active = kind.active(state);
      return listed && active && isOpened(active) ? active : listed;
    },
    fill(newest) {
      const values = valuesOf(newest);
      form.fill(values);
      const shown = form.latest();
      const atOnce = checks.filter(({ field }) => field === checkedAtOnce);
      // What the user has corrected, or is about to, is checked when it is saved.
      if (atOnce.every(({ field }) => shown[field] === values[field]))
        form.mark(checkFields(values, atOnce).errors);
    },
    isHeld: sending.heldByEarlier,
  });

  const save = () => {
    if (storeId === undefined || !form.check()) return;
    let sent = form.latest();
    const send = async () => {
      if (id === null) return kind.add(storeId, sent);
      await filled();
      sent = form.latest();
      return kind.update(storeId, sent, id);
    };
    void sending.run(send, {
      judge: (answer) => judgeSent(answer, Boolean(answer.data?.[noun])),
      done: ({ data }) => {
        const saved = data?.[noun];
        if (!saved) return;
        form.saved(sent);
        dispatchForStore(storeId, kind.saved(saved));
        onSaved?.(saved, storeId);
        if (id === null && !form.shows(sent)) {
          const sameness = kind.sameness(sent);
          setAdded({ id: idOf(saved), sameness });
          // It names the next record already, which gets nothing of this one.
          if (kind.sameness(form.latest()) !== sameness) form.fill(valuesOf(null));
        }
        return sending.leave(goBack);
      },
      showsSent: () => form.shows(sent),
      refused: kind.refused ?? {
        title: `${title} not ${words.ended}`,
        text: `Could not ${doing} the ${noun}. Please try again.`,
      },
      lost: { happened: `The ${noun} has been ${words.ended}`, look: `look at your ${noun}s` },
      lookAgain: () => loader[kind.list](storeId),
      log: `Could not ${doing} the ${noun}`,
    });
  };

  const fields = Object.keys(kind.fields) as (keyof Values & string)[];
  return (
    <FormScreen title={`${words.title} ${title}`} onBackPress={goBack} sending={sending}>
      {head?.(form.values)}
      <SurfaceCard>
        {fields.map((name) => {
          const { money, ...input } = kind.fields[name];
          return (
            <TextField
              key={name}
              {...input}
              {...form.field(name)}
              prefix={money && currency}
              disabled={locked}
            />
          );
        })}
      </SurfaceCard>
      {notice}
      <SoftActionButton
        size="lg"
        icon={words.icon}
        label={(doing === action && saveLabel) || `${words.button} ${title}`}
        busy={sending.busy}
        disabled={locked || !maySave || isOutdated}
        onPress={save}
      />
      <ProblemDialog problem={sending.problem} onClose={sending.closeProblem} />
    </FormScreen>
  );
}
