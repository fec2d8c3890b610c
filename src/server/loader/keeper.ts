import { probe } from '../../offline/connectivityWatch';
import { whileSameUser } from '../../offline/sameUser';
import { storeCodeGate } from '../../offline/storeCodeGate';
import { isInBackground, onForeground } from '../../platform/appState';
import type { RecordId } from '../../state/ids';
import { listeners } from '../../state/listeners';
import { isOffline } from '../../state/online';
import { store } from '../../state/store';
import { msLeft } from '../../state/waits';
import { isOpenInDashboard } from './openStore';

/*
 * What shows is up to date when the service has answered a question that was asked after the last thing that
 * could have changed it. Until then it is read again here. Who asks for that, and when:
 *
 * `readAgain`: whoever has changed a list, or finds that it lacks something, right then.
 * `readNow`: the screens (`useReadNow`), each time the user comes to a list.
 * `readOnceRested`: the till after a sale, and the screens that show stock, when the user comes to them.
 * `readDoubting`, around `readAgain`: the opening, for lists that aren't there yet.
 * `readInDoubt`: whoever has sent something and got no answer.
 */

/** Reads a list, and stands for it: a loader, or a screen's own reading. */
export type ListLoad = (...asked: never) => Promise<unknown>;

const FIRST_WAIT_MS = 3_000;
/** A request waits 15 s for its answer: what can be read again shows within a minute. */
const LONGEST_WAIT_MS = 45_000;
/** A list that takes long costs the user's data each time, so it rests for this many times as long. */
const REST_PER_TRY = 4;

/*
 * The service only gives whole lists, which cost their owner money. What this phone did shows without them, so
 * for what others may have done each is read again only when it is worth its price.
 */
const REST_PER_RECORD_MS = 100;
const SHORTEST_REST_MS = 60_000;
/** A list that is only left open is read ever more rarely, until it rests for this many times as long. */
const MOST_RESTS = 16;
const LOOK_EVERY_MS = 15_000;

/** A refusal rests as well: another look would bring the same. */
function restAfter(payload: unknown): number {
  const lists = [payload, ...(Array.isArray(payload) ? [] : Object.values(payload ?? {}))];
  const lengths = lists.map((list) => (Array.isArray(list) ? list.length : 0));
  return Math.max(SHORTEST_REST_MS, Math.max(...lengths) * REST_PER_RECORD_MS);
}

/** One list of one user, and of one store if it is a store's. */
interface Kept {
  /** What it was last asked for with: the store, a page, a filter. */
  asked: readonly unknown[];
  isWanted: () => boolean;
  isSameUser: () => boolean;
  /** How often it has changed. */
  changes: number;
  /** The last moment at which it was asked for, or may have changed otherwise than it shows. */
  outdatedAt: number;
  /** The moment at which the latest answered question was asked. */
  answeredAt: number;
  /** When its records began to come and were there, by the phone's clock, and how long they are good enough. */
  beganMs: number;
  filledMs: number;
  restMs: number;
  /** How many such rests it takes until it is read again for a user who has only left it open. */
  rests: number;
  onTheirWay: number;
  /** Tries in a row without an answer. */
  failures: number;
  /** It may lack something that the user did, such as a purchase whose answer was lost. */
  isInDoubt: boolean;
  /** That is because an answer was lost, and not because the store has opened without the list. */
  hasLost: boolean;
  /** The latest answer gave no records. */
  isRefused: boolean;
  /** It has waited long enough, and is read as soon as that is of use. */
  isDue: boolean;
  timer?: ReturnType<typeof setTimeout>;
}

const lists = new Map<ListLoad, Map<string, Kept>>();
const doubts = listeners();
const ends = listeners();
/** Each tells whether the user has a list in sight. */
const looks = new Set<(load: ListLoad) => boolean>();
/** Moments are only counted: a phone's clock can be set back. */
let now = 0;
let isDoubting = false;
let hasLost = false;

const allKept = () =>
  [...lists].flatMap(([load, places]) => [...places.values()].map((kept) => ({ load, kept })));
const isBehind = ({ outdatedAt, answeredAt }: Kept) => answeredAt < outdatedAt;
const isInSight = (load: ListLoad) => !isInBackground() && [...looks].some((look) => look(load));
const hasRested = ({ filledMs, restMs, rests }: Kept) =>
  msLeft(filledMs, restMs * rests, Date.now()) === 0;

