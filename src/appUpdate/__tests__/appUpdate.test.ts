/*
 * Tests the update check from comparing versions to the decision, the popup and the timing of
 * checks. Time, answers and install details are passed in as plain values, so no device or network
 * is needed.
 */
import { NO_UPDATE, type UpdateDecision } from '../../state/records/updateDecision';
import { answerFromCheck, RECHECK_MS, shouldShowPopup } from '../decideUpdate';
import { resolveInstallSource } from '../installSource';
import { createUpdateWatch } from '../updateWatch';
import { compareVersions } from '../versions';

// Parts compare as numbers, so 1.10 is above 1.9, and missing parts count as zero. A small leading
// v and outer spaces are ignored; other text gives null, meaning not comparable.
test.each([
  ['1.2', '1.2.0', 0],
  ['v1.10', '1.9', 1],
  [' 1.2 ', '1.2', 0],
  ['1.2', '1.2.0.1', -1],
  ['1.2-beta', '1.2', null],
  ['V1.2', '1.2', null],
  ['1.2', undefined, null],
])('versions %p and %p compare as %p', (first, second, expected) => {
  expect(compareVersions(first, second)).toBe(expected);
});

const APK = 'https://example.invalid/app.apk';
const manifest = (version: unknown, min_version?: string, url: unknown = APK) => ({
  version,
  min_version,
  files: { android_apk: { url } },
});
const apk = (kind: 'optional' | 'forced', latestVersion: string): UpdateDecision => ({
  kind,
  latestVersion,
  target: { type: 'apk', url: APK },
});
/**
 * A store update carries no version number, even when the manifest names one.
 */
const play = (kind: 'optional' | 'forced'): UpdateDecision => ({
  kind,
  latestVersion: null,
  target: { type: 'play' },
});

// NO_UPDATE is an answer, whereas null means the check learned nothing. A minimum alone forces
// nothing: with 1.2.0 installed and offered, a minimum of 1.5.0 gives NO_UPDATE, as there is
// nothing newer to install.
test.each([
  [
    'a newer package',
    '1.2.0',
    'website',
    manifest('v1.3.0', '1.1.0'),
    null,
    apk('optional', '1.3.0'),
  ],
  [
    'below the minimum',
    '1.2.0',
    'website',
    manifest('1.3.0', '1.3.0'),
    null,
    apk('forced', '1.3.0'),
  ],
  [
    'a minimum without a newer package',
    '1.2.0',
    'website',
    manifest('1.2.0', '1.5.0'),
    null,
    NO_UPDATE,
  ],
  [
    'an unsafe address',
    '1.2.0',
    'website',
    manifest('1.3.0', '', 'http://example.invalid'),
    null,
    NO_UPDATE,
  ],
  ['an unknown version of this app', null, 'website', manifest('1.3.0'), null, NO_UPDATE],
  ['no manifest', '1.2.0', 'website', null, null, null],
  [
    'an update in the store',
    '1.2.0',
    'play',
    manifest('1.3.0'),
    { available: true },
    play('optional'),
  ],
  [
    'a store install below the minimum',
    '1.2',
    'play',
    manifest('9', '1.3'),
    { available: true },
    play('forced'),
  ],
  ['no update in the store', '1.2', 'play', manifest('9', '9'), { available: 'yes' }, NO_UPDATE],
  ['a silent store', '1.2.0', 'play', manifest('1.3.0'), null, null],
] as const)('update check: %s', (_name, installed, source, found, storeAnswer, expected) => {
  expect(answerFromCheck(installed, source, found, storeAnswer)).toEqual(expected);
});

// All rows are held against the one listed digest, ab:cd. The last row has a digest, ffff, that is
// not in that list.
test.each([
  ['com.android.vending', ['ab'], 'play'],
  [null, [], 'website'],
  [null, ['AB:CD'], 'website'],
  ['another.store', ['abcd', 'ffff'], 'play'],
])('installed by %p with digests %p counts as %p', (installer, digests, expected) => {
  expect(resolveInstallSource(installer, digests, ['ab:cd'])).toBe(expected);
});

test('the offer stays hidden until its snooze has run out; a demand is never hidden', () => {
  const offer = apk('optional', '2');
  // The snooze ends at its very moment: until 1000, the offer is hidden at 999 and shown at 1000.
  expect([999, 1000].map((now) => shouldShowPopup(offer, 1000, now))).toEqual([false, true]);
  expect(shouldShowPopup(apk('forced', '2'), 1000, 0)).toBe(true);
});

test('a return to the app checks again only when the last answer is old', async () => {
  let now = 0;
  // The first check fails with null, the later ones give real answers.
  const answers: (UpdateDecision | null)[] = [null, NO_UPDATE, NO_UPDATE];
  const check = jest.fn(async () => answers.shift() ?? null);
  const watch = createUpdateWatch({
    check,
    getSnoozedUntil: async () => null,
    onDecision: () => {},
    clock: () => now,
  });
  // Two calls at the same time share one check.
  await Promise.all([watch.checkNow(), watch.checkNow()]);
  expect(check).toHaveBeenCalledTimes(1);
  // No time has passed, yet it checks again, because a null does not count as a last answer.
  await watch.checkWhenDue();
  expect(check).toHaveBeenCalledTimes(2);
  // The second check answered at 0, so the next is due at RECHECK_MS exactly, not a millisecond
  // before.
  now = RECHECK_MS - 1;
  await watch.checkWhenDue();
  expect(check).toHaveBeenCalledTimes(2);
  now = RECHECK_MS;
  await watch.checkWhenDue();
  expect(check).toHaveBeenCalledTimes(3);
});
