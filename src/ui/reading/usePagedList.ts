import { useCallback, useRef, useState } from 'react';
import { logFailure } from '../../platform/log';
import { isFinal } from '../../server/envelope';
import type { RecordId } from '../../state/ids';
import { records } from '../../state/shapes';
import { readingErrorText } from './answers';
import { useKeeper } from './useKeeper';

export interface Page<Row, About = unknown> {
  rows: readonly Row[];
  /** How many there are on all pages; without it, this page is taken for the last. */
  total?: unknown;
  /** What the answer tells besides its rows. A page without it leaves the last one's. */
  about?: About;
}

interface Settings<Row, About> {
  /** Names the list: another text starts at its first page; null asks nothing more, but takes what was asked. */
  question: string | null;
  readPage: (page: number) => Promise<Page<Row, About>>;
  idOf: (row: Row) => RecordId;
  /** For the log: "Could not load the transfers". */
  failure: string;
}

/** "replace" and "refresh" read the first page, "append" the next one. */
type PageMode = 'replace' | 'refresh' | 'append';

interface Pages<Row, About> {
  rows: readonly Row[];
  about: About | null;
  page: number;
  total: number;
  /** Which load runs, or null. */
  running: PageMode | null;
  error: string | null;
}

const NO_PAGES = { rows: [], about: null, page: 0, total: 0, running: null, error: null };

/** The rows with a page laid at their end. The list may have moved meanwhile: no row shows twice. */
export function withPage<Row>(
  rows: readonly Row[],
  added: readonly Row[],
  idOf: (row: Row) => RecordId,
): readonly Row[] {
  const shown = new Set(rows.map((row) => String(idOf(row))));
  return [...rows, ...added.filter((row) => !shown.has(String(idOf(row))))];
}

/**
 * A list that the service gives page by page; a page without an answer is read again. So are all that show when
 * they may be old: the rows stay where the user left them. Only the answer to the latest request counts.
 */
export function usePagedList<Row, About = unknown>({
  question,
  readPage,
  idOf,
  failure,
}: Settings<Row, About>) {
  const [pages, setPages] = useState<Pages<Row, About>>(NO_PAGES);
  const now = useRef(pages);
  const latest = useRef(0);
  const settings = useRef({ readPage, idOf, failure });
  settings.current = { readPage, idOf, failure };

  const change = useCallback((changes: Partial<Pages<Row, About>>) => {
    now.current = { ...now.current, ...changes };
    setPages(now.current);
  }, []);

  const latestMode = useRef<PageMode>('replace');
  const keep = useKeeper({
    question,
    start: () => load(),
    // What shows stays as it is until there is something else to show.
    again: () => ask(now.current.error === null ? 'shown' : latestMode.current),
  });
  const ask = useCallback(
    async (mode: PageMode | 'shown') => {
      if (mode !== 'shown') latestMode.current = mode;
      latest.current += 1;
      const number = latest.current;
      const { readPage: read, idOf: id, failure: logged } = settings.current;
      const readWhole = async (page: number) => {
        const given = await read(page);
        if (!records(given.rows)) throw new Error('The answer is not a list of records');
        return given;
      };
      const { page: shownPage, rows: shownRows } = now.current;
      let page = mode === 'append' ? shownPage + 1 : 1;
      try {
        const answer = await keep(async () => {
          let given = await readWhole(page);
          // The list may have become shorter.
          while (mode === 'shown' && page < shownPage && given.rows.length < Number(given.total)) {
            page += 1;
            const next = await readWhole(page);
            given = { ...given, ...next, rows: withPage(given.rows, next.rows, id) };
          }
          return given;
        });
        if (number !== latest.current) return;
        const rows = mode === 'append' ? withPage(shownRows, answer.rows, id) : answer.rows;
        const total = Number(answer.total ?? Number.NaN);
        change({
          rows,
          about: answer.about ?? now.current.about,
          page,
          total: Number.isFinite(total) ? total : rows.length,
          running: null,
          error: null,
        });
      } catch (error) {
        logFailure(logged, error);
        if (mode === 'shown' && !isFinal(error)) return;
        if (number === latest.current) change({ running: null, error: readingErrorText(error) });
      }
    },
    [change, keep],
  );
  const load = useCallback(
    (mode: PageMode = 'replace') => {
      change({ running: mode, error: null });
      return ask(mode);
    },
    [ask, change],
  );

  const hasMore = pages.rows.length < pages.total;
  return {
    ...pages,
    load,
    hasMore,
    /** Reads again what could not be read: the first page or a further one. */
    retry: useCallback((): void => void load(latestMode.current), [load]),
    /** For the end of a list: nothing while a load runs, after a failure, or when all rows are there. */
    showMore: useCallback(() => {
      const { rows, total, running, error } = now.current;
      if (running === null && error === null && rows.length < total) void load('append');
    }, [load]),
  };
}
