/*
 * Pins how a typed amount is read, checked and previewed.
 */
import { checkFields, readTyped } from '../../ui';
import { amountPreview, expenseChecks } from '../expenses/expenseForm';

// A comma before three digits separates thousands, so '1,500' is 1500, while '1,5' is 1.5. Text
// that could mean two amounts gives null, as does one too large for a number.
test.each([
  ['1,500', 1500],
  ['1,500.75', 1500.75],
  ['1,5', 1.5],
  ['1 500', 1500],
  ['1\u00a0234\u202f500,5 for fuel', 1234500.5],
  ['12 50', null],
  ['1.500,50', null],
  ['12.5 kg', 12.5],
  [' .5', 0.5],
  ['12.345', 12.345],
  ['-5', -5],
  ['Taxi', null],
  ['', null],
  ['1e999', null],
])('%p reads as %p', (typed, amount) => {
  expect(readTyped.beforeNote(typed)).toBe(amount);
  const form = { name: 'Fuel', amount: typed, description: ' ' };
  // Reading and passing differ: '-5' reads as -5 but fails the check, and null counts as 0 and
  // fails too.
  expect(checkFields(form, expenseChecks).passed).toBe((amount ?? 0) > 0);
});

test('shows the amount that will be recorded', () => {
  expect(amountPreview('1,250.5', 'ZMW')).toBe('ZMW 1250.50');
  expect(amountPreview('7.125', '')).toBe('7.13');
  expect(amountPreview('0', 'ZMW')).toBeNull();
});
