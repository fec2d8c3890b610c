import { type ChildProcessByStdio, spawn } from 'node:child_process';
import type { Readable } from 'node:stream';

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

/** Starts a practice service for one test alone, on a free port: its records and faults reach no other. */
export async function startOwnService(
  ...options: string[]
): Promise<{ address: string; stop: () => void }> {
  const service = spawn(
    process.execPath,
    ['--import', 'tsx', 'service/main.ts', '--port', '0', ...options],
    { stdio: ['ignore', 'pipe', 'pipe'] },
  );
  const stop = () => void service.kill();
  try {
    return { address: await addressOf(service), stop };
  } catch (error) {
    stop();
    throw error;
  }
}
