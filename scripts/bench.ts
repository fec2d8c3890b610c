import { mkdtempSync, rmSync } from 'node:fs';
import { availableParallelism, loadavg, tmpdir } from 'node:os';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { type BrowserContext, chromium, devices, type Page } from '@playwright/test';
import { dataUse } from '../bench/data';
import { customerPage, importReview, type ScreenTimes, transferPicker } from '../bench/screens';
import { profiles, type Timing, timeAnswer, type Work } from '../bench/stopwatch';
import {
  enterStore,
  fillCart,
  itemsOf,
  scan,
  scroll,
  search,
  sell,
  workAroundSale,
} from '../bench/till';
import { button, openStore, startSelling } from '../journeys/till';
import type { SampleName } from '../service/samples';
import { startService } from '../service/server';
import { findChromium } from './chromium';
import { bundle } from './expo';

const STORE = 'Kafue Wholesale';
const SMALL_STORE = 'Chilenje Mini Mart';
/** `PAUSE_BEFORE_LOADS_MS` of the start. */
const START_PAUSE_MS = 2000;
const SETTLE_MS = 2000;

const { values } = parseArgs({
  options: {
    slow: { type: 'string', default: '1' },
    runs: { type: 'string', default: '5' },
    web: { type: 'string' },
    profiles: { type: 'string', default: '' },
    only: { type: 'string', default: 'till,screens,data' },
  },
});
const slow = numberOf('slow');
const runs = numberOf('runs');
profiles.folder = values.profiles;

function numberOf(option: 'slow' | 'runs'): number {
  const number = Number(values[option]);
  if (number >= 1) return number;
  console.error(`--${option} takes a number from 1 up.`);
  process.exit(1);
}

async function slowDown(page: Page, rate: number) {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate });
}

/** The first of the runs warms the browser up, and doesn't count. */
async function repeat<T>(run: (at: number) => Promise<T>): Promise<T[]> {
  const results: T[] = [];
  for (let at = 0; at <= runs; at += 1) results.push(await run(at));
  return results.slice(1);
}

function median<T>(results: readonly T[], figure: (result: T) => number): number {
  const sorted = results.map(figure).sort((a, b) => a - b);
  const upper = Math.floor(sorted.length / 2);
  const lower = Math.ceil(sorted.length / 2) - 1;
  return ((sorted[lower] ?? Number.NaN) + (sorted[upper] ?? Number.NaN)) / 2;
}

const shown = ({ shownMs }: Timing) => shownMs;
const busy = ({ busyMs }: Work) => busyMs;
const longest = ({ longestMs }: Work) => longestMs;

function itemAt<T>(items: readonly T[], place: number): T {
  const item = items[place];
  if (!item) throw new Error('The store has too few items.');
  return item;
}

function print(name: string, figure: number, target?: number, unit = 'ms') {
  const holds = figure < (target ?? 0) ? 'holds' : 'MISSED';
  const verdict = target === undefined ? '' : `under ${target} ${unit}`.padEnd(15) + holds;
  console.log(`${name.padEnd(64)}${figure.toFixed(0).padStart(6)} ${unit}   ${verdict}`.trimEnd());
}

/** Opens the app and its store anew, as a signed-in user, as often as wanted; the last page stays open. */
async function openAll(context: BrowserContext) {
  let page = await context.newPage();
  await openStore(page, STORE);
  const times = await repeat(async () => {
    await page.close();
    page = await context.newPage();
    await slowDown(page, slow);
    // Another page of the same address: the browser's own start isn't the app's.
    await page.goto('/favicon.ico');
    const app = await timeAnswer(page, { text: 'Good ' }, () => page.goto('/'));
    return { app, store: await enterStore(page, STORE) };
  });
  return { page, times };
}

async function measure(context: BrowserContext) {
  const { page, times } = await openAll(context);
  const openings = times.map(({ app }) => app);
  print('Opening the app, signed in, to the first usable screen', median(openings, shown));
  print('  without the fixed pause of the start', median(openings, shown) - START_PAUSE_MS);
  print('  main thread', median(openings, busy));
  const entries = times.map(({ store }) => store);
  print('Opening the store', median(entries, shown));
  print('  main thread', median(entries, busy));
  print('  its longest task, which draws the home', median(entries, longest), 1000);

  if (values.only.includes('till')) await measureTill(page, context);
  if (values.only.includes('screens')) await measureScreens(page);
}

