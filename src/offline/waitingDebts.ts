import { createSelector } from '@reduxjs/toolkit';
import { type RecordId, sameAsNumbers } from '../state/ids';
import { linesTotal, toHundredths } from '../state/money';
import { readNumber } from '../state/readNumber';
import type { Amount, Customer, SaleQueueRow, WaitingDebt } from '../state/records';
import type { RootState } from '../state/store';
import { takesStock } from './waitingStock';

type MaybeAmount = Amount | null | undefined;

/** What is still to be paid for a sale. */
const unpaidCents = ({ body }: SaleQueueRow): number =>
  Math.max(
    0,
    toHundredths(linesTotal(body.saleItems)) - toHundredths(readNumber(body.amountPaid) ?? 0),
  );

/** The debts that the service may not know of yet. A sale that is still being made at the till is none. */
export const waitingDebts = (
  rows: readonly SaleQueueRow[],
  isOwn: (row: SaleQueueRow) => boolean = () => true,
): WaitingDebt[] =>
  rows
    .filter(({ madeOffline, status }) => madeOffline && takesStock(status))
    .map((row) => ({
      storeId: row.storeId,
      customerId: row.body.customerId ?? null,
      cents: unpaidCents(row),
      isInDoubt: isOwn(row) && row.wasSent === true && row.status !== 'failed',
      ...(!isOwn(row) && { othersSaleId: row.clientSaleId.toLowerCase() }),
    }))
    .filter(({ cents }) => cents > 0);

/** Those that come on top of what the service tells. */
export const selectWaitingDebts = createSelector(
  [(state: RootState) => state.offline.waitingDebts, (state: RootState) => state.sales.sales],
  (debts, sales) => {
    if (!debts.some(({ othersSaleId }) => othersSaleId)) return debts;
    const recorded = new Set(sales.map(({ saleClientId }) => saleClientId?.toLowerCase()));
    return debts.filter(({ othersSaleId }) => !othersSaleId || !recorded.has(othersSaleId));
  },
);

export const debtsOf = (
  debts: readonly WaitingDebt[],
  storeId: RecordId | null | undefined,
  customerId: RecordId | null | undefined,
): WaitingDebt[] =>
  debts.filter(
    (debt) => sameAsNumbers(debt.storeId, storeId) && sameAsNumbers(debt.customerId, customerId),
  );

/** Gives those of a store's customers who have such debts another figure, and leaves the others as they are. */
export function changeOwes(
  customers: Customer[],
  debts: readonly WaitingDebt[],
  storeId: RecordId | null | undefined,
  owesOf: (customer: Customer, debts: readonly WaitingDebt[]) => MaybeAmount,
): Customer[] {
  const debtors = new Set(
    debts
      .filter((debt) => sameAsNumbers(debt.storeId, storeId))
      .map(({ customerId }) => String(customerId)),
  );
  if (debtors.size === 0) return customers;
  return customers.map((customer) =>
    debtors.has(String(customer.customerId))
      ? { ...customer, owes: owesOf(customer, debtsOf(debts, storeId, customer.customerId)) }
      : customer,
  );
}

type Cents = Pick<WaitingDebt, 'cents'>;

const centsIn = (debts: readonly Cents[]): number =>
  debts.reduce((sum, { cents }) => sum + cents, 0);

export const debtsTotal = (debts: readonly WaitingDebt[]): number => centsIn(debts) / 100;

/** The service's figure with these debts on top; one that it doesn't tell stays unknown. */
export function withDebts<Owes extends MaybeAmount>(
  owes: Owes,
  debts: readonly Cents[],
): Owes | string {
  const known = readNumber(owes);
  if (known === null || debts.length === 0) return owes;
  return ((toHundredths(known) + centsIn(debts)) / 100).toFixed(2);
}

/**
 * Nobody can tell whether an answer holds the sales that got none themselves. Where they would explain its figure,
 * it is put as it was before them, so that each counts once.
 */
export function owesBeforeSales<Owes extends MaybeAmount>(
  answered: Owes,
  before: MaybeAmount,
  debts: readonly WaitingDebt[],
): Owes | Amount {
  const [known, earlier] = [readNumber(answered), readNumber(before)];
  if (known === null || earlier === null || before == null) return answered;
  const risen = toHundredths(known) - toHundredths(earlier);
  return risen > 0 && risen <= centsIn(debts.filter(({ isInDoubt }) => isInDoubt))
    ? before
    : answered;
}
