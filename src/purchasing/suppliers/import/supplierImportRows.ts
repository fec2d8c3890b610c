import { type ContactRow, cleaned } from '../../../ui/sheetImport';
import { supplierRows } from '../supplierColumns';

export const SUPPLIER_NAME_TAKEN = 'A supplier with this name already exists.';
export const SUPPLIER_NAME_IN_FILE_TWICE = 'This name appears more than once in the file.';

const CLASHES = [SUPPLIER_NAME_TAKEN, SUPPLIER_NAME_IN_FILE_TWICE];

/** A review row. An update whose name is a new one is compared with the other names, like a new supplier's. */
type SupplierImportRow = ContactRow & { nameChanged?: boolean };

const nameClashes = ({ errors }: ContactRow) => CLASHES.includes(errors.supplierName ?? '');

/** The service compares only changed names, so a clash says that the name was changed. */
const withNameChanged = (row: SupplierImportRow): SupplierImportRow =>
  row.action === 'update' && !row.nameChanged && nameClashes(row)
    ? { ...row, nameChanged: true }
    : row;

export const toSupplierReviewRows = (checked: readonly Record<string, unknown>[]): ContactRow[] =>
  supplierRows.toReviewRows(checked).map(withNameChanged);

/** The name that a row gives to a supplier, for comparing; null for one that keeps its name or has a bad one. */
function newNameKey(row: SupplierImportRow): string | null {
  if (row.action !== 'create' && !row.nameChanged && !nameClashes(row)) return null;
  if (row.errors.supplierName && !nameClashes(row)) return null;
  return cleaned(row.supplierName)?.toLowerCase() ?? null;
}

/** Marks the names that several rows give. Rows that stay as they are stay the same objects. */
function markRepeatedSupplierNames(rows: readonly ContactRow[]): ContactRow[] {
  const uses = new Map<string, number>();
  const keys = rows.map(newNameKey);
  for (const key of keys) if (key !== null) uses.set(key, (uses.get(key) ?? 0) + 1);
  return rows.map((row, place) => {
    const key = keys[place];
    const isRepeated = key != null && (uses.get(key) ?? 0) > 1;
    const { supplierName: message, ...others } = row.errors;
    if (isRepeated && !message) {
      return { ...row, errors: { ...others, supplierName: SUPPLIER_NAME_IN_FILE_TWICE } };
    }
    return !isRepeated && message === SUPPLIER_NAME_IN_FILE_TWICE
      ? { ...row, errors: others }
      : row;
  });
}

/** Takes over what was typed into one field. What the service said of the row as a whole is out of date then. */
function applySupplierEdit(
  row: SupplierImportRow,
  edited: ContactRow,
  mayUpdate: boolean,
): SupplierImportRow {
  const changed = supplierRows.applyEdit(row, edited, mayUpdate);
  if (changed === row) return row;
  const errors = Object.fromEntries(
    Object.entries(changed.errors).filter(([key]) => supplierRows.fields.includes(key)),
  );
  const renamed =
    row.action === 'update' && cleaned(edited.supplierName) !== cleaned(row.supplierName);
  return { ...changed, errors, ...(renamed && { nameChanged: true }) };
}

export function editSupplierRow(
  rows: ContactRow[],
  rowId: string,
  field: string,
  text: string,
  mayUpdate: boolean,
): ContactRow[] {
  const row = rows.find((other) => other.rowId === rowId);
  if (!row) return rows;
  const changed = applySupplierEdit(row, { ...row, [field]: text }, mayUpdate);
  if (changed === row) return rows;
  return markRepeatedSupplierNames(rows.map((other) => (other === row ? changed : other)));
}

export const removeSupplierRow = (rows: readonly ContactRow[], rowId: string): ContactRow[] =>
  markRepeatedSupplierNames(supplierRows.removeRow(rows, rowId, 'the repeated code'));

export function applySupplierImportErrors(rows: readonly ContactRow[], errors: unknown) {
  const marked = supplierRows.applyImportErrors(rows, errors);
  return { ...marked, rows: marked.rows.map(withNameChanged) };
}
