import { roundToCents } from '../state/money';
import type { Amount, SaleItem } from '../state/records';
import { periodMoney } from '../ui';

/** The number an amount stands for; null when there is none or it can't be read. */
export function toAmount(value: Amount | null | undefined): number | null {
  if (value == null || String(value).trim() === '') return null;
  const amount = Number(value);
  return Number.isFinite(amount) ? amount : null;
}

/** Money as the whole app writes it: "ZMW 1,234.50". What can't be read is 0.00. */
export const moneyText = (value: Amount | null | undefined, currency: string): string =>
  periodMoney(roundToCents(toAmount(value) ?? 0), currency);

/** What a sale comes to. Its record carries totals of its own, but only the lines are always there. */
export const saleTotal = (lines: readonly Pick<SaleItem, 'itemTotal'>[] | undefined): number =>
  roundToCents((lines ?? []).reduce((sum, line) => sum + Number(line.itemTotal), 0));
