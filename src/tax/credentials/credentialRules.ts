import type { IntegrationCredentials } from '../../server/services/IntegrationsService';
import type { IntegrationCredentialField } from '../../state/records';
import { readTyped } from '../../ui/text/typedNumbers';

/** By the field's key: "1" or "0" for a check box, an option's value for a select, else the typed text. */
export type CredentialValues = Readonly<Record<string, string>>;
export type CredentialErrors = Readonly<Record<string, string>>;

const isCheckbox = ({ type }: IntegrationCredentialField) => type === 'checkbox';

export const isTicked = (value: string | undefined): boolean => value === '1' || value === 'true';

/** What a field starts with. A secret has to be typed again each time. */
export function initialFieldValue(field: IntegrationCredentialField): string {
  if (field.secret) return '';
  const text = String(field.value ?? field.default ?? '');
  if (!isCheckbox(field)) return text;
  return isTicked(text) ? '1' : '0';
}

export const initialValues = (
  fields: readonly IntegrationCredentialField[] = [],
): CredentialValues =>
  Object.fromEntries(fields.map((field) => [field.key, initialFieldValue(field)]));

/** Called once the service has the secrets, so that they don't stay on the phone. */
export const withoutSecrets = (
  fields: readonly IntegrationCredentialField[] = [],
  values: CredentialValues,
): CredentialValues => ({
  ...values,
  ...Object.fromEntries(fields.filter(({ secret }) => secret).map(({ key }) => [key, ''])),
});

/** The first rule of that name: "min" or "min:4". */
const ruleOf = (rules: readonly string[], name: string): string | undefined =>
  rules.find((rule) => rule === name || rule.startsWith(`${name}:`));

export const takesDigits = ({ rules = [] }: IntegrationCredentialField): boolean =>
  (ruleOf(rules, 'digits') ?? ruleOf(rules, 'numeric')) !== undefined;

/** The number of a rule such as "digits:10"; null for a rule that checks nothing. */
function numberOf(rules: readonly string[], name: string): number | null {
  const part = ruleOf(rules, name)?.split(':')[1]?.trim();
  if (part === undefined) return null;
  return part === '' ? 0 : readTyped.signed(part);
}

/** The first thing wrong with a trimmed value that isn't empty, or null. */
function problemWith(field: IntegrationCredentialField, value: string): string | null {
  const { label, rules = [], type } = field;
  const items = rules.find((rule) => rule.startsWith('in:'))?.slice('in:'.length);
  if (items !== undefined && !items.split(',').some((item) => item.trim() === value))
    return `Choose one of the listed options for ${label}.`;
  const digits = numberOf(rules, 'digits');
  if (digits !== null && !(value.length === digits && /^\d+$/.test(value)))
    return `${label} must be exactly ${digits} digits.`;
  if (ruleOf(rules, 'numeric') && readTyped.digitsAndPoint(value) === null)
    return `${label} must be a number.`;
  if (ruleOf(rules, 'url') && !/^https?:\/\/./i.test(value))
    return `${label} must start with http:// or https://`;
  if (type === 'select') return null;
  const min = numberOf(rules, 'min');
  if (min !== null && value.length < min) return `${label} must be at least ${min} characters.`;
  const max = numberOf(rules, 'max');
  if (max !== null && value.length > max) return `${label} must be at most ${max} characters.`;
  return null;
}

function fieldError(field: IntegrationCredentialField, value: string): string | null {
  if (value !== '') return problemWith(field, value);
  const { label, required, rules = [] } = field;
  const isNeeded = required || ruleOf(rules, 'required') !== undefined;
  return isNeeded && !ruleOf(rules, 'nullable') ? `${label} is required.` : null;
}

/** What is wrong, by the field's key; empty when every value passes. */
export function validateCredentialFields(
  fields: readonly IntegrationCredentialField[] = [],
  values: CredentialValues,
): CredentialErrors {
  const errors = fields
    .filter((field) => !isCheckbox(field))
    .map((field) => [field.key, fieldError(field, (values[field.key] ?? '').trim())] as const);
  return Object.fromEntries(errors.filter((entry): entry is [string, string] => entry[1] !== null));
}

/** The body of a test or a link. Texts go as typed: a secret may begin with a blank. */
export const toCredentialPayload = (
  fields: readonly IntegrationCredentialField[] = [],
  values: CredentialValues,
): IntegrationCredentials =>
  Object.fromEntries(
    fields.map((field) => {
      const value = values[field.key] ?? '';
      return [field.key, isCheckbox(field) ? isTicked(value) : value];
    }),
  );
