import type { ComponentProps } from 'react';
import { type Messages, readMessages, readRowErrors } from '../review/rowErrors';
import type { SheetField } from '../review/SheetField';
import type { SheetCounts } from '../review/SheetReviewScreen';
import { type CellCheck, isCutShort } from './contactChecks';

export { atMost, type CellCheck, emailAddress, isCutShort } from './contactChecks';

/**
 * A customer or supplier of the file. A field is a value, null for a blank cell (which clears the detail
 * of an existing record), or missing where the file has no such column (which keeps it).
 */
export interface ContactRow {
  /** Its key for as long as the review lasts. */
  rowId: string;
  /** Its number in the file. */
  row?: unknown;
  /** "update" changes the record named by the code; anything else makes a new one. */
  action?: unknown;
  errors: Messages;
  /** Of an update: the fields that the file didn't have. */
  keptFields?: string[];
  [field: string]: unknown;
}

export interface ContactColumn {
  field: string;
  label: string;
  /** The message for a blank value, where one is needed. */
  blank?: string;
  /** The first that finds fault gives the message. */
  checks?: CellCheck[];
  input?: Pick<
    ComponentProps<typeof SheetField>,
    'keyboardType' | 'autoCapitalize' | 'autoCorrect' | 'multiline'
  >;
}

export interface ContactColumns {
  /** Names an existing record, and can't be edited. */
  code: string;
  columns: readonly ContactColumn[];
  /** The message for a change of an existing record by a user who has no right to. */
  updateNotAllowed: string;
}

/** The trimmed text of a cell, or null when there is none. */
export const cleaned = (value: unknown): string | null =>
  value === undefined || value === null ? null : String(value).trim() || null;

const CUT_SHORT = 'The spreadsheet cut this number short. Type it in full.';

const isUpdate = ({ action }: ContactRow) => action === 'update';

/** Whether importing leaves this detail of an existing record as it is. */
export const keepsField = (row: ContactRow, field: string): boolean =>
  isUpdate(row) && row[field] === undefined;

export const isContactRowValid = ({ errors }: ContactRow): boolean =>
  Object.keys(errors).length === 0;

export const countContactRows = (rows: readonly ContactRow[]): SheetCounts => {
  const valid = rows.filter(isContactRowValid);
  const update = valid.filter(isUpdate).length;
  return { invalid: rows.length - valid.length, update, create: valid.length - update };
};

/** Whether a message says that a value stands in several rows, which removing one of them can mend. */
const isRepeat = (message: string) => /more than once/i.test(message);

/** Without the messages that `drop` picks; the same row when it has none of them. */
function withoutMessages(row: ContactRow, drop: (key: string, text: string) => boolean) {
  const all = Object.entries(row.errors);
  const left = all.filter(([key, text]) => !drop(key, text));
  return left.length === all.length ? row : { ...row, errors: Object.fromEntries(left) };
}

/**
 * The rules of a review, made from its columns. They change no row in place, and give back the very same
 * row where nothing about it changed: a keystroke then redraws one card of thousands.
 */
export function contactRowRules({ code, columns, updateNotAllowed }: ContactColumns) {
  const fields = [code, ...columns.map(({ field }) => field)];

  const numbersCutShort = (row: Record<string, unknown>): Messages =>
    Object.fromEntries(
      columns
        .filter(({ field }) => isCutShort(cleaned(row[field]) ?? ''))
        .map(({ field }) => [field, CUT_SHORT]),
    );

  /** The service's own findings stand until the row is edited; no other rule of ours runs before. */
  const toReviewRows = (checked: readonly Record<string, unknown>[]): ContactRow[] =>
    checked.map((row, index) => ({
      ...row,
      rowId: `row-${index}-${row.row}`,
      errors: { ...numbersCutShort(row), ...readMessages(row.errors) },
      ...(row.action === 'update' && {
        keptFields: fields.filter((field) => row[field] === undefined),
      }),
    }));

  function validate(row: ContactRow, mayUpdate: boolean): Messages {
    const found: Messages = {};
    if (isUpdate(row) && !mayUpdate) found[code] = updateNotAllowed;
    for (const { field, blank, checks = [] } of columns) {
      if (keepsField(row, field)) continue;
      const value = cleaned(row[field]);
      const message =
        value === null
          ? blank
          : checks.reduce<string | null>((problem, check) => problem ?? check(value), null);
      if (message) found[field] = message;
    }
    return { ...found, ...numbersCutShort(row) };
  }

  /** Takes over what was typed into `edited`, a copy of the row, and checks the changed fields anew. */
  function applyEdit(row: ContactRow, edited: ContactRow, mayUpdate: boolean): ContactRow {
    const changed = columns
      .map(({ field }) => field)
      .filter((field) => cleaned(edited[field]) !== cleaned(row[field]));
    if (changed.length === 0) return row;
    const next: ContactRow = { ...row };
    for (const field of changed) {
      const value = cleaned(edited[field]);
      if (value === null && row.keptFields?.includes(field)) delete next[field];
      else next[field] = value;
    }
    const found = validate(next, mayUpdate);
    const untouched = Object.entries(row.errors).filter(([key]) => !changed.includes(key));
    const fresh = Object.entries(found).filter(([key]) => changed.includes(key));
    return { ...next, errors: Object.fromEntries([...untouched, ...fresh]) };
  }

  /**
   * Without one row. Another row whose code has thereby become unique loses its messages about
   * repeats: all of them, or those under the code alone.
   */
  function removeRow(
    rows: readonly ContactRow[],
    rowId: string,
    clears: 'every repeat' | 'the repeated code' = 'every repeat',
  ): ContactRow[] {
    const left = rows.filter((row) => row.rowId !== rowId);
    const uses = new Map<string | null, number>();
    for (const row of left) {
      const value = cleaned(row[code]);
      uses.set(value, (uses.get(value) ?? 0) + 1);
    }
    return left.map((row) => {
      const value = cleaned(row[code]);
      if (value === null || uses.get(value) !== 1) return row;
      return withoutMessages(
        row,
        (key, text) => isRepeat(text) && (clears === 'every repeat' || key === code),
      );
    });
  }

  /** Puts the messages of a refused import on the rows as they were sent; `general` names no row. */
  function applyImportErrors(rows: readonly ContactRow[], errors: unknown) {
    const { byRow, general } = readRowErrors(errors, rows, { fields });
    return {
      rows: rows.map((row) => {
        const received = byRow.get(row.rowId);
        return received ? { ...row, errors: { ...row.errors, ...received } } : row;
      }),
      general,
    };
  }

  return { fields, toReviewRows, validate, applyEdit, removeRow, applyImportErrors };
}
