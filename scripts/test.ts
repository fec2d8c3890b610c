/*
 * Runs the checks, builds and tests of the project in rows and ends with code 0 only if the stages
 * all passed. Within a row the stages run at once, and the first row with a failure is the last
 * one to run. The test runners write JSON reports, which are read back into one shared total for
 * the closing line. The browser found in the first row is handed to the journeys through a shared
 * variable.
 */
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { resolve } from 'node:path';
import { findChromium } from './chromium';
import { bundle } from './expo';
import { run } from './run';

interface Counts {
  passed: number;
  failed: number;
  skipped: number;
}

interface Stage {
  name: string;
  run: () => Promise<string>;
}

/** Whole, as the journeys' runner would look for a part of a path beside its settings. */
const JOURNEY_REPORT = resolve('dist/reports/journeys.json');
const total: Counts = { passed: 0, failed: 0, skipped: 0 };

function add(counts: Counts) {
  total.passed += counts.passed;
  total.failed += counts.failed;
  total.skipped += counts.skipped;
}

function report<T>(file: string): T | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8')) as T;
  } catch {
    return undefined; // the runner broke off before it could count
  }
}

/** The runner looks for patterns anywhere in a whole path, which may begin with a folder of the same name. */
const under = (folder: string) => `^${resolve(folder).replace(/\W/g, '.')}.`;

async function runJest(name: string, folders: string[]): Promise<string> {
  const file = `dist/reports/${name}.json`;
  const args = [...folders.map(under), '--json', `--outputFile=${file}`, '--silent'];
  // Counting happens in finally because jest also ends with an error when a test fails, and the
  // report is wanted then too; the error still reaches the stage.
  return run('jest', args).finally(() => countTests(file));
}

function countTests(file: string) {
  const found = report<{
    numPassedTests: number;
    numFailedTests: number;
    numRuntimeErrorTestSuites: number;
    numPendingTests: number;
  }>(file);
  if (!found) return;
  // A suite that could not even load has no failed tests to show, so it counts as one failure
  // itself: 2 failed tests and 1 broken suite make 3.
  add({
    passed: found.numPassedTests,
    failed: found.numFailedTests + found.numRuntimeErrorTestSuites,
    skipped: found.numPendingTests,
  });
}

function countJourneys() {
  const found = report<{
    stats: { expected: number; unexpected: number; flaky: number; skipped: number };
  }>(JOURNEY_REPORT);
  if (!found) return;
  const { expected, unexpected, flaky, skipped } = found.stats;
  // A flaky journey failed first and passed on a retry, so it counts as passed.
  add({ passed: expected + flaky, failed: unexpected, skipped });
}

const bundleStage = (name: string, platform: 'web' | 'android'): Stage => ({
  name,
  run: async () => (await bundle(platform)).output,
});

let chromiumPath = '';

/** The stages of one row run side by side; a row starts when the one before it has passed. */
const ROWS: Stage[][] = [
  [
    { name: 'lint', run: () => run('biome', ['check', '--error-on-warnings']) },
    { name: 'folder arrows', run: () => run('tsx', ['scripts/checkArrows.ts']) },
    { name: 'types', run: () => run('tsc', ['--noEmit']) },
    bundleStage('browser build', 'web'),
    bundleStage('Android bundle', 'android'),
    {
      name: 'Chromium',
      run: async () => {
        chromiumPath = await findChromium();
        return `${chromiumPath}\n`;
      },
    },
  ],
  [{ name: 'unit tests', run: () => runJest('unit', ['src', 'service', 'modules']) }],
  [
    { name: "the app's phone side", run: () => runJest('phone', ['phone']) },
    {
      name: 'journeys in the browser',
      // The path is read when this stage starts, after the first row has filled it in; read while
      // ROWS is built, it would still be empty.
      run: () =>
        run('playwright', ['test', '--config', 'journeys/playwright.config.ts'], {
          CHROMIUM_PATH: chromiumPath,
          PLAYWRIGHT_JSON_OUTPUT_NAME: JOURNEY_REPORT,
        }).finally(countJourneys),
    },
  ],
];

/**
 * Turns a failure into false instead of rejecting, so Promise.all waits for the whole row and the
 * other stages still get their lines printed.
 */
async function passes(stage: Stage): Promise<boolean> {
  const start = Date.now();
  const seconds = () => `${((Date.now() - start) / 1000).toFixed(0)} s`;
  try {
    await stage.run();
    console.log(`ok      ${stage.name} (${seconds()})`);
    return true;
  } catch (error) {
    console.log(`FAILED  ${stage.name} (${seconds()})\n`);
    console.log(error instanceof Error ? error.message : error);
    return false;
  }
}

async function main() {
  // Reports of an earlier run must go, or a runner that breaks off early would be counted by its
  // old file.
  rmSync('dist/reports', { recursive: true, force: true });
  mkdirSync('dist/reports', { recursive: true });

  let good = true;
  for (const row of ROWS) {
    console.log(`\n${row.map((stage) => stage.name).join(', ')} …`);
    good = (await Promise.all(row.map(passes))).every(Boolean);
    if (!good) break;
  }

  // A stage without tests of its own, such as the types, counts as one failure.
  if (!good && !total.failed) total.failed = 1;
  const skipped = total.skipped ? `, ${total.skipped} skipped` : '';
  console.log(`\n${total.passed} passed, ${total.failed} failed${skipped}`);
  process.exit(good ? 0 : 1);
}

void main();
