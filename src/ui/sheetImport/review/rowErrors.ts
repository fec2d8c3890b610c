import { isRecord } from '../../../state/rules/isRecord';

/** One message a field. */
export type Messages = Record<string, string>;

/** What a check found, whose messages come alone or in lists. Fields without a text are left out. */
export function readMessages(errors: unknown): Messages {
  if (!isRecord(errors)) return {};
  return Object.fromEntries(
    Object.entries(errors).flatMap(([field, found]): [string, string][] => {
      const text: unknown = Array.isArray(found) ? found[0] : found;
      return typeof text === 'string' && text !== '' ? [[field, text]] : [];
    }),
  );
}

interface RowErrors {
  /** By `rowId`, as rows may have been removed since they were sent. */
  byRow: Map<string, Messages>;
  /** What names no row. */
  general: string[];
}

interface ReadingOptions {
  /** The fields a message can stand under; one about anything else is about the whole row. */
  fields?: readonly string[];
  /** Stands in for a message that names its row but says nothing. */
  blankText?: string;
}

/** Sorts the messages of a refused import onto the rows as they were sent. The first one a field counts. */
export function readRowErrors(
  errors: unknown,
  sent: readonly { rowId: string }[],
  { fields, blankText = '' }: ReadingOptions = {},
): RowErrors {
  const byRow: RowErrors['byRow'] = new Map();
  const general: string[] = [];
  const entries = Array.isArray(errors) ? errors : isRecord(errors) ? Object.values(errors) : [];
  for (const listed of entries) {
    const entry: unknown = Array.isArray(listed) ? listed[0] : listed;
    if (typeof entry === 'string' && entry) general.push(entry);
    if (!isRecord(entry)) continue;
    const text = typeof entry.message === 'string' && entry.message ? entry.message : blankText;
    const row = typeof entry.index === 'number' ? sent[entry.index] : undefined;
    if (!text) continue;
    if (!row) {
      general.push(text);
      continue;
    }
    const field = typeof entry.field === 'string' && entry.field ? entry.field : 'row';
    const key = !fields || fields.includes(field) ? field : 'row';
    const known = byRow.get(row.rowId) ?? {};
    if (!Object.hasOwn(known, key)) byRow.set(row.rowId, { ...known, [key]: text });
  }
  return { byRow, general };
}
