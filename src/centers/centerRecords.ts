/*
 * Recognizes, finds, sorts and filters storage centers without changing the lists it is given. The
 * checks for primary, active and archived accept a missing center and answer false, so the result
 * of a failed lookup can be passed straight in. Pickers get the primary center first, while tables
 * are ordered by one column through a shared map of comparisons.
 */
import { sameAsTexts } from '../state/ids';
import type { StorageCenter } from '../state/records';
import { nameSearch, searchText } from '../ui/lists/nameSearch';
import { readServiceDate } from '../ui/text/dates';
import { readTyped } from '../ui/text/typedNumbers';

type MaybeCenter = StorageCenter | null | undefined;

/** The primary center is what the store sells from: its stock is the store's stock. */
export const isPrimaryCenter = (center: MaybeCenter): boolean =>
  [true, 1, '1'].some((on) => center?.storageCenterIsPrimary === on);

/**
 * Upper or lower case doesn't matter: 'ACTIVE' counts as well.
 */
export const isActiveCenter = (center: MaybeCenter): boolean =>
  center?.storageCenterStatus?.toLowerCase() === 'active';

/** Not the opposite of active: a center without a status is neither. */
export const isArchivedCenter = (center: MaybeCenter): boolean =>
  center?.storageCenterStatus === 'archived';

/**
 * Should several centers carry the flag, the first in the list is taken.
 */
export const primaryOf = (centers: readonly StorageCenter[]): StorageCenter | null =>
  centers.find(isPrimaryCenter) ?? null;

/**
 * An id may be a number in one place and a text in another, so 2 also finds '2'.
 */
export const centerWithId = (
  centers: readonly StorageCenter[],
  id: StorageCenter['storageCenterId'] | null | undefined,
): StorageCenter | null =>
  centers.find(({ storageCenterId }) => sameAsTexts(storageCenterId, id)) ?? null;

export const centerLabel = (center: StorageCenter): string =>
  `${center.storageCenterName}${isPrimaryCenter(center) ? ' (Primary)' : ''}`;

/** With a single center there is nothing to choose. */
export const showsCenterPicker = (centers: readonly StorageCenter[]): boolean =>
  centers.filter(isActiveCenter).length > 1;

/** Ignores case and accents. */
const byBaseLetters = (a: string | null | undefined, b: string | null | undefined): number =>
  (a ?? '').localeCompare(b ?? '', undefined, { sensitivity: 'base' });

/** The primary center first, then by name. */
export const sortCenters = (centers: readonly StorageCenter[]): StorageCenter[] =>
  [...centers].sort(
    (a, b) =>
      Number(isPrimaryCenter(b)) - Number(isPrimaryCenter(a)) ||
      byBaseLetters(a.storageCenterName, b.storageCenterName),
  );

/**
 * The line break keeps name and location apart, so the end of one and the start of the other can't
 * form a match. A blank search keeps every center.
 */
export function filterCenters(centers: StorageCenter[], search: string): StorageCenter[] {
  const finds = nameSearch(search);
  return centers.filter(({ storageCenterName, storageCenterLocation }) =>
    finds(searchText([storageCenterName, storageCenterLocation].join('\n'))),
  );
}

export type CenterColumn = 'name' | 'location' | 'itemsInStock' | 'stockValue' | 'lastMoveAt';
export type SortDirection = 'asc' | 'desc';

/**
 * Reads numbers and texts alike, ' 12.5 ' as 12.5. What is missing or unreadable falls through to
 * 0, so it can't turn a difference into NaN and upset the sort.
 */
const figure = (value: unknown): number =>
  (typeof value === 'string' ? readTyped.signed(value) : Number.isFinite(value) && Number(value)) ||
  0;

/**
 * Lower than any valid date, so a center without a move sorts as the oldest. It has to be finite:
 * two such centers subtract to 0, where -Infinity would give NaN.
 */
const moveTime = ({ lastMoveAt }: StorageCenter): number =>
  readServiceDate(lastMoveAt)?.getTime() ?? Number.MIN_SAFE_INTEGER;

/**
 * Ascending order for each column. The Record type makes the compiler ask for a comparison
 * whenever a column is added.
 */
const COMPARISONS: Record<CenterColumn, (a: StorageCenter, b: StorageCenter) => number> = {
  name: (a, b) => byBaseLetters(a.storageCenterName, b.storageCenterName),
  location: (a, b) => byBaseLetters(a.storageCenterLocation, b.storageCenterLocation),
  itemsInStock: (a, b) => figure(a.itemsInStock) - figure(b.itemsInStock),
  stockValue: (a, b) => figure(a.stockValue) - figure(b.stockValue),
  lastMoveAt: (a, b) => moveTime(a) - moveTime(b),
};

/** By one column. The primary center has no special place here. */
export const sortCenterRows = (
  centers: readonly StorageCenter[],
  column: CenterColumn,
  direction: SortDirection,
): StorageCenter[] => {
  // Turning the sign instead of reversing the result leaves equal rows in their given order in
  // both directions.
  const sign = direction === 'asc' ? 1 : -1;
  return [...centers].sort((a, b) => sign * COMPARISONS[column](a, b));
};
