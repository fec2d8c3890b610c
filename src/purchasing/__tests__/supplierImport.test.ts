import type { ContactRow } from '../../ui/sheetImport';
import {
  applySupplierImportErrors,
  editSupplierRow,
  removeSupplierRow,
  SUPPLIER_NAME_IN_FILE_TWICE,
  SUPPLIER_NAME_TAKEN,
  toSupplierReviewRows,
} from '../suppliers/import/supplierImportRows';
import { supplierFormErrors, textsOf } from '../suppliers/supplierForm';

const rowsOf = (...checked: Record<string, unknown>[]): ContactRow[] =>
  toSupplierReviewRows(
    checked.map((row, at) => ({ row: at + 2, action: 'create', supplierPhone: '260977', ...row })),
  );
const type = (rows: ContactRow[], place: number, field: string, text: string) =>
  editSupplierRow(rows, rows[place]?.rowId ?? '', field, text, true);
const names = (rows: ContactRow[]) => rows.map(({ errors }) => errors.supplierName);
const TWICE = SUPPLIER_NAME_IN_FILE_TWICE;

test('new names that several rows give are marked until they differ', () => {
  const rows = rowsOf(
    { supplierName: 'Acme' },
    { supplierName: 'Beta' },
    { action: 'update', supplierId: 4, supplierName: 'Acme' },
  );
  const clashing = type(rows, 1, 'supplierName', ' ACME ');
  expect(names(clashing)).toEqual([TWICE, TWICE, undefined]);
  expect(clashing[2]).toBe(rows[2]);
  // Once its name has been changed, an existing supplier's counts too.
  const renamed = type(type(clashing, 2, 'supplierName', 'Other'), 2, 'supplierName', 'acme');
  expect(names(renamed)).toEqual([TWICE, TWICE, TWICE]);
  expect(names(removeSupplierRow(clashing, clashing[0]?.rowId ?? ''))).toEqual([
    undefined,
    undefined,
  ]);
});

test('a name that the store has already keeps that message, and one that is no name clashes with none', () => {
  const rows = rowsOf(
    { supplierName: 'Acme', errors: { supplierName: [SUPPLIER_NAME_TAKEN] } },
    { supplierName: 'x' },
    { supplierName: '' },
    { supplierName: '' },
  );
  expect(names(type(rows, 1, 'supplierName', 'acme'))).toEqual([
    SUPPLIER_NAME_TAKEN,
    TWICE,
    undefined,
    undefined,
  ]);
});

test('an edit clears what a refused import said of the whole row, but not of its code', () => {
  const rows = rowsOf({ action: 'update', supplierId: 4, supplierName: 'Acme' });
  const refused = applySupplierImportErrors(rows, [
    { index: 0, field: 'storeId', message: 'Try another row' },
    { index: 0, field: 'supplierId', message: 'No such supplier' },
    { index: 3, message: 'Too many' },
  ]);
  expect(refused.general).toEqual(['Too many']);
  expect(refused.rows[0]?.errors.row).toBe('Try another row');
  const [edited] = type(refused.rows, 0, 'supplierCategory', 'Farm');
  expect(edited?.errors).toEqual({ supplierId: 'No such supplier' });
});

test.each([
  ['supplierPhone', '+260 97', 'Enter a valid phone number, with its country code.'],
  ['supplierPhone', '(097) 712-345', undefined],
  ['supplierName', '  ', "Enter the supplier's name."],
  ['supplierName', '🛒'.repeat(100), undefined],
  ['supplierEmail', `${'a'.repeat(120)}@`, 'Enter a valid email address.'],
])('the form says of %s "%s": %s', (field, text, problem) => {
  const good = { ...textsOf(null), supplierName: 'Acme', supplierPhone: '260977' };
  expect(supplierFormErrors({ ...good, [field]: text })[field]).toBe(problem);
});
