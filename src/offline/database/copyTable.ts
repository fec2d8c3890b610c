import type { SqlConnection } from '../../platform/sqlite';
import { turns } from '../turns';

export interface SavedCopy {
  value: unknown;
  savedAt: string;
}

/**
 * A large shop's copies are megabytes each, and the database does what it is given in that order: the
 * row of the next sale would wait for all of them. They go in one by one and in pieces, so that it
 * waits for one piece at most.
 */
const PIECE_LENGTH = 500_000;

/** The pieces stand right behind their copy: its key, this mark, the time of saving, this mark, a number. */
const PIECE_MARK = '\n';
const AFTER_PIECES = '\v';

const PUT = 'INSERT OR REPLACE INTO offline_cache (key, value, saved_at) VALUES (?, ?, ?)';

const prefixRange = (prefix: string) => [prefix, `${prefix}\uffff`];

/** The saved copies in the offline database. */
export function copyTable(db: SqlConnection) {
  const inTurn = turns();

  async function put(key: string, value: unknown, savedAt: string): Promise<void> {
    const text = JSON.stringify(value);
    const version = PIECE_MARK + savedAt + PIECE_MARK;
    const isLong = text.length > PIECE_LENGTH;
    if (isLong) {
      for (const [index, piece] of piecesOf(text).entries()) {
        await db.run(PUT, [`${key}${version}${String(index).padStart(6, '0')}`, piece, savedAt]);
      }
    }
    // From here on the new copy counts. An app that ends before leaves the old one whole.
    await db.run(PUT, [key, isLong ? version : text, savedAt]);
    await db.run('DELETE FROM offline_cache WHERE key > ? AND key < ? AND substr(key, 1, ?) <> ?', [
      key + PIECE_MARK,
      key + AFTER_PIECES,
      key.length + version.length,
      key + version,
    ]);
  }

  return {
    async cacheGet(key: string): Promise<SavedCopy | undefined> {
      const [copy, ...pieces] = await db.all<{ key: string; value: string; saved_at: string }>(
        'SELECT key, value, saved_at FROM offline_cache WHERE key = ? OR (key > ? AND key < ?) ORDER BY key',
        [key, key + PIECE_MARK, key + AFTER_PIECES],
      );
      if (copy?.key !== key) return undefined;
      const text = copy.value.startsWith(PIECE_MARK)
        ? pieces
            .filter((piece) => piece.key.startsWith(key + copy.value))
            .map(({ value }) => value)
            .join('')
        : copy.value;
      return { value: JSON.parse(text), savedAt: copy.saved_at };
    },

    cachePut: (key: string, value: unknown, savedAt: string): Promise<void> =>
      inTurn(() => put(key, value, savedAt)),

    async cacheKeys(prefix: string): Promise<string[]> {
      const found = await db.all<{ key: string }>(
        'SELECT key FROM offline_cache WHERE key >= ? AND key < ?',
        prefixRange(prefix),
      );
      return found.map(({ key }) => key).filter((key) => !key.includes(PIECE_MARK));
    },

    cacheDeletePrefix: (prefix: string): Promise<void> =>
      inTurn(() =>
        db.run('DELETE FROM offline_cache WHERE key >= ? AND key < ?', prefixRange(prefix)),
      ),
  };
}

function piecesOf(text: string): string[] {
  const pieces: string[] = [];
  for (let start = 0; start < text.length; ) {
    const end = start + PIECE_LENGTH;
    // The two halves of an emoji can't be stored apart.
    const halves = /[\uD800-\uDBFF]$/.test(text.slice(end - 1, end)) ? 1 : 0;
    pieces.push(text.slice(start, end - halves));
    start = end - halves;
  }
  return pieces;
}
