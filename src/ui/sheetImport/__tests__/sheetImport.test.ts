import { atMost, contactRowRules, countContactRows, emailAddress, readRowErrors } from '..';
import { checkFailureText, sheetProblem } from '../start/sheetFile';

const MB = 1024 * 1024;

test.each([
  ['REPORT.XLS', 10, 'Old Excel file'],
  ['list.txt', 10, 'Invalid file'],
  ['list', undefined, 'Invalid file'],
  ['report.CSV', undefined, undefined],
  ['Stock.XLSX', 5 * MB, undefined],
  ['Stock.xlsx', 5 * MB + 1, 'File too big'],
])('a file %s of %s bytes: %s', (name, size, title) => {
  expect(sheetProblem({ name, size })?.title).toBe(title);
});

test.each([
  [{}, 'Please check the file and try again.'],
  [{ errors: { name: ['No name.'] } }, 'No name.'],
  [{ message: ' Bad file ', errors: ['Bad file'] }, 'Bad file'],
  [{ message: 'Bad file', errors: ['No name column.'] }, 'Bad file\n\nNo name column.'],
])('a refused check %j says %j', (answer, text) => {
  expect(checkFailureText(answer)).toBe(text);
});

test('a refusal is sorted onto the rows as they were sent, the first message a field', () => {
  const sent = [{ rowId: 'a' }, { rowId: 'b' }];
  const errors = [
    { index: 1, field: 'name', message: 'First' },
    { index: 1, field: 'name', message: 'Second' },
    { index: 1, field: 'colour', message: 'Odd' },
    { index: 2, field: 'name', message: 'No such row' },
    'A text',
    { index: 0, field: '', message: '' },
  ];
  const { byRow, general } = readRowErrors(errors, sent, { fields: ['name'] });
  expect(Object.fromEntries(byRow)).toEqual({ b: { name: 'First', row: 'Odd' } });
  expect(general).toEqual(['No such row', 'A text']);
});

const people = contactRowRules({
  code: 'id',
  updateNotAllowed: 'Not yours',
  columns: [
    { field: 'name', label: 'Name', blank: 'Name?', checks: [atMost(3, 'Long')] },
    { field: 'email', label: 'Email', checks: [emailAddress('Email?'), atMost(8, 'Long')] },
  ],
});

test.each([
  ['a@b', null],
  ['a b@c', 'Email?'],
  ['a..b@c', 'Email?'],
  ['a@b.', 'Email?'],
  ['"a b"@c', null],
  ['a@b\nc', 'Email?'],
])('the address %j: %j', (value, message) => {
  expect(emailAddress('Email?')(value)).toBe(message);
});

test('a number that a spreadsheet has cut short is marked at once', () => {
  const [row] = people.toReviewRows([{ row: 2, name: 'Ann', email: '2.60977E+11' }]);
  expect(row?.errors).toEqual({ email: expect.stringContaining('cut this number short') });
});

test('an edit checks the changed field alone, and a detail missing from the file can be kept again', () => {
  const [row] = people.toReviewRows([
    { row: 2, action: 'update', id: 7, name: 'Ann', errors: { name: ['Taken', 'x'], row: 'Odd' } },
  ]);
  if (!row) throw new Error('no row');
  expect(row).toMatchObject({ rowId: 'row-0-2', keptFields: ['email'] });
  expect(people.applyEdit(row, { ...row, name: ' Ann ', email: '  ' }, true)).toBe(row);

  const typed = people.applyEdit(row, { ...row, email: 'nobody' }, true);
  expect(typed.errors).toEqual({ name: 'Taken', row: 'Odd', email: 'Email?' });
  const emptied = people.applyEdit(typed, { ...typed, email: '' }, true);
  expect('email' in emptied).toBe(false);
  expect(emptied.errors).toEqual({ name: 'Taken', row: 'Odd' });
  expect(people.applyEdit(row, { ...row, name: '👍👍👍' }, true).errors).toEqual({ row: 'Odd' });
});

test('removing a row clears repeats from the row whose code became unique', () => {
  const rows = people.toReviewRows([
    { row: 2, action: 'update', id: 7, errors: { id: 'Appears more than once' } },
    {
      row: 3,
      action: 'update',
      id: '7',
      errors: { id: 'Appears MORE than once', name: 'More than once' },
    },
    { row: 4, name: 'New', errors: { name: 'More than once' } },
  ]);
  expect(countContactRows(rows)).toEqual({ invalid: 3, update: 0, create: 0 });
  expect(countContactRows(people.removeRow(rows, 'row-0-2'))).toMatchObject({ invalid: 1 });
  expect(people.removeRow(rows, 'row-0-2', 'the repeated code')[0]?.errors).toEqual({
    name: 'More than once',
  });
});
