/*
 * Offers the columns that centers can be sorted by as chips, with an arrow on the active one. The
 * sort itself belongs to the caller: a tap works out the next sort from the current one and hands
 * it to onChange.
 */
import { FilterChips } from '../../ui';
import type { CenterColumn, SortDirection } from '../centerRecords';

export type CenterSort = { column: CenterColumn; direction: SortDirection } | null;

const CHIPS: readonly { column: CenterColumn; label: string; first: SortDirection }[] = [
  { column: 'name', label: 'Name', first: 'asc' },
  { column: 'itemsInStock', label: 'Items', first: 'desc' },
  { column: 'stockValue', label: 'Value', first: 'desc' },
  { column: 'lastMoveAt', label: 'Last move', first: 'desc' },
];

/** Figures go from the largest down, then up, then off; names go from A to Z, then off. */
function nextSort(sort: CenterSort, column: CenterColumn): CenterSort {
  // A tap on another column starts afresh with that column's first direction. From no sort,
  // "Items" goes desc, asc, null, while "Name" goes asc, null.
  if (sort?.column !== column) {
    const first = CHIPS.find((chip) => chip.column === column)?.first ?? 'desc';
    return { column, direction: first };
  }
  // Ascending is the last step for both kinds of column, which is why one line serves them all.
  return sort.direction === 'desc' ? { column, direction: 'asc' } : null;
}

const ARROWS = { asc: 'arrow-up', desc: 'arrow-down' } as const;

interface SortChipsProps {
  sort: CenterSort;
  onChange: (sort: CenterSort) => void;
  showValue: boolean;
}

export function SortChips({ sort, onChange, showValue }: SortChipsProps) {
  // Someone who may not see values gets no chip to sort by them either.
  const chips = CHIPS.filter(({ column }) => showValue || column !== 'stockValue');
  return (
    <FilterChips
      options={chips.map(({ column, label }) => ({
        value: column,
        label,
        icon: sort?.column === column ? ARROWS[sort.direction] : undefined,
        spoken: `Sort by ${label.toLowerCase()}`,
      }))}
      value={sort?.column ?? 'none'}
      onChange={(column) => column !== 'none' && onChange(nextSort(sort, column))}
      style={{ marginBottom: 12 }}
    />
  );
}
