/*
 * Runs the pure rules of the account screens against tables of input and expected result: codes,
 * refusals, waits, phone numbers, return addresses, QR texts and device icons. The rows hold the
 * edge cases, so a change to a rule shows up here as the one row it breaks.
 */
import { approvedCountries, approvedCurrencies, countries } from '../countries';
import { deviceIcon, linkCodeFrom } from '../deviceLinks/deviceRules';
import {
  answerMessage,
  cleanCode,
  codeCheckStep,
  isWholeCode,
  resendWaitSeconds,
  sentToText,
  twoFactorChallengeFrom,
} from '../emailCodes/codeRules';
import {
  buildPhoneNumber,
  dialDigitsOf,
  phoneCountryOptions,
  phoneNumberError,
} from '../phoneNumber';
import { readReturnUrl } from '../session/googleSignIn';
import { refusalProblem } from '../signedOut/useMessage';

// The rules tested here call neither module, so empty objects are enough to load the files that
// import them.
jest.mock('../../platform/secureStore', () => ({}));
jest.mock('../../platform/random', () => ({}));

test('a code is its first six digits, however it was typed', () => {
  // Separators are dropped, a seventh digit is cut off and Arabic-Indic digits become ASCII ones.
  // Text without digits and null both give an empty code.
  const codes = ['12-34 56', '1234567', '١٢٣٤٥٦', 'abc', null].map(cleanCode);
  expect(codes).toEqual(['123456', '123456', '123456', '', '']);
  // Seven digits count as whole because the code is cut to six first; five stay too few.
  expect(['12345', '1234567'].map(isWholeCode)).toEqual([false, true]);
  expect(sentToText('  ')).toBe('We sent a code to your email. Enter it below.');
});

// A blank message is passed over for the first error of a field, a real message wins over the
// errors, and the fallback is used when neither has text.
test.each([
  [{ message: ' ', errors: { email: ['Taken', 'Odd'] } }, 'Taken'],
  [{ message: 'No', errors: ['Other'] }, 'No'],
  [{ errors: [] }, 'fallback'],
  [null, 'fallback'],
])('the text of the answer %j is %s', (body, text) => {
  expect(answerMessage(body, 'fallback')).toBe(text);
});

// The message becomes the title and the first error the text. Without errors, the statuses 429 and
// 502 bring an explanation of their own.
test.each([
  [{ message: 'No', errors: ['Because'] }, 'No', 'Because'],
  [{ message: 'No', errors: { email: ['Taken'] } }, 'No', 'Taken'],
  [{ message: 'No', httpStatus: 422 }, 'No', ''],
  [{ message: 'Too Many Attempts.', httpStatus: 429 }, 'Too Many Attempts.', /^That was too often/],
  [{ httpStatus: 502 }, 'Error', /^The service has a problem, not your connection/],
])('the refusal %j gives a reason or a way out', (answer, title, text) => {
  const shown = refusalProblem(answer);
  expect(shown.title).toBe(title);
  expect(shown.text).toMatch(text);
});

// 2.5 is rounded up to 3 so that nobody asks too early, and 0 is kept as a real wait. Negative,
// empty, missing and unreadable values fall back to 60.
test.each([
  ['30', 30],
  [2.5, 3],
  [0, 0],
  [-5, 60],
  ['', 60],
  [null, 60],
  ['soon', 60],
])('a challenge that names the wait %j waits %i s', (resendAfterSeconds, seconds) => {
  const body = { errorCode: 'two_factor_required', challengeId: 'c', resendAfterSeconds };
  expect(twoFactorChallengeFrom(body)?.resendAfterSeconds).toBe(seconds);
  expect(twoFactorChallengeFrom({ ...body, challengeId: '' })).toBeNull();
});

