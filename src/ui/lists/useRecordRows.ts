import { useMemo } from 'react';
import { readServiceDate } from '../text/dates';
import { findAsNeeded } from './findAsNeeded';
import { listSearch } from './listSearch';
import { datePasses, midnight, type PeriodFilter } from './periods';
import {
  isSearchMatch,
  type Matcher,
  searchNote,
  searchTerm,
  serviceTerm,
  withServerMatches,
} from './searchMatchers';
import type { ProductSearch } from './tradeLists';
import { useServerSearch } from './useServerSearch';
import { useToday } from './useToday';

export interface RecordRowsSettings<T> {
  items: readonly T[];
  /** The field with the record's date, for the period filter. */
  createdAtField: keyof T & string;
  /** Reads that field; give the same function on every drawing. */
  readDate?: (value: unknown) => Date | null;
  /** The field the typed text is looked for in, when nothing below says more. */
  searchableField?: keyof T & string;
  /** Looks for the typed text in more than one field. */
  matches?: Matcher<T>;
  productSearch?: ProductSearch<T>;
}

const NONE: ReadonlySet<string> = new Set();

/** The first so many records that pass the period and the search, and the note to show under the search box. */
export const useRecordRows = <T extends object>(
  settings: RecordRowsSettings<T>,
  period: PeriodFilter,
  text: string,
  count: number,
) => {
  const {
    items,
    createdAtField,
    readDate = readServiceDate,
    searchableField,
    productSearch,
  } = settings;
  const { idOf, keep } = productSearch ?? {};
  const matches = productSearch?.matches ?? settings.matches;
  const term = searchTerm(text);
  const server = useServerSearch(
    productSearch?.list ?? 'sales',
    productSearch?.storeId,
    productSearch ? term : '',
  );
  // The service answers a list's search with that list's own records.
  const serverRecords = server.records as unknown as T[] | null;

  const today = useToday();
  const passes = useMemo(() => {
    const now = midnight(today);
    return (record: T) => datePasses(readDate(record[createdAtField]), period.option, period, now);
  }, [createdAtField, readDate, period, today]);
  const dated = useMemo(
    () => (period.option === 'all' ? items : items.filter(passes)),
    [items, period, passes],
  );
  const byField = useMemo(
    () =>
      listSearch(dated, (record) => (searchableField ? String(record[searchableField] ?? '') : '')),
    [dated, searchableField],
  );

  const find = useMemo(() => {
    if (!term || !matches) return byField.find(term);
    if (!idOf) return findAsNeeded(dated, (record) => matches(record, term));
    const merged = withServerMatches(items, serverRecords, idOf);
    const found = merged.rows
      .slice(items.length)
      .filter((record) => passes(record) && (keep?.(record) ?? true));
    // Asked for less than was typed, the service finds more than was meant.
    const trusted = serviceTerm(term) === term ? merged.serverIds : NONE;
    return findAsNeeded([...dated, ...found], (record) =>
      isSearchMatch(record, term, matches, trusted, idOf),
    );
  }, [items, dated, passes, byField, term, matches, idOf, keep, serverRecords]);

  const { rows, hasMore } = useMemo(() => find(count), [find, count]);

  return {
    rows,
    hasMore,
    finds: (record: T) => find(Number.POSITIVE_INFINITY).rows.includes(record),
    note: searchNote(productSearch ? term : '', server.searching, server.offline),
    isSearching: server.searching,
    /** The service may have more than this phone. */
    isPhoneAlone: productSearch !== undefined && server.unanswered,
    /** Undefined where nothing can be got ready. */
    prepareSearch: matches ? undefined : byField.prepare,
  };
};
