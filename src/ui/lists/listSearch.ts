import { findAsNeeded } from './findAsNeeded';
import { nameSearch, searchText } from './nameSearch';

/**
 * A search over records by their names, a line each. The names are made ready once, by `prepare` or the
 * first search: a key typed over 20,000 items must not wait for them.
 */
export function listSearch<T>(
  records: readonly T[],
  namesOf: (record: T) => string,
  /** Stays whatever is searched. */
  isPinned: (record: T) => boolean = () => false,
) {
  let texts: string[] | undefined;
  const prepare = () => {
    texts ??= records.map((record) => searchText(namesOf(record)));
    return texts;
  };
  const find = (typed: string) => {
    if (!typed.trim()) return findAsNeeded(records, () => true);
    const names = prepare();
    const finds = nameSearch(typed);
    return findAsNeeded(records, (record, place) => {
      const text = names[place];
      return (text !== undefined && finds(text)) || isPinned(record);
    });
  };
  return { prepare, find };
}