// A code that was never sent costs no wait, even though the answer names 45. Otherwise the inner
// value comes before the outer one, -1 is passed over for the outer 10, and no answer at all means
// 60.
test.each([
  [{ errorCode: 'code_not_sent', data: { resendAfterSeconds: 45 } }, 0],
  [{ data: { resendAfterSeconds: 45 }, retryAfterSeconds: 10 }, 45],
  [{ data: { resendAfterSeconds: -1 }, retryAfterSeconds: 10 }, 10],
  [null, 60],
])('after the answer %j a new code may be asked for in %i s', (body, seconds) => {
  expect(resendWaitSeconds(body)).toBe(seconds);
});

// A 204 passes without a body, while a 200 that denies success does not. A locked code leads back
// to the start only where the caller allows that.
test.each([
  [204, null, true, 'ok'],
  [200, { success: false }, true, 'try-again'],
  [422, { errorCode: 'code_locked' }, true, 'start-over'],
  [422, { errorCode: 'code_locked' }, false, 'try-again'],
])('a code check answered %i %j leads to the right step', (status, body, mayStartOver, step) => {
  expect(codeCheckStep(status, body, mayStartOver)).toBe(step);
});

// A typed plus sign overrules the chosen country, so +27 stays although ZM was picked. A leading
// zero is kept: 260 is simply put before 0977123456.
test.each([
  ['097 712 3456', 'ZM', '+2600977123456'],
  ['+27 82-123', 'ZM', '+2782123'],
  ['712 345', 'AS', '+1684712345'],
  ['712 345', 'DO', '+1809712345'],
])('the phone number %s typed for %s is sent as %s', (typed, country, sent) => {
  expect(buildPhoneNumber(typed, dialDigitsOf(country))).toBe(sent);
});

test('a phone number needs six digits', () => {
  // Only digits count: 'x' has none, '97-712' has five and '97-7123' has six.
  expect(['x', '97-712', '97-7123'].map(phoneNumberError)).toEqual([
    'Phone number is required',
    'Phone number is too short',
    null,
  ]);
});

test('the country tables fit together', () => {
  expect(new Set(countries.map(({ iso }) => iso)).size).toBe(240);
  expect(phoneCountryOptions.find(({ value }) => value === 'DO')?.label).toBe(
    'Dominican Republic (+1-809)',
  );
  approvedCountries.forEach(({ country, iso, code }, place) => {
    // The approved list writes its codes with one leading character more than the full table,
    // hence the slice.
    expect(countries).toContainEqual({ country, iso, code: code.slice(1) });
    // The two approved lists run in step: the currency that names a country must stand at the same
    // place as the country itself.
    expect(approvedCurrencies.findIndex((currency) => currency.code.includes(iso))).toBe(place);
  });
});

// A plus sign reads as a space, a value may hold a further '=', the part after '#' is cut off, and
// the last of two equal names wins.
test.each([
  ['app://x?code=a%2Fb+c=d#end', { code: 'a/b c=d' }],
  ['app://x?code=1&error=no&code=2', { code: '2', error: 'no' }],
  ['app://x', {}],
])('the return address %s is read', (address, found) => {
  expect(readReturnUrl(address)).toEqual({ code: undefined, error: undefined, ...found });
});

test('only a request to link a device is taken from a QR code', () => {
  const qr = (type: string, code: string | number) => JSON.stringify({ type, code, more: 1 });
  expect(linkCodeFrom(qr('pembra-device-link', 'a/b'))).toBe('a/b');
  expect(linkCodeFrom(qr('pembra-device-link', 482913))).toBe('482913');
  for (const other of [qr('pembra-device-link', ''), qr('other', 'a'), 'null', 'https://x']) {
    expect(linkCodeFrom(other)).toBeNull();
  }
});

// 'Mobile' alone would give a phone, but the tablet row is tried first and finds 'ipad' in
// 'iPadOS'.
test.each([
  ['Desktop', 'Linux', 'monitor'],
  ['Mobile', 'iPadOS', 'tablet'],
  ['Browser', 'Windows', 'monitor'],
  ['Browser', undefined, 'devices'],
  ['Phone', null, 'cellphone'],
])('a %s with %s shows the icon %s', (deviceType, platform, icon) => {
  expect(deviceIcon({ deviceType, platform })).toBe(icon);
});
