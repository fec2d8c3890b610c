/*
 * Generates the Android project from the app's settings and checks the files that come out. The
 * work happens once, before the tests, in a temporary copy, so the project folder gets no
 * generated files; the tests only read that copy, and it is removed at the end.
 */
import { cpSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { run } from '../../scripts/run';

const copy = mkdtempSync(join(tmpdir(), 'android-project-'));
const app = join(copy, 'android/app');
const generated = (file: string) => readFileSync(join(app, file), 'utf8');

beforeAll(async () => {
  for (const part of ['app.json', 'assets', 'modules', 'package.json']) {
    cpSync(part, join(copy, part), { recursive: true });
  }
  // The target is made absolute because a relative one would be looked up from the folder of the
  // link.
  symlinkSync(resolve('node_modules'), join(copy, 'node_modules'));
  await run('expo', ['prebuild', copy, '--platform', 'android', '--no-install'], {
    CI: '1',
    EXPO_NO_TELEMETRY: '1',
    EXPO_OFFLINE: '1',
  });
}, 120_000);

afterAll(() => rmSync(copy, { recursive: true, force: true }));

test.each(['MainActivity', 'MainApplication'])('%s is Kotlin despite its package', (name) => {
  const source = generated(`src/main/java/var/uzozivozuzuv/ev/${name}.kt`);
  // var is a keyword in Kotlin, so it can stand in a package name only between backticks.
  expect(source).toMatch(/^package `var`\.uzozivozuzuv\.ev$/m);
  expect(source).not.toMatch(/^import var\./m);
});

test('the screen stays when letters, sizes or the language change', () => {
  const [, changes] =
    /configChanges="([^"]*)"/.exec(generated('src/main/AndroidManifest.xml')) ?? [];
  expect(changes?.split('|')).toEqual(
    expect.arrayContaining(['density', 'fontScale', 'layoutDirection', 'locale', 'uiMode']),
  );
});

test("a release is signed with the owner's key, which has the last word", () => {
  // The pattern ends at the end of the file, not of a line: it matches only if this apply line
  // comes last, after everything it may override. The path it names is then read relative to the
  // app folder.
  const [, script = ''] = /apply from: '(.+)'\s*$/.exec(generated('build.gradle')) ?? [];
  expect(generated(script)).toContain('signingConfig signingConfigs.release');
});

test('the build finds how requests are sent', async () => {
  const found = await run('expo-modules-autolinking', [
    'resolve',
    '--platform',
    'android',
    '--json',
    '--project-root',
    copy,
  ]);
  expect(found).toContain('pembra.requests.RequestsPackage');
});
