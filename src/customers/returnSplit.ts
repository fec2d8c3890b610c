import type { Amount, Sale } from '../state/records';
import { isDefaultCustomer } from '../state/rules';
import { isRecord } from '../state/rules/isRecord';
import { groupedMoney, SALE_METHOD_CASH_CREDIT, SALE_METHOD_CREDIT } from '../ui';
import { centsOf } from './owing';

/** How the value of goods that a customer brought back is settled. */
export interface ReturnSplit {
  /** Comes off what the customer owes. */
  onAccount: number;
  cashBack: number;
  /** The part of the cash back that leaves the drawer; null when the service doesn't say. */
  drawerCashBack: number | null;
}

export const RETURN_OWES_FIRST = 'Any part the sale still owes comes off first.';

/** Reads the split from the service's answer to a return; null when it says nothing about it. */
export function returnSplit(data: unknown): ReturnSplit | null {
  if (!isRecord(data)) return null;
  const record = isRecord(data.salesReturn) ? data.salesReturn : {};
  const figure = (name: string): number | null => {
    const value = record[name] ?? data[name];
    return value == null ? null : Math.max(0, centsOf(value as Amount)) / 100;
  };
  const onAccount = figure('salesReturnOnAccount');
  const cashBack = figure('cashBack');
  if (onAccount === null && cashBack === null) return null;
  return {
    onAccount: onAccount ?? 0,
    cashBack: cashBack ?? 0,
    drawerCashBack: figure('drawerCashBack'),
  };
}

/** How the service will settle what comes back from a sale that still owes so much. */
export function expectedSplit(
  value: number,
  saleOwes: number,
): Pick<ReturnSplit, 'onAccount' | 'cashBack'> {
  const onAccount = Math.min(centsOf(value), Math.max(0, centsOf(saleOwes)));
  return { onAccount: onAccount / 100, cashBack: (centsOf(value) - onAccount) / 100 };
}

/** What the cashier has to give back; null when there is nothing to say. */
export function returnSplitText(
  split: ReturnSplit | null,
  customerName: string,
  currency: string,
): string | null {
  if (!split) return null;
  const onAccount = centsOf(split.onAccount);
  const cashBack = centsOf(split.cashBack);
  if (cashBack <= 0) {
    return onAccount > 0 ? `No cash back: lowers what ${customerName} owes.` : null;
  }
  const giveBack = giveBackText(cashBack, split.drawerCashBack, currency);
  return onAccount > 0
    ? `${giveBack}; ${groupedMoney(onAccount / 100, currency)} comes off what ${customerName} owes.`
    : `${giveBack}.`;
}

function giveBackText(cashBack: number, drawerCashBack: number | null, currency: string): string {
  const money = (cents: number) => groupedMoney(cents / 100, currency);
  const fromDrawer =
    drawerCashBack === null ? cashBack : Math.min(cashBack, Math.max(0, centsOf(drawerCashBack)));
  if (fromDrawer === cashBack) return `Give back ${money(cashBack)} in cash`;
  if (fromDrawer === 0) {
    return `Give back ${money(cashBack)} the way it was paid (not from the drawer)`;
  }
  return `Give back ${money(fromDrawer)} in cash and ${money(cashBack - fromDrawer)} the way it was paid`;
}

/** Whether the sale can carry a debt. One that owes 0 by now can; null says that it never could. */
export function saleCanOwe(sale: Sale | null | undefined): boolean {
  if (!sale) return false;
  if (sale.owes !== undefined) return sale.owes !== null;
  const { customer, paymentMethod } = sale;
  return (
    Number(customer?.customerId) > 0 &&
    !isDefaultCustomer(customer ?? {}) &&
    [SALE_METHOD_CREDIT, SALE_METHOD_CASH_CREDIT].includes(paymentMethod)
  );
}