async function measureScreens(page: Page) {
  await page.waitForTimeout(SETTLE_MS);
  const customers = await repeat(() => customerPage(page));
  print(
    "A customer's page",
    median(customers, ({ drawn }) => drawn.shownMs),
    1000,
  );
  print(
    '  with all of their sales',
    median(customers, ({ long }) => long.shownMs),
    1000,
  );
  const measureScreen = async <Key extends Work>(
    name: string,
    open: (page: Page) => Promise<ScreenTimes<Key>>,
  ) => {
    const times = await repeat(() => open(page));
    const keys = times.map(({ key }) => key);
    print(
      name,
      median(times, ({ drawn }) => drawn.shownMs),
      1000,
    );
    print(
      '  main thread',
      median(times, ({ drawn }) => drawn.busyMs),
    );
    print('  a key, longest task', median(keys, longest), 50);
    return keys;
  };
  await measureScreen('The review of 2,000 imported rows', importReview);
  const keys = await measureScreen("A transfer's item picker", transferPicker);
  print('  a key to its result', median(keys, shown), 100);
}

async function measureTill(page: Page, context: BrowserContext) {
  await slowDown(page, 1);
  const items = await itemsOf(context.request);
  await startSelling(page);
  // The cart's screen has the stock loaded anew; what is timed next must not stand behind that.
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(SETTLE_MS);
  await slowDown(page, slow);

  const searches = await repeat((run) => search(page, items, run));
  const [first, next] = [searches.map((keys) => keys.first), searches.map((keys) => keys.second)];
  print('Search of 20,000 items: longest task, first key', median(first, longest), 50);
  print('  next key', median(next, longest), 50);
  print('  first key to its result', median(first, shown), 100);
  print('  next key to its result', median(next, shown), 100);

  const scrolls = await repeat(() => scroll(page));
  print('Scrolling the items: longest task of the main thread', median(scrolls, longest));
  print('  all of its work', median(scrolls, busy));

  const scans = await repeat((run) => scan(page, itemAt(items, run)));
  print('A scanned code to the cart', median(scans, shown), 100);

  await slowDown(page, 1);
  const typeQuantity = await fillCart(page, items, runs + 1);
  await slowDown(page, slow);
  const quantities = await repeat((run) => typeQuantity((run % 8) + 2));
  print('A typed quantity to its total, 100 lines in the cart', median(quantities, shown), 50);

  const sold = await repeat((run) => sell(page, itemAt(items, 200 + run)));
  print(
    '"Complete Sale" to "Sale complete"',
    median(sold, ({ sale }) => sale.shownMs),
  );
  print(
    '  "New sale" to the empty cart',
    median(sold, ({ next }) => next.shownMs),
    100,
  );
  const sales = await repeat((run) => workAroundSale(page, itemAt(items, 300 + run)));
  print('  longest task from the sale until 4 s after it', median(sales, longest));
  await button(page, 'Back').click();
}

/** Gives a new phone, and a practice service of its own. */
async function onPhone<T>(sample: SampleName, use: (context: BrowserContext) => Promise<T>) {
  const executablePath = await findChromium();
  const web = values.web ?? (await bundle('web')).folder;
  const service = await startService({ web, sample, quiet: true });
  // A profile on disk, as users have: a private window's files are several times as slow.
  const profile = mkdtempSync(join(tmpdir(), 'bench-'));
  try {
    const context = await chromium.launchPersistentContext(profile, {
      ...devices['Pixel 7'],
      executablePath,
      baseURL: service.url,
    });
    // The translation of this file calls it in functions that run in the page.
    await context.addInitScript('globalThis.__name = (named) => named');
    return await use(context).finally(() => context.close());
  } finally {
    rmSync(profile, { recursive: true, force: true });
    await service.stop();
  }
}

/** Not timed, so both shops at once. */
async function measureData() {
  const use = (sample: SampleName, store: string) =>
    onPhone(sample, async (context) => dataUse(await context.newPage(), store));
  const [large, small] = await Promise.all([use('large', STORE), use('lively', SMALL_STORE)]);
  console.log('\nWhat the service sends, compressed, to the large shop and to a small one:\n');
  print('Opening the store', large.opening, 3500, 'KB');
  print('  the small one', small.opening, undefined, 'KB');
  print('Home, items, stock levels, sales, home', large.round, 100, 'KB');
  print('  in the small one', small.round, 100, 'KB');
  print('20 sales within two minutes', large.sales, 200, 'KB');
  print('  in the small one', small.sales, 200, 'KB');
}

async function main() {
  const isTimed = values.only !== 'data';
  if (isTimed) {
    await onPhone('large', async (context) => {
      const speed = slow === 1 ? 'at full speed' : `slowed down ${slow} times`;
      console.log(`
20,000 items and 10,000 sales, on a Pixel 7's screen in Chromium ${context.browser()?.version()}, ${speed}.
Medians of ${runs} in a warm browser: each is done once before it counts.
`);
      await measure(context);
    });
  }
  if (values.only.includes('data')) await measureData();
  const [load = 0] = loadavg();
  if (isTimed && load > availableParallelism()) {
    console.log(`
This machine is busy (load ${load.toFixed(0)} on ${availableParallelism()} processors), which makes every figure too high.`);
  }
}

main().catch((error: Error) => {
  console.error(`Could not measure: ${error.message}`);
  process.exitCode = 1;
});