function setInDoubt(kept: Kept, isInDoubt: boolean): void {
  if (kept.isInDoubt === isInDoubt) return;
  kept.isInDoubt = isInDoubt;
  doubts.tell();
}

function keptOf(load: ListLoad, storeId?: RecordId): Kept {
  const places = lists.get(load) ?? new Map<string, Kept>();
  lists.set(load, places);
  const place = String(storeId);
  const known = places.get(place);
  if (known?.isSameUser()) return known;
  clearTimeout(known?.timer);
  const isSameUser = whileSameUser();
  const kept: Kept = {
    asked: [storeId],
    isSameUser,
    isWanted: () => isSameUser() && (storeId === undefined || isOpenInDashboard(storeId)),
    changes: 0,
    outdatedAt: 0,
    answeredAt: 0,
    beganMs: 0,
    filledMs: 0,
    restMs: 0,
    rests: 1,
    onTheirWay: 0,
    failures: 0,
    isInDoubt: false,
    hasLost: false,
    isRefused: false,
    isDue: false,
  };
  places.set(place, kept);
  return kept;
}

/** Gives the moment at which this is so. */
function outdate(kept: Kept): number {
  now += 1;
  kept.outdatedAt = now;
  if (hasLost) kept.hasLost = true;
  if (isDoubting) setInDoubt(kept, true);
  return now;
}

function markChanged(kept: Kept): void {
  outdate(kept);
  kept.changes += 1;
}

/** Whoever reads says so when that fails. */
function ask(load: ListLoad, asked: readonly unknown[]): void {
  (load as (...asked: readonly unknown[]) => Promise<unknown>)(...asked).catch(() => {});
}

let reaching: Promise<boolean> | null = null;

/** A lost answer marks the app offline, often wrongly, so the service is asked. */
export function isReached(): Promise<boolean> {
  if (!isOffline()) return Promise.resolve(true);
  reaching ??= probe().finally(() => {
    reaching = null;
  });
  return reaching;
}

/** While nothing comes through, all that is missing waits for the moment when something does. */
async function canBeRead(): Promise<boolean> {
  if (await isReached()) return true;
  for (const { kept } of allKept()) if (isBehind(kept)) kept.isDue = true;
  return false;
}

async function readDue(): Promise<void> {
  const due = () =>
    allKept()
      .filter(({ kept }) => kept.isDue && kept.onTheirWay === 0 && kept.isWanted())
      .filter(({ load, kept }) => isBehind(kept) || isInSight(load));
  if (due().length === 0 || !(await canBeRead())) return;
  for (const { load, kept } of due()) {
    kept.isDue = false;
    ask(load, kept.asked);
  }
}

/** The wait for another try, after one that took so long. */
const waitAfter = (tookMs: number, shortestMs = FIRST_WAIT_MS) =>
  Math.min(Math.max(shortestMs, tookMs * REST_PER_TRY), LONGEST_WAIT_MS);

function readAfter(kept: Kept, ms: number): void {
  clearTimeout(kept.timer);
  kept.timer = setTimeout(() => {
    kept.isDue = true;
    void readDue();
  }, ms);
}

/** The app is online again, or a store has been opened. */
let last = store.getState();
store.subscribe(() => {
  const before = last;
  last = store.getState();
  const isBackOnline = before.offline.isOffline && !last.offline.isOffline;
  if (isBackOnline || before.app.appState !== last.app.appState) void readDue();
});

function settle(kept: Kept): void {
  clearTimeout(kept.timer);
  kept.isDue = false;
  kept.hasLost = false;
  // Refused for want of the access code, an empty list is as unread as before.
  const lacksCode =
    kept.isRefused && storeCodeGate.snapshot().pending.includes(Number(kept.asked[0]));
  if (!lacksCode) setInDoubt(kept, false);
}

export interface Question {
  /** A later question has been answered, so what comes of this one is out of date. */
  isOvertaken: () => boolean;
  /** The service has answered, with records or, by `null`, with a refusal; gives whether that still counts. */
  answered: (payload?: unknown, beganAt?: string) => boolean;
  /** False once something was done that its answer may lack. */
  isUnchanged: () => boolean;
  /** Something that the answer may lack was done while it was on its way. */
  changedMeanwhile: () => void;
  /** To be called whatever came of it: without an answer, the list is read again later. */
  end: () => void;
}

