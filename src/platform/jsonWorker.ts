/** Runs beside the page. It reads long answers, and remembers the last text of each repeated list. */

export interface JsonAsked {
  id: number;
  blob: Blob;
  /** Whose last answer to compare with. */
  list?: number | undefined;
}

export type JsonAnswered =
  | { id: number; kind: 'read'; value: unknown }
  | { id: number; kind: 'unchanged' }
  | { id: number; kind: 'unreadable' };

const lastTexts = new Map<number, string>();

async function read({ id, blob, list }: JsonAsked): Promise<JsonAnswered> {
  try {
    const text = await blob.text();
    if (list !== undefined && lastTexts.get(list) === text) return { id, kind: 'unchanged' };
    const value: unknown = JSON.parse(text);
    if (list !== undefined) lastTexts.set(list, text);
    return { id, kind: 'read', value };
  } catch {
    return { id, kind: 'unreadable' };
  }
}

self.onmessage = async ({ data }: MessageEvent<JsonAsked>) => self.postMessage(await read(data));
