import { useCallback, useRef, useState } from 'react';
import { useDraft } from '../../forms/useDraft';

/** What the user does to the rows of a file: takes one out, or changes a cell of one or, without its id, of all. */
export type RowChange<Field extends string = string> =
  | { rowId: string; field?: undefined; text?: undefined }
  | { rowId?: string; field: Field; text: string };

const isSameCell = (one: RowChange | undefined, other: RowChange) =>
  one?.field !== undefined && one.field === other.field && one.rowId === other.rowId;

const UNTOUCHED: { changes: readonly never[] } = { changes: [] };

/**
 * The rows under review. What was done to them is held by itself and not with the rows, so that whoever comes back
 * to the review finds it again, over all that the service has found out anew. And a keystroke holds a single cell.
 */
export function useReviewedRows<Row, Field extends string>(
  /** Names the file that they belong to, whatever else is chosen for it. */
  draft: string,
  checked: () => Row[],
  /** Gives a new list, with every row that it leaves alone as the same object. */
  apply: (rows: Row[], change: RowChange<Field>) => Row[],
) {
  const held = useDraft<{ changes: readonly RowChange<Field>[] }>(draft, UNTOUCHED);
  const { change: hold, latest } = held;
  const [rows, setRows] = useState(() => held.values.changes.reduce(apply, checked()));
  const rules = useRef(apply);
  rules.current = apply;
  const change = useCallback(
    (next: RowChange<Field>) => {
      setRows((before) => rules.current(before, next));
      const { changes } = latest();
      const others = isSameCell(changes.at(-1), next) ? changes.slice(0, -1) : changes;
      hold({ changes: [...others, next] });
    },
    [hold, latest],
  );
  return { rows, setRows, change, changes: held.values.changes };
}