/** Each reading of a list begins with this. A store's lists are asked for with its id before all else. */
export function askingFor(
  load: ListLoad,
  storeId?: RecordId,
  ...rest: readonly unknown[]
): Question {
  const kept = keptOf(load, storeId);
  kept.asked = [storeId, ...rest];
  const askedAt = outdate(kept);
  kept.onTheirWay += 1;
  clearTimeout(kept.timer);
  kept.isDue = false;
  const startedMs = Date.now();
  const wasOffline = isOffline();
  const isOvertaken = () => kept.answeredAt > askedAt;
  return {
    isOvertaken,
    answered(payload, beganAt) {
      if (isOvertaken()) return false;
      kept.answeredAt = askedAt;
      kept.isRefused = payload === null;
      kept.filledMs = Date.now();
      kept.beganMs = beganAt ? Date.parse(beganAt) : kept.filledMs;
      kept.restMs = restAfter(payload);
      kept.failures = 0;
      return true;
    },
    isUnchanged: unchangedSinceNow(load, storeId),
    changedMeanwhile: () => markChanged(kept),
    end() {
      // The phone may have slept meanwhile.
      const tookMs = Date.now() - startedMs;
      kept.onTheirWay -= 1;
      ends.tell();
      if (!isBehind(kept)) settle(kept);
      else if (kept.onTheirWay > 0) return;
      else if (kept.answeredAt >= askedAt) {
        if (kept.isDue) void readDue();
        else readAfter(kept, waitAfter(tookMs));
      } else if (wasOffline && isOffline()) kept.isDue = true;
      else {
        kept.isDue = false;
        readAfter(kept, waitAfter(tookMs, FIRST_WAIT_MS * 2 ** kept.failures));
        kept.failures += 1;
        void canBeRead();
      }
    },
  };
}

/** Something that these lists show has changed, or may have. */
export function readAgain(storeId: RecordId | undefined, ...loads: ListLoad[]): void {
  for (const load of loads) {
    const kept = keptOf(load, storeId);
    markChanged(kept);
    // After a failure it rests, whatever happens: a lost answer itself may be what has this called again.
    const isResting = kept.failures > 0 && kept.onTheirWay === 0;
    if (!isResting) kept.isDue = true;
  }
  void readDue();
}

/** The user has come to this list: it is read if it is still to be read, or has rested since it was. */
export function readNow(load: ListLoad): void {
  for (const kept of lists.get(load)?.values() ?? []) {
    kept.rests = 1;
    if (kept.onTheirWay === 0 && (isBehind(kept) || hasRested(kept))) kept.isDue = true;
  }
  void readDue();
}

/** In the open store, each refusal would ask again for the code that the user has put off. */
export const isCodePutOff = (): boolean =>
  storeCodeGate.snapshot().dismissed.some(isOpenInDashboard);

/** Others go on working while the user leaves a list open. */
function readLeftOpen(): void {
  if (isCodePutOff()) return;
  const rested = allKept().filter(
    ({ load, kept }) => !kept.isDue && !isBehind(kept) && hasRested(kept) && isInSight(load),
  );
  for (const { kept } of rested) {
    kept.isDue = true;
    kept.rests = Math.min(2 * kept.rests, MOST_RESTS);
  }
  if (rested.length > 0) void readDue();
}

onForeground(() => {
  if (isCodePutOff()) return;
  for (const load of lists.keys()) if (isInSight(load)) readNow(load);
});

const restLeft = ({ filledMs, restMs }: Kept) => msLeft(filledMs, restMs, Date.now());

/** Whether others may have changed a list since it was read, so that reading it once more is worth its data. */
export function isWorthReading(load: ListLoad, storeId?: RecordId): boolean {
  const kept = lists.get(load)?.get(String(storeId));
  return kept !== undefined && kept.onTheirWay === 0 && restLeft(kept) === 0 && !isCodePutOff();
}

/**
 * Others may have changed these lists. Each is read again when it has rested and is in sight; one that failed
 * rests no longer.
 */
export function readOnceRested(storeId: RecordId, ...loads: ListLoad[]): void {
  for (const load of loads) {
    const kept = keptOf(load, storeId);
    kept.rests = 1;
    if (kept.onTheirWay > 0) continue;
    if (isBehind(kept) ? kept.failures > 0 : restLeft(kept) === 0) kept.isDue = true;
    else if (!isBehind(kept)) readAfter(kept, restLeft(kept));
  }
  void readDue();
}

/**
 * A form sends all of a record back, so its list is read before that, unless it is on its way already. Records are
 * seldom changed: reading once too often costs less than another one's change that is lost. Gives a look at what
 * came of it, which may change at each `onReadingEnd`.
 */
