import type { IntegrationCredentialField } from '../../state/records';
import {
  initialFieldValue,
  toCredentialPayload,
  validateCredentialFields,
} from '../credentials/credentialRules';
import { eventText, integrationStatusLook } from '../integrations/integrationLook';
import { maskedTpin, statusView } from '../smartInvoice/statusRules';

const field = (about: Partial<IntegrationCredentialField>): IntegrationCredentialField => ({
  key: 'code',
  label: 'Code',
  type: 'text',
  ...about,
});

const problem = (about: Partial<IntegrationCredentialField>, value: string) =>
  validateCredentialFields([field(about)], { code: value }).code;

it.each<
  [
    rule: string,
    about: Partial<IntegrationCredentialField>,
    value: string,
    error: string | undefined,
  ]
>([
  ['a required field', { required: true }, '  ', 'Code is required.'],
  ['a required rule', { rules: ['required'] }, '', 'Code is required.'],
  ['nullable', { required: true, rules: ['nullable'] }, '', undefined],
  ['nothing for an empty optional field', { rules: ['url', 'min:3'] }, '', undefined],
  ['digits', { rules: ['digits:010'] }, '12345 6789', 'Code must be exactly 10 digits.'],
  ['digits between blanks', { rules: ['digits:10'] }, ' 1234567890 ', undefined],
  ['a listed option', { rules: ['in:one, two'] }, 'two', undefined],
  [
    'the letter case',
    { rules: ['in:one, two'] },
    'Two',
    'Choose one of the listed options for Code.',
  ],
  ['numbers', { rules: ['numeric'] }, '-1', 'Code must be a number.'],
  ['addresses', { rules: ['url'] }, 'ftp://a', 'Code must start with http:// or https://'],
  ['addresses in capitals', { rules: ['url'] }, 'HTTPS://a', undefined],
  ['the least length', { rules: ['min:4'] }, 'abc', 'Code must be at least 4 characters.'],
  ['the most length', { rules: ['max:2'] }, 'abc', 'Code must be at most 2 characters.'],
  ['no length of a select', { type: 'select', rules: ['min:4'] }, 'abc', undefined],
  [
    'nothing by rules without a number',
    { rules: ['min:x', 'max', 'digits:0x1', 'new:1'] },
    'abc',
    undefined,
  ],
  ['the first rule of a name', { rules: ['min:1', 'min:9'] }, 'abc', undefined],
  ['no check box', { type: 'checkbox', required: true }, '', undefined],
])('checks %s', (_, about, value, error) => {
  expect(problem(about, value)).toBe(error);
});

it('starts fields with what is saved, but never with a secret, and sends texts as typed', () => {
  const fields = [
    field({ key: 'address', value: 'saved', default: 'usual' }),
    field({ key: 'port', value: null, default: 80 }),
    field({ key: 'token', type: 'password', secret: true, value: 'leaked' }),
    field({ key: 'daily', type: 'checkbox', default: true }),
    field({ key: 'drafts', type: 'checkbox' }),
  ];
  const values = Object.fromEntries(fields.map((each) => [each.key, initialFieldValue(each)]));
  expect(values).toEqual({ address: 'saved', port: '80', token: '', daily: '1', drafts: '0' });
  expect(toCredentialPayload(fields, { ...values, token: ' t ' })).toEqual({
    address: 'saved',
    port: '80',
    token: ' t ',
    daily: true,
    drafts: false,
  });
});

it('reads statuses that it does not know', () => {
  expect(statusView('suspended')).toBe('active');
  expect(statusView(undefined)).toBe('not-set-up');
  expect(integrationStatusLook('toString').label).toBe('Not connected');
  expect(maskedTpin('1001234567')).toBe('100XXXXXXX');
  expect(maskedTpin('10')).toBe('10');
  expect(eventText('.sales_return.Created')).toBe('Sales return Created');
});
