/*
 * Builds the app's bundle for one platform with Expo and skips the work when nothing that goes
 * into it has changed. A hash over the source files, the settings and the public environment
 * variables is kept beside the bundle as its mark. The next call compares a fresh hash with that
 * mark before it decides to export.
 */
import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { run } from './run';

type Platform = 'web' | 'android';

/** What ends up in a bundle; a change in any of these asks for a new one. */
const SOURCES = ['src', 'modules', 'assets', 'public', 'package-lock.json'];
const SETTINGS = ['app.json', 'babel.config.js', 'metro.config.js', 'tsconfig.json'];

function filesUnder(path: string): string[] {
  if (!existsSync(path)) return [];
  if (!statSync(path).isDirectory()) return [path];
  return readdirSync(path)
    .filter((name) => name !== '__tests__')
    .sort()
    .flatMap((name) => filesUnder(join(path, name)));
}

function fingerprint(): string {
  const hash = createHash('sha256');
  for (const file of [...SOURCES, ...SETTINGS].flatMap(filesUnder)) {
    hash.update(`${file}\0`).update(readFileSync(file)).update('\0');
  }
  // Expo writes EXPO_PUBLIC_ variables into the bundle, so their values count as sources; sorting
  // makes their order in the environment irrelevant.
  const publicSettings = Object.entries(process.env).filter(([name]) =>
    name.startsWith('EXPO_PUBLIC_'),
  );
  return hash.update(JSON.stringify(publicSettings.sort())).digest('hex');
}

/** Bundles the app into `dist/<platform>`, unless the bundle there is of these same sources. */
export async function bundle(platform: Platform): Promise<{ folder: string; output: string }> {
  const folder = join('dist', platform);
  const mark = join('dist', `${platform}.sources`);
  const wanted = fingerprint();
  if (existsSync(folder) && existsSync(mark) && readFileSync(mark, 'utf8') === wanted) {
    return { folder, output: 'unchanged since the last build\n' };
  }
  // The mark goes first: an export that fails then leaves none, and the next call builds again.
  rmSync(mark, { force: true });
  const output = await run('expo', ['export', '--platform', platform, '--output-dir', folder], {
    CI: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_OFFLINE: '1',
  });
  writeFileSync(mark, wanted);
  return { folder, output };
}
