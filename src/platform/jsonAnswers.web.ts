import type { JsonReader } from './jsonAnswers';
import type { JsonAnswered, JsonAsked } from './jsonWorker';

/** A large shop's items are megabytes: read on the page's own thread, they block a cheap phone for half a second. */
const LONG_ANSWER_BYTES = 200_000;

type Records = Extract<JsonAnswered, { kind: 'records' }>;
type Outcome = Exclude<JsonAnswered, Records>;

interface Question {
  records: Records[];
  answer: (outcome: Outcome) => void;
}

const waiting = new Map<number, Question>();
let asked = 0;
let worker: Worker | undefined;
let workerFailed = false;

function putInto(value: unknown, { path, records }: Records): void {
  const list = path.reduce((at, name) => (at as Record<string, unknown>)[name], value);
  (list as unknown[]).push(...records);
}

function startWorker(): Worker {
  const started = new Worker(new URL('./jsonWorker', window.location.href));
  started.onmessage = ({ data }: MessageEvent<JsonAnswered>) => {
    const question = waiting.get(data.id);
    if (data.kind === 'records') {
      question?.records.push(data);
      return;
    }
    waiting.delete(data.id);
    if (data.kind === 'read') for (const part of question?.records ?? []) putInto(data.value, part);
    question?.answer(data);
  };
  // A browser that can't run it reads all answers on the page.
  started.onerror = () => {
    workerFailed = true;
    for (const [id, { answer }] of waiting) answer({ id, kind: 'unreadable' });
    waiting.clear();
  };
  return started;
}

function askWorker(blob: Blob, list?: number): Promise<Outcome> {
  asked += 1;
  const id = asked;
  if (workerFailed) return Promise.resolve({ id, kind: 'unreadable' });
  return new Promise((answer) => {
    waiting.set(id, { records: [], answer });
    worker?.postMessage({ id, blob, list } satisfies JsonAsked);
  });
}

const readHere = async (blob: Blob): Promise<unknown> => JSON.parse(await blob.text());

/** A repeated list, by its number, with what its last answer held. */
interface RepeatedList {
  id: number;
  last: unknown;
}

async function read(answer: Response, list?: RepeatedList): Promise<unknown> {
  // The short answers of the app's start have it ready before the first long one.
  worker ??= startWorker();
  const blob = await answer.blob();
  if (!list && blob.size < LONG_ANSWER_BYTES) return readHere(blob);
  const answered = await askWorker(blob, list?.id);
  if (answered.kind === 'unreadable') return readHere(blob);
  if (answered.kind === 'unchanged') return list?.last;
  if (list) list.last = answered.value;
  return answered.value;
}

export const readJson: JsonReader = (answer) => read(answer);

let lists = 0;

export function repeatedJsonReader(): JsonReader {
  lists += 1;
  const list: RepeatedList = { id: lists, last: undefined };
  return (answer) => read(answer, list);
}
