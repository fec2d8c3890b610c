import { sameAsTexts } from '../../state/ids';
import { readNumber } from '../../state/readNumber';
import type { Amount, PaymentAllocation, Sale } from '../../state/records';
import type { ValueRow } from '../../ui';
import { groupedMoney } from '../../ui/text/amounts';
import { writtenDay } from '../days';
import { centsOf } from '../owing';

export const OPENING_BALANCE = 'Opening balance';

type OwingSale = Pick<Sale, 'saleId' | 'saleCreatedAt' | 'owes'>;

/** What a customer owed before a payment. It tells whether the payment clears a debt or only part of it. */
export interface OwingFigures {
  openingBalanceOwes?: Amount | null;
  sales: readonly OwingSale[];
}

export const owingSaleOf = (
  { saleId }: PaymentAllocation,
  { sales }: OwingFigures,
): OwingSale | undefined => sales.find((sale) => sameAsTexts(sale.saleId, saleId));

/** "SID00042 (05/03)": with its day, the customer remembers which sale it was. */
export function datedSaleCode({ saleCode }: PaymentAllocation, sale?: OwingSale): string {
  const date = writtenDay(sale?.saleCreatedAt);
  return date ? `${saleCode ?? ''} (${date.day}/${date.month})` : (saleCode ?? '');
}

export const paysPartOf = (
  { amount }: PaymentAllocation,
  owed: Amount | null | undefined,
): boolean => centsOf(amount) < centsOf(owed);

/** What a payment would pay off, a line for each debt. */
export const allocationLines = (
  allocations: readonly PaymentAllocation[] | undefined,
  figures: OwingFigures,
): ValueRow[] => (allocations ?? []).map((allocation) => allocationLine(allocation, figures));

function allocationLine(allocation: PaymentAllocation, figures: OwingFigures): ValueRow {
  const value = groupedMoney(allocation.amount, '');
  const line = (name: string, owed: Amount | null | undefined): ValueRow =>
    paysPartOf(allocation, owed)
      ? { label: `Part of ${name}`, value: `${value} of ${groupedMoney(owed, '')}` }
      : { label: `Pays off ${name}`, value };

  if (allocation.openingBalance) {
    const { openingBalanceOwes } = figures;
    return readNumber(openingBalanceOwes) === null
      ? { label: OPENING_BALANCE, value }
      : line('the opening balance', openingBalanceOwes);
  }
  const sale = owingSaleOf(allocation, figures);
  return sale
    ? line(datedSaleCode(allocation, sale), sale.owes)
    : { label: allocation.saleCode ?? '', value };
}

/** What a recorded payment paid off: "SID00042 · 40.00". */
export const paidOffLines = (allocations: readonly PaymentAllocation[] | undefined): string[] =>
  (allocations ?? []).map(
    ({ openingBalance, saleCode, amount }) =>
      `${openingBalance ? OPENING_BALANCE : (saleCode ?? '')} · ${groupedMoney(amount, '')}`,
  );
