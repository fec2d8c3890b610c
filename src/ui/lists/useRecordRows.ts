import { useMemo } from 'react';
import { readServiceDate } from '../text/dates';
import { findAsNeeded } from './findAsNeeded';
import { datePasses, midnight, type PeriodFilter } from './periods';
import { isSearchMatch, searchNote, searchTerm, withServerMatches } from './searchMatchers';
import { searchTexts } from './searchTexts';
import type { ProductSearch } from './tradeLists';
import { useServerSearch } from './useServerSearch';
import { useToday } from './useToday';

export interface RecordRowsSettings<T> {
  items: readonly T[];
  /** The field with the record's date, for the period filter. */
  createdAtField: keyof T & string;
  /** Reads that field; give the same function on every drawing. */
  readDate?: (value: unknown) => Date | null;
  /** The field the typed text is looked for in, when there is no `productSearch`. */
  searchableField?: keyof T & string;
  productSearch?: ProductSearch<T>;
}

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
  const { matches, idOf, keep } = productSearch ?? {};
  const term = productSearch ? searchTerm(text) : '';
  const server = useServerSearch(productSearch?.list ?? 'sales', productSearch?.storeId, term);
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
  const textsOf = useMemo(
    () =>
      searchTexts(dated, (record) =>
        searchableField ? String(record[searchableField] ?? '') : '',
      ),
    [dated, searchableField],
  );

  const find = useMemo(() => {
    if (!matches || !idOf) {
      const typed = text.toLowerCase();
      if (!typed) return findAsNeeded(dated, () => true);
      const texts = textsOf();
      return findAsNeeded(dated, (_, place) => texts[place]?.includes(typed) ?? false);
    }
    if (!term) return findAsNeeded(dated, () => true);
    const merged = withServerMatches(items, serverRecords, idOf);
    const found = merged.rows
      .slice(items.length)
      .filter((record) => passes(record) && (keep?.(record) ?? true));
    return findAsNeeded([...dated, ...found], (record) =>
      isSearchMatch(record, term, matches, merged.serverIds, idOf),
    );
  }, [items, dated, passes, textsOf, text, term, matches, idOf, keep, serverRecords]);

  const { rows, hasMore } = useMemo(() => find(count), [find, count]);

  return {
    rows,
    hasMore,
    finds: (record: T) => find(Number.POSITIVE_INFINITY).rows.includes(record),
    note: searchNote(term, server.searching, server.offline),
    /** Undefined where nothing can be got ready. */
    prepareSearch: productSearch ? undefined : textsOf,
  };
};
