import { type Draft, original, type PayloadAction } from '@reduxjs/toolkit';
import { type RecordId, sameExactly, sameLoosely } from './ids';

/**
 * Most slices hold the open store's list of one kind of record, and the one record that a detail or
 * form screen shows. This makes their initial state and the reducers they share; each slice gives the
 * reducers its own action names.
 */
export function recordList<Item extends object, ListKey extends string, ActiveKey extends string>({
  list,
  active,
  idOf,
  inOrder = (records) => records,
}: {
  list: ListKey;
  active: ActiveKey;
  idOf: (record: Item) => RecordId;
  /** Where a saved record finds its place, in lists that have an order of their own. */
  inOrder?: (records: Item[]) => Item[];
}) {
  type State = { [K in ListKey]: Item[] } & { [K in ActiveKey]: Item | null };

  const initialState = { [list]: [], [active]: null } as State;

  /** The list changes as a whole, and only when `change` gives back another one. */
  function changeList<S extends State>(state: S, change: (records: Item[]) => Item[]): S {
    const before = asStored(state);
    const records = change(before[list]);
    return records === before[list] ? state : surfaceFrozen({ ...before, [list]: records });
  }

  /** The list, and the active record where it is among the `fresh` ones, so that its screen shows them too. */
  function changeBoth<S extends State>(state: S, records: Item[], fresh: Item[]): S {
    const before = asStored(state);
    const shown = before[active];
    const changed = shown && fresh.find(sameRecord(shown));
    return surfaceFrozen({ ...before, [list]: records, [active]: changed ?? shown });
  }

  return {
    initialState,
    set: <S extends State>(state: S, { payload }: PayloadAction<Item[]>) =>
      changeList(state, () => payload),
    /** For lists whose records hold all that the active one does. */
    setWhole: <S extends State>(state: S, { payload }: PayloadAction<Item[]>) =>
      changeBoth(state, payload, payload),
    /** What a form has saved, new or changed. */
    save: <S extends State>(state: S, { payload }: PayloadAction<Item>) =>
      changeBoth(state, inOrder(placed(asStored(state)[list], payload, 'last')), [payload]),
    addFirst: <S extends State>(state: S, { payload }: PayloadAction<Item>) =>
      // A reload may have brought it already.
      changeList(state, (records) => [payload, ...without(records, sameRecord(payload))]),
    /** On top, where the service has what was made last, or in its place where a reload has brought it already. */
    add: <S extends State>(state: S, { payload }: PayloadAction<Item>) =>
      changeList(state, (records) => placed(records, payload, 'first')),
    update: <S extends State>(state: S, { payload }: PayloadAction<Item>) =>
      changeList(state, (records) => replaceFirst(records, payload, sameRecord(payload))),
    remove: <S extends State>(state: S, { payload }: PayloadAction<Item>) =>
      changeList(state, (records) =>
        without(records, (record) => sameExactly(idOf(record), idOf(payload))),
      ),
    setActive: <S extends State>(state: S, { payload }: PayloadAction<Item | null>): S =>
      asStored(state)[active] === payload ? state : { ...asStored(state), [active]: payload },
    reset: () => initialState,
  };

  function placed(records: Item[], record: Item, whereNew: 'first' | 'last'): Item[] {
    const replaced = replaceFirst(records, record, sameRecord(record));
    if (replaced !== records) return replaced;
    return whereNew === 'first' ? [record, ...records] : [...records, record];
  }

  function sameRecord(wanted: Item) {
    return (record: Item) => sameLoosely(idOf(record), idOf(wanted));
  }
}

/**
 * The state or list itself in place of the copy-on-write proxy that reducers get. Going through
 * 20,000 records by way of the proxy makes 20,000 more of them; what this gives must not be written to.
 */
export function asStored<T>(draft: T): T {
  return original(draft as Draft<T>) ?? draft;
}

/**
 * The store goes through all that a reducer puts into it, and freezes it: most of a second for 20,000
 * records on a cheap phone. What is frozen at its surface already it takes as it is.
 */
export function surfaceFrozen<T extends object>(state: T): T {
  for (const part of Object.values(state)) Object.freeze(part);
  return Object.freeze(state);
}

/** A list with the first matching record replaced; the very same list when none matches. */
export function replaceFirst<Item>(
  records: Item[],
  replacement: Item,
  matches: (record: Item) => boolean,
): Item[] {
  const index = records.findIndex(matches);
  if (index < 0) return records;
  const changed = records.slice();
  changed[index] = replacement;
  return changed;
}

/** A list without the matching records; the very same list when none matches. */
export function without<Item>(records: Item[], matches: (record: Item) => boolean): Item[] {
  return records.some(matches) ? records.filter((record) => !matches(record)) : records;
}
