import type { SqlConnection } from '../../platform/sqlite';

export interface SavedCopy {
  value: unknown;
  /** What happened later is not in it: for an answer of the service, the time it was asked for. */
  savedAt: string;
}

/**
 * A large shop's copies are megabytes each, and the database does what it is given in that order: the
 * row of the next sale would wait for all of them. They go in by pieces, so that it waits for one at
 * most. The main thread, which makes them, is free in between as well.
 */
const PIECE_LENGTH = 500_000;
const RECORDS_AT_ONCE = 100;

/** The pieces stand right behind their copy: its key, this mark, its version, this mark, a number. */
const PIECE_MARK = '\n';
const AFTER_PIECES = '\v';

const PUT = 'INSERT OR REPLACE INTO offline_cache (key, value, saved_at) VALUES (?, ?, ?)';

/** Two copies may be saved in the same millisecond; their pieces must not mix. */
const newVersion = (savedAt: string) =>
  `${PIECE_MARK}${savedAt} ${Math.random().toString(36).slice(2)}${PIECE_MARK}`;
const prefixRange = (prefix: string) => [prefix, `${prefix}\uffff`];
const DELETE_RANGE = 'DELETE FROM offline_cache WHERE key >= ? AND key < ?';

/** Keeps only the pieces of the copy that counts, which begins with their version. */
const DELETE_OTHER_PIECES = `
DELETE FROM offline_cache WHERE key > ? AND key < ? AND instr(key, ? || (
  SELECT substr(value, 1, 1 + instr(substr(value, 2), char(10))) FROM offline_cache WHERE key = ?
)) IS NOT 1`;

async function remove(db: SqlConnection, sql: string, params: string[]): Promise<void> {
  try {
    await db.run(sql, params);
  } catch {
    // Overwriting what is deleted takes room as well, which a full phone lacks.
    await db.exec('PRAGMA secure_delete = FAST');
    await db.run(sql, params).finally(() => db.exec('PRAGMA secure_delete = ON'));
  }
}

const removeOtherPieces = (db: SqlConnection, key: string): Promise<void> =>
  remove(db, DELETE_OTHER_PIECES, [key + PIECE_MARK, key + AFTER_PIECES, key, key]);

/** The saved copies in the offline database. */
export const copyTable = (db: SqlConnection) => ({
  async get(key: string): Promise<SavedCopy | undefined> {
    const [copy, ...pieces] = await db.all<{ key: string; value: string; saved_at: string }>(
      'SELECT key, value, saved_at FROM offline_cache WHERE key = ? OR (key > ? AND key < ?) ORDER BY key',
      [key, key + PIECE_MARK, key + AFTER_PIECES],
    );
    if (copy?.key !== key) return undefined;
    const { value: end, saved_at: savedAt } = copy;
    if (!end.startsWith(PIECE_MARK)) return { value: JSON.parse(end), savedAt };
    const version = end.slice(0, end.indexOf(PIECE_MARK, 1) + 1);
    const texts = pieces
      .filter((piece) => piece.key.startsWith(key + version))
      .map(({ value }) => value);
    // JSON has no such mark in it. Copies saved by an older version lack the number.
    const [text = '', count = texts.length] = end.slice(version.length).split(PIECE_MARK).reverse();
    // A damaged database may have lost some, and the others would pass for a shorter list.
    if (texts.length !== Number(count)) return undefined;
    return { value: JSON.parse(texts.join('') + text), savedAt };
  },

  has: async (key: string): Promise<boolean> =>
    (await db.all('SELECT 1 FROM offline_cache WHERE key = ?', [key])).length > 0,

  /** Stops half-way once the copy is no longer wanted: a sign-out waits to delete it. */
  async put(key: string, { value, savedAt }: SavedCopy, isWanted: () => boolean): Promise<void> {
    const version = newVersion(savedAt);
    let text = '';
    let pieces = 0;
    try {
      for (const part of jsonParts(value)) {
        text += part;
        if (text.length < PIECE_LENGTH) continue;
        // What an app left that ended half-way: each time it would take more of the phone.
        if (pieces === 0) await removeOtherPieces(db, key);
        await db.run(PUT, [`${key}${version}${String(pieces).padStart(6, '0')}`, text, savedAt]);
        if (!isWanted()) return;
        text = '';
        pieces += 1;
      }
      // From here on the new copy counts. An app that ends before leaves the old one whole.
      const beforeEnd = pieces > 0 ? `${version}${pieces}${PIECE_MARK}` : '';
      await db.run(PUT, [key, beforeEnd + text, savedAt]);
    } finally {
      // Where it found no room, its own: a full phone needs that for its sales.
      if (isWanted()) await removeOtherPieces(db, key);
    }
  },

  renew: (key: string, savedAt: string): Promise<void> =>
    db.run('UPDATE offline_cache SET saved_at = ? WHERE key = ?', [savedAt, key]),

  async keys(prefix: string): Promise<string[]> {
    const found = await db.all<{ key: string }>(
      'SELECT key FROM offline_cache WHERE key >= ? AND key < ?',
      prefixRange(prefix),
    );
    return found.map(({ key }) => key).filter((key) => !key.includes(PIECE_MARK));
  },

  deletePrefix: (prefix: string): Promise<void> => remove(db, DELETE_RANGE, prefixRange(prefix)),
});

/** A value's JSON, made while it is read. Its long lists are the value itself or stand right in it. */
function* jsonParts(value: unknown): Generator<string> {
  if (Array.isArray(value)) {
    for (let at = 0; at < value.length; at += RECORDS_AT_ONCE) {
      const records = JSON.stringify(value.slice(at, at + RECORDS_AT_ONCE));
      yield (at === 0 ? '[' : ',') + records.slice(1, -1);
    }
    yield value.length === 0 ? '[]' : ']';
  } else if (typeof value === 'object' && value !== null) {
    let before = '{';
    for (const [name, member] of Object.entries(value)) {
      if (member === undefined) continue;
      yield `${before}${JSON.stringify(name)}:`;
      yield* jsonParts(member);
      before = ',';
    }
    yield before === '{' ? '{}' : '}';
  } else {
    yield JSON.stringify(value);
  }
}
