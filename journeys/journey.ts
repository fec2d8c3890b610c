import { type ChildProcess, spawn } from 'node:child_process';
import { createServer } from 'node:net';
import { test as base } from '@playwright/test';

export { expect } from '@playwright/test';

function freePort(): Promise<number> {
  return new Promise((done, fail) => {
    const probe = createServer();
    probe.on('error', fail);
    probe.listen(0, '127.0.0.1', () => {
      const address = probe.address();
      probe.close(() => done(typeof address === 'object' && address ? address.port : 0));
    });
  });
}

async function answers(url: string, service: ChildProcess, printed: () => string): Promise<void> {
  for (const end = Date.now() + 30_000; Date.now() < end; ) {
    if (service.exitCode !== null) break;
    const response = await fetch(url).catch(() => undefined);
    if (response?.ok) return;
    await new Promise((later) => setTimeout(later, 100));
  }
  throw new Error(`The practice service did not start:\n${printed()}`);
}

/** Every journey has a practice service of its own: its records and faults reach no other journey. */
export const test = base.extend({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures wanted from this pattern
  baseURL: async ({}, use) => {
    const port = await freePort();
    const service = spawn(
      process.execPath,
      ['--import', 'tsx', 'service/main.ts', '--port', String(port), '--web', 'dist/web'],
      { stdio: ['ignore', 'pipe', 'pipe'] },
    );
    let output = '';
    for (const stream of [service.stdout, service.stderr]) {
      stream.on('data', (part: Buffer) => {
        output += part;
      });
    }
    const url = `http://127.0.0.1:${port}`;
    try {
      await answers(url, service, () => output);
      await use(url);
    } finally {
      service.kill();
    }
  },
});