export function readBeforeChange(
  load: ListLoad,
  storeId?: RecordId,
): () => 'awaited' | 'read' | 'unread' {
  const kept = keptOf(load, storeId);
  const before = kept.answeredAt;
  if (kept.onTheirWay === 0) ask(load, [storeId]);
  let hasFailed = false;
  return () => {
    if (kept.answeredAt > before && !kept.isRefused) return 'read';
    hasFailed ||= kept.onTheirWay === 0;
    return hasFailed ? 'unread' : 'awaited';
  };
}

export const onReadingEnd = ends.listen;

/** Has the lists of which `look` is true count as in sight, until the function that it gives is called. */
export function keepInSight(look: (load: ListLoad) => boolean): () => void {
  looks.add(look);
  void readDue();
  const watch = setInterval(readLeftOpen, LOOK_EVERY_MS);
  return () => {
    clearInterval(watch);
    looks.delete(look);
  };
}

/**
 * The app shows already what the user did. Only where an answer may hold it as well is the list read once more: one
 * that is on its way or, for what took its time since `begunMs`, one that came meanwhile.
 */
export function noteOwnChange(load: ListLoad, storeId: RecordId, begunMs?: number): void {
  const kept = keptOf(load, storeId);
  const mayBeHeld = begunMs === undefined ? kept.onTheirWay > 0 : kept.beganMs > begunMs;
  if (!mayBeHeld) kept.changes += 1;
  else {
    markChanged(kept);
    if (kept.onTheirWay === 0) readAfter(kept, FIRST_WAIT_MS);
  }
}

/** Gives a test that stays true until the list changes. */
export function unchangedSinceNow(load: ListLoad, storeId?: RecordId): () => boolean {
  const kept = keptOf(load, storeId);
  const { changes } = kept;
  return () => kept.changes === changes;
}

/** Gives a test that turns true once a question that is asked later has been answered. */
export function overtakenSinceNow(load: ListLoad, storeId?: RecordId): () => boolean {
  const kept = keptOf(load, storeId);
  now += 1;
  const moment = now;
  return () => kept.answeredAt > moment;
}

/** For a reading that begins only later than it was asked for: until then the list is in doubt as well. */
export function willAskFor(storeId: RecordId, ...loads: ListLoad[]): void {
  if (isDoubting) for (const load of loads) markChanged(keptOf(load, storeId));
}

/** These lists are empty until they have been read, which whoever calls this sees to. */
export function noteEmpty(storeId: RecordId, ...loads: ListLoad[]): void {
  for (const load of loads) {
    const kept = keptOf(load, storeId);
    kept.restMs = 0;
    setInDoubt(kept, true);
  }
}

/** A screen that has been left no longer needs what it read for itself. */
export function stopKeeping(load: ListLoad): void {
  for (const { timer } of lists.get(load)?.values() ?? []) clearTimeout(timer);
  lists.delete(load);
}

/**
 * Puts in doubt whatever `read` asks for, until the service has told. That covers only what it asks for before
 * its first `await`.
 */
export async function readDoubting(read: () => unknown): Promise<void> {
  isDoubting = true;
  let reading: unknown;
  try {
    reading = read();
  } finally {
    isDoubting = false;
  }
  await Promise.allSettled([reading].flat());
}

/**
 * Reads what shows whether a write without an answer was done. Until the service has told, the lists are
 * `isInDoubt`: an advice to look there would have the same thing recorded twice.
 */
export async function readInDoubt(read: () => unknown): Promise<void> {
  const readLacking = () => {
    hasLost = true;
    const reading = readDoubting(read);
    hasLost = false;
    return reading;
  };
  const wasOffline = isOffline();
  const [wasReached] = await Promise.all([isReached(), readLacking()]);
  // While the app was marked offline, the loaders took the phone's copies.
  if (wasOffline && wasReached) await readLacking();
}

const isNow = (mark: 'isInDoubt' | 'hasLost') => (load: ListLoad) =>
  [...(lists.get(load)?.values() ?? [])].some((kept) => kept[mark] && kept.isWanted());

/** Whether the list may lack something that the present user did in the open store. */
export const isInDoubt = isNow('isInDoubt');

/** Whether that is so because an answer was lost: what was filled from the list would undo the user's own change. */
export const lacksLost = isNow('hasLost');

export const onDoubtChange = doubts.listen;
