import { type ChildProcessByStdio, spawn } from 'node:child_process';
import type { Readable } from 'node:stream';
import { test as base } from '@playwright/test';

export { expect } from '@playwright/test';

/** The address that the service prints when it is ready. */
function addressOf(service: ChildProcessByStdio<null, Readable, Readable>): Promise<string> {
  return new Promise((done, fail) => {
    let output = '';
    const giveUp = () => fail(new Error(`The practice service did not start:\n${output}`));
    for (const stream of [service.stdout, service.stderr]) {
      stream.on('data', (part: Buffer) => {
        output += part;
        const address = /is running: +(\S+)\n/.exec(output)?.[1];
        if (address) done(address);
      });
    }
    service.on('close', giveUp);
    setTimeout(giveUp, 30_000).unref();
  });
}

/** Every journey has a practice service of its own: its records and faults reach no other journey. */
export const test = base.extend({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures wanted from this pattern
  baseURL: async ({}, use) => {
    const service = spawn(
      process.execPath,
      ['--import', 'tsx', 'service/main.ts', '--port', '0', '--web', 'dist/web'],
      { stdio: ['ignore', 'pipe', 'pipe'] },
    );
    try {
      await use(await addressOf(service));
    } finally {
      service.kill();
    }
  },
});
