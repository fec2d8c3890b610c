import { join } from 'node:path';
import type { Page } from '@playwright/test';

export interface Work {
  /** The processor time that the page's main thread took; other programs don't change it. */
  busyMs: number;
  /** Of its longest single task: for so long no key or touch was answered. */
  longestMs: number;
}

export interface Timing extends Work {
  /** From the key, the press or the opening of the page until the screen shows the answer. */
  shownMs: number;
}

interface Answer {
  /** What the user does; the clock starts with the page when it is left out. */
  to?: 'keydown' | 'click';
  /** The text that the answer brings to the screen, or takes from it. */
  text: string;
  gone?: boolean;
}

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  ts: number;
  dur?: number;
  /** Without the time in which other threads had the processor. */
  tdur?: number;
}

const START = 'bench-start';
const END = 'bench-end';
const WATCH = { start: START, end: END, limitMs: 60_000 };
/** Work that an answer leaves behind, such as drawing the rows below the screen, counts as well. */
const AFTERWORK_MS = 300;
const TRACED = ['blink.user_timing', 'disabled-by-default-devtools.timeline'];

/** Where to keep what the browser did, function by function; nowhere when empty. */
export const profiles = { folder: '', written: 0 };

/** Runs in the page: tells when the answer has been painted. */
function watch({ to, text, gone, start, end, limitMs }: Answer & typeof WATCH) {
  let since = to ? Number.NaN : 0;
  const begin = (timeStamp: number) => {
    since = timeStamp;
    performance.mark(start, { startTime: since });
  };
  if (to) {
    const options = { capture: true, once: true };
    addEventListener(to, ({ timeStamp }) => begin(timeStamp), options);
  } else {
    begin(0);
  }
  const holdsText = (changed: string | null) => changed?.includes(text);
  const changedTexts = (change: MutationRecord) => {
    if (change.type === 'characterData')
      return [gone ? change.oldValue : change.target.textContent];
    const nodes = gone ? change.removedNodes : change.addedNodes;
    return [...nodes].map((node) => node.textContent);
  };
  const answered = new Promise<number>((done, fail) => {
    setTimeout(() => fail(new Error(`The screen never answered with "${text}".`)), limitMs);
    new MutationObserver((changes, observer) => {
      if (Number.isNaN(since) || !changes.flatMap(changedTexts).some(holdsText)) return;
      observer.disconnect();
      // A timer set while a frame is made runs after that frame.
      requestAnimationFrame(() =>
        setTimeout(() => {
          performance.mark(end);
          done(performance.now() - since);
        }),
      );
    }).observe(document, { subtree: true, childList: true, characterDataOldValue: true });
  });
  Object.assign(globalThis, { answered });
}

/** The main thread's work between the marks that the page made, and for a while after them. */
function workIn(trace: Buffer, afterMs: number): Work {
  const { traceEvents }: { traceEvents: TraceEvent[] } = JSON.parse(trace.toString());
  const from = traceEvents.find(({ name }) => name === START);
  const to = traceEvents.findLast(({ name }) => name === END);
  if (!from || !to) throw new Error('The browser did not trace the page.');
  const tasks = traceEvents
    .filter(({ name, pid, tid }) => name === 'RunTask' && pid === to.pid && tid === to.tid)
    .filter(({ ts }) => ts >= from.ts && ts <= to.ts + afterMs * 1000)
    .map(({ dur = 0, tdur = dur }) => tdur / 1000);
  return { busyMs: tasks.reduce((sum, ms) => sum + ms, 0), longestMs: Math.max(0, ...tasks) };
}

async function traced<T>(page: Page, act: () => Promise<T>, afterMs: number) {
  const browser = page.context().browser();
  if (!browser) throw new Error('The browser is gone.');
  const { folder } = profiles;
  profiles.written += 1;
  await browser.startTracing(page, {
    categories: folder
      ? [...TRACED, 'devtools.timeline', 'disabled-by-default-v8.cpu_profiler']
      : TRACED,
    path: folder && join(folder, `${profiles.written}.json`),
  });
  // The browser gets the recording ready in the first function that it runs.
  await page.evaluate(() => new Promise((frame) => requestAnimationFrame(frame)));
  const result = await act().catch(async (error: unknown) => {
    await browser.stopTracing();
    throw error;
  });
  await page.waitForTimeout(afterMs);
  return { result, ...workIn(await browser.stopTracing(), afterMs) };
}

/** Times what the page does from the user's act, or from its own opening, to the answer on the screen. */
export async function timeAnswer(
  page: Page,
  answer: Answer,
  act: () => Promise<unknown>,
): Promise<Timing> {
  const wanted = { ...answer, ...WATCH };
  // Without an event the page is yet to be opened.
  await (answer.to ? page.evaluate(watch, wanted) : page.addInitScript(watch, wanted));
  const { result: shownMs, ...work } = await traced(
    page,
    async () => {
      await act();
      return page.evaluate(() => (globalThis as unknown as { answered: Promise<number> }).answered);
    },
    AFTERWORK_MS,
  );
  return { shownMs, ...work };
}

/** Times a key typed into a search, until a row in sight has left that it doesn't find. */
export function timeSearchKey(page: Page, listed: readonly string[], key: string, before = '') {
  const leaving = listed.find((name) => !name.toLowerCase().includes(before + key));
  if (!leaving) throw new Error(`The key ${key} after "${before}" changes no row in sight.`);
  return timeAnswer(page, { to: 'keydown', text: leaving, gone: true }, () =>
    page.keyboard.press(key),
  );
}

/** What the page's main thread works during an act, and for a while after it. */
export async function workOf(page: Page, act: () => Promise<unknown>, afterMs = 0): Promise<Work> {
  const mark = (name: string) => page.evaluate((name) => void performance.mark(name), name);
  const { result: _, ...work } = await traced(
    page,
    async () => {
      await mark(START);
      await act();
      await mark(END);
    },
    afterMs,
  );
  return work;
}
