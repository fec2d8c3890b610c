import type { DrawerRequest } from '../../server/services/payloads';
import { finiteNumber, toHundredths } from '../../state/money';
import type { DrawerTransaction, Shift } from '../../state/records';
import { LARGEST_AMOUNT, readTyped } from '../../ui/text/typedNumbers';

export type DrawerDirection = 'in' | 'out';

interface DrawerReason {
  key: string;
  label: string;
  types: readonly DrawerDirection[];
}

/** The service books it among the store's expenses as well. */
export const SHOP_EXPENSE = 'shop_expense';

const DRAWER_REASONS: readonly DrawerReason[] = [
  { key: 'change', label: 'Change for the drawer', types: ['in'] },
  { key: SHOP_EXPENSE, label: 'Shop expense', types: ['out'] },
  { key: 'cash_drop', label: 'Cash taken to the bank or owner', types: ['out'] },
  { key: 'other', label: 'Other', types: ['in', 'out'] },
];

export const MAX_NOTE_LENGTH = 255;

export const reasonsFor = (direction: DrawerDirection): DrawerReason[] =>
  DRAWER_REASONS.filter(({ types }) => types.includes(direction));

/** A reason that only the service knows is its own label. */
export const reasonLabel = (key: string): string =>
  DRAWER_REASONS.find((reason) => reason.key === key)?.label ?? key;

/** What is wrong with a typed amount. `cashInDrawer` is null where it isn't known. */
export function drawerAmountProblem(
  typed: string,
  direction: DrawerDirection,
  cashInDrawer: number | null,
): string | null {
  if (/^[\d\s,]*\.\d{3,}$/.test(typed.trim())) return 'Use at most 2 decimal places.';
  const amount = readTyped.eitherComma(typed);
  if (!amount) return 'Enter an amount more than 0.';
  if (amount > LARGEST_AMOUNT) return "The amount can't be more than 99,999,999.99.";
  const isTooMuch =
    direction === 'out' &&
    cashInDrawer !== null &&
    toHundredths(amount) > toHundredths(cashInDrawer);
  return isTooMuch ? "The amount can't be more than the cash in the drawer." : null;
}

export const parseDrawerAmount = (typed: string): number | null =>
  drawerAmountProblem(typed, 'in', null) === null ? readTyped.eitherComma(typed) : null;

export interface DrawerRights {
  isOwnShift: boolean;
  canManage: boolean;
  canOpen: boolean;
  canPayOut: boolean;
  shiftOpen: boolean;
  online: boolean;
}

/** A manager may put cash into another cashier's drawer; taking it out is always a right of its own. */
export function drawerPermissions(rights: DrawerRights): {
  canPayIn: boolean;
  canPayOut: boolean;
} {
  const { isOwnShift, canManage, canOpen, canPayOut, shiftOpen, online } = rights;
  const mayUse = shiftOpen && online && (isOwnShift || canManage);
  return {
    canPayIn: mayUse && (!isOwnShift || canOpen),
    canPayOut: mayUse && canPayOut,
  };
}

export function mayDeleteDrawerTransaction(
  rights: DrawerRights & { isOwnTransaction: boolean; type: DrawerDirection },
): boolean {
  const { canPayIn, canPayOut } = drawerPermissions(rights);
  return (
    (rights.isOwnTransaction || rights.canManage) && (rights.type === 'out' ? canPayOut : canPayIn)
  );
}

/** Gives the test whether a shift holds by now what is being sent; none where its list isn't known yet. */
export function arrivalOf(
  sent: DrawerRequest,
  before: readonly DrawerTransaction[] | undefined,
): ((shift: Shift) => boolean) | undefined {
  if (!before) return undefined;
  const known = new Set(before.map((row) => String(row.drawerTransactionId)));
  return ({ drawerTransactions = [] }) =>
    drawerTransactions.some(
      (row) =>
        !known.has(String(row.drawerTransactionId)) &&
        row.drawerTransactionType === sent.type &&
        row.drawerTransactionReason === sent.reason &&
        (row.drawerTransactionNote ?? '').trim() === (sent.note ?? '') &&
        toHundredths(finiteNumber(row.drawerTransactionAmount)) ===
          toHundredths(finiteNumber(sent.amount)),
    );
}
