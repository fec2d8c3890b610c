import { roundToCents } from '../state/money';
import { readNumber } from '../state/readNumber';
import type { Amount, SaleItem } from '../state/records';
import { linesTotal, periodMoney } from '../ui';

/** Money as the whole app writes it: "ZMW 1,234.50". What can't be read is 0.00. */
export const moneyText = (value: Amount | null | undefined, currency: string): string =>
  periodMoney(roundToCents(readNumber(value) ?? 0), currency);

/** An amount as the service or the user wrote it; null when it says nothing. */
export { readNumber as toAmount } from '../state/readNumber';

/** What a sale comes to. Its record carries totals of its own, but only the lines are always there. */
export const saleTotal = (lines: readonly Pick<SaleItem, 'itemTotal'>[] | undefined): number =>
  roundToCents(linesTotal(lines));
