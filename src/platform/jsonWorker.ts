/** Runs beside the page. It reads long answers, and remembers the last text of each repeated list. */

export interface JsonAsked {
  id: number;
  blob: Blob;
  /** Whose last answer to compare with. */
  list?: number | undefined;
}

/** Records of a long list come first, by the names that lead to their list; `read` brings what is around them. */
export type JsonAnswered =
  | { id: number; kind: 'records'; path: string[]; records: unknown[] }
  | { id: number; kind: 'read'; value: unknown }
  | { id: number; kind: 'unchanged' }
  | { id: number; kind: 'unreadable' };

/** Enough to be worth a message, few enough that the page takes them in between two touches. */
const RECORDS_AT_ONCE = 2000;

const lastTexts = new Map<number, string>();

const send = (answered: JsonAnswered) => self.postMessage(answered);

/** Sends the long lists in parts, and leaves them empty. */
function sendRecords(id: number, value: unknown, path: string[] = []): void {
  if (Array.isArray(value)) {
    if (value.length <= RECORDS_AT_ONCE) return;
    while (value.length > 0) {
      send({ id, kind: 'records', path, records: value.splice(0, RECORDS_AT_ONCE) });
    }
  } else if (typeof value === 'object' && value !== null) {
    for (const [name, member] of Object.entries(value)) sendRecords(id, member, [...path, name]);
  }
}

async function read({ id, blob, list }: JsonAsked): Promise<void> {
  try {
    const text = await blob.text();
    if (list !== undefined && lastTexts.get(list) === text) return send({ id, kind: 'unchanged' });
    const value: unknown = JSON.parse(text);
    sendRecords(id, value);
    send({ id, kind: 'read', value });
    if (list !== undefined) lastTexts.set(list, text);
  } catch {
    send({ id, kind: 'unreadable' });
  }
}

self.onmessage = ({ data }: MessageEvent<JsonAsked>) => void read(data);
