import { useCallback, useRef, useState } from 'react';
import { changeDraft } from '../../state/slices/draftsSlice';
import { store } from '../../state/store';
import { refusals } from './refusals';

/** What is wrong with one field, given all that is typed; a check without a problem gives nothing. */
export interface FieldCheck<Values> {
  field: keyof Values & string;
  problem: (values: Values) => string | null | undefined | false;
}

type FieldErrors<Values> = Partial<Record<keyof Values, string | null>>;

export interface Form<Values> {
  values: Values;
  errors: FieldErrors<Values>;
  change: (changes: Partial<Values>) => void;
  /** What the form holds by now, which a drawing may not show yet. */
  latest: () => Values;
  /** Puts a record, or a newer copy of it, into the form. What the user has changed stays. */
  fill: (values: Values) => void;
  /** Whether these values, sent a while ago, are still the ones in the form. */
  shows: (sent: Values) => boolean;
  /** These values are in the record now: of what the form holds, only the rest counts as typed. */
  saved: (sent: Values) => void;
  /** Marks what is wrong. True when nothing is. */
  check: () => boolean;
  /** Sets errors that come from elsewhere, such as a refusal, or takes them away with null. */
  mark: (errors: FieldErrors<Values>) => void;
  /** For a text field: `<TextField label="Name" {...form.field('name')} />`. */
  field: <Name extends keyof Values & string>(
    name: Name,
  ) => { value: Values[Name]; onChangeText: (text: string) => void; error: string | null };
}

/**
 * Runs the checks in their order. With `stopAtFirst`, those after a failing one don't run, and what
 * they marked before stays until their turn comes.
 */
export function checkFields<Values>(
  values: Values,
  checks: readonly FieldCheck<Values>[],
  marked: FieldErrors<Values> = {},
  stopAtFirst = false,
): { errors: FieldErrors<Values>; passed: boolean } {
  const errors = { ...marked };
  const checked = new Set<keyof Values>();
  let passed = true;
  for (const { field, problem } of checks) {
    // A field with several checks shows the first thing that is wrong with it.
    if (checked.has(field) && errors[field]) continue;
    checked.add(field);
    errors[field] = problem(values) || null;
    if (!errors[field]) continue;
    passed = false;
    if (stopAtFirst) break;
  }
  return { errors, passed };
}

/** The names of the values that aren't the same in another set of them. */
const differing = <Values extends object>(
  values: Partial<Values>,
  others: Values,
): (keyof Values)[] =>
  (Object.keys(values) as (keyof Values)[]).filter((name) => values[name] !== others[name]);

/** Where a form of several steps keeps what the user has changed; the counterpart of `useDraft`. */
interface FormDraft<Values> {
  name: string;
  /** Fields that go with the screen: on a shared phone, the next one to open it may be somebody else. */
  secrets?: readonly (keyof Values)[];
}

const heldIn = <Values extends object>(draft?: FormDraft<Values>) =>
  (draft && store.getState().drafts.touched[draft.name]) as Partial<Values> | undefined;

/** The values of a form and what is wrong with them. */
export function useForm<Values extends object>(
  initial: Values | (() => Values),
  checks: readonly FieldCheck<Values>[] = [],
  {
    stopAtFirst = false,
    typingClears = false,
    draft,
  }: {
    stopAtFirst?: boolean;
    /** What is typed outlives the screen, until whoever records or gives up the draft calls `endDraft`. */
    draft?: FormDraft<Values>;
    /** A field loses its mark as soon as it is changed, and not at the next check. */
    typingClears?: boolean;
  } = {},
): Form<Values> {
  const [values, setValues] = useState<Values>(() => ({
    ...(typeof initial === 'function' ? initial() : initial),
    ...heldIn(draft),
  }));
  const latest = useRef(values);
  /** Also what was put back to what it had been: the user has decided on it. */
  const touched = useRef<ReadonlySet<keyof Values>>(
    new Set(Object.keys(heldIn(draft) ?? {}) as (keyof Values)[]),
  );
  const hold = useRef((_: Partial<Values>) => {});
  hold.current = (changes) => {
    if (!draft) return;
    const held = Object.entries(changes).filter(
      ([name]) => !draft.secrets?.includes(name as keyof Values),
    );
    if (held.length > 0)
      store.dispatch(changeDraft({ name: draft.name, changes: Object.fromEntries(held) }));
  };
  const [errors, setErrors] = useState<FieldErrors<Values>>({});
  const put = useCallback((next: Values) => {
    latest.current = next;
    setValues(next);
  }, []);
  const change = useCallback(
    (changes: Partial<Values>) => {
      touched.current = new Set([...touched.current, ...differing(changes, latest.current)]);
      put({ ...latest.current, ...changes });
      hold.current(changes);
    },
    [put],
  );
  const mark = useCallback(
    (marks: FieldErrors<Values>) => setErrors((current) => ({ ...current, ...marks })),
    [],
  );
  return {
    values,
    errors,
    change,
    latest: useCallback(() => latest.current, []),
    fill: useCallback(
      (next) => {
        const own = [...touched.current].map((name) => [name, latest.current[name]]);
        put({ ...next, ...Object.fromEntries(own) });
      },
      [put],
    ),
    shows: (sent) => differing(latest.current, sent).length === 0,
    saved: (sent) => {
      touched.current = new Set(differing(latest.current, sent));
    },
    mark,
    check: () => {
      const found = checkFields(latest.current, checks, errors, stopAtFirst);
      setErrors(found.errors);
      if (!found.passed) refusals.tell();
      return found.passed;
    },
    field: (name) => ({
      value: values[name],
      onChangeText: (text) => {
        change({ [name]: text } as unknown as Partial<Values>);
        if (typingClears) mark({ [name]: null } as FieldErrors<Values>);
      },
      error: errors[name] ?? null,
    }),
  };
}
