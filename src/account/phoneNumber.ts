import { countries } from './countries';

/** The dial code not counted. */
export const MIN_PHONE_DIGITS = 6;

const DEFAULT_DIAL_DIGITS = '260';

export const digitsOnly = (text: string | null | undefined): string =>
  (text ?? '').replace(/[^0-9]/g, '');

const firstDialCode = (dialCode: string): string => (dialCode.split(',')[0] ?? '').trim();

/** Of several dial codes the first one counts. */
export const dialCodeDigits = (dialCode: string | null | undefined): string =>
  digitsOnly(firstDialCode(dialCode ?? ''));

export const isInternational = (typed: string): boolean => typed.trim().startsWith('+');

/** The number as the service wants it. One typed with a "+" brings its own country. */
export const buildPhoneNumber = (typed: string, dialCode: string): string =>
  isInternational(typed)
    ? `+${digitsOnly(typed)}`
    : `+${dialCodeDigits(dialCode)}${digitsOnly(typed)}`;

export function phoneNumberError(typed: string | null | undefined): string | null {
  const digits = digitsOnly(typed).length;
  if (digits === 0) return 'Phone number is required';
  return digits < MIN_PHONE_DIGITS ? 'Phone number is too short' : null;
}

export const phoneCountryOptions = countries.map(({ country, code, iso }) => ({
  value: iso,
  label: `${country} (+${firstDialCode(code)})`,
  dialCode: dialCodeDigits(code),
}));

export const dialDigitsOf = (iso: string): string =>
  phoneCountryOptions.find(({ value }) => value === iso)?.dialCode || DEFAULT_DIAL_DIGITS;
