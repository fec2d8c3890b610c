import { type CalendarDay, dayNumber } from '../../state/calendar';
import { linesTotal } from '../../state/money';
import type { Expense, Purchase, PurchasesReturn, Sale, SalesReturn } from '../../state/records';
import { readSaleTime } from '../text/saleTime';
import { type PeriodCardKey, weekStart } from './periods';

export interface PeriodRecords {
  sales: Sale;
  salesReturns: SalesReturn;
  purchases: Purchase;
  purchasesReturns: PurchasesReturn;
  expenses: Expense;
}

export type PeriodListKind = keyof PeriodRecords;

interface PeriodList<T> {
  dateField: keyof T & string;
  amountOf: (record: T) => number;
  counts?: (record: T) => boolean;
  singular: string;
  plural: string;
}

export const PERIOD_LISTS: { [Kind in PeriodListKind]: PeriodList<PeriodRecords[Kind]> } = {
  sales: {
    dateField: 'saleCreatedAt',
    amountOf: (sale) => linesTotal(sale.saleItems),
    singular: 'sale',
    plural: 'sales',
  },
  salesReturns: {
    dateField: 'returnCreatedAt',
    amountOf: (salesReturn) => linesTotal(salesReturn.salesReturnItems),
    singular: 'return',
    plural: 'returns',
  },
  purchases: {
    dateField: 'purchaseCreatedAt',
    amountOf: (purchase) => linesTotal(purchase.purchaseItems),
    counts: (purchase) => purchase.deliveryStatus?.toLowerCase() !== 'cancelled',
    singular: 'purchase',
    plural: 'purchases',
  },
  purchasesReturns: {
    dateField: 'returnCreatedAt',
    amountOf: (purchasesReturn) => linesTotal(purchasesReturn.purchasesReturnItems),
    singular: 'return',
    plural: 'returns',
  },
  expenses: {
    dateField: 'expenseCreatedAt',
    amountOf: (expense) => Number(expense.expenseAmount || 0),
    singular: 'expense',
    plural: 'expenses',
  },
};

export interface PeriodCard {
  key: PeriodCardKey;
  label: string;
  amount: number;
  count: number;
}

const periodSince = (key: PeriodCardKey, label: string, day: CalendarDay) => ({
  key,
  label,
  first: dayNumber(day),
  cents: 0,
  count: 0,
});

/** What a list's records of today, this week and this month come to. */
export const listPeriodCards = <Kind extends PeriodListKind>(
  kind: Kind,
  records: readonly PeriodRecords[Kind][] | null | undefined,
  today: CalendarDay,
): PeriodCard[] => {
  const { dateField, amountOf, counts }: PeriodList<PeriodRecords[Kind]> = PERIOD_LISTS[kind];
  const last = dayNumber(today);
  const periods = [
    periodSince('today', 'Today', today),
    periodSince('thisWeek', 'This week', weekStart(today)),
    periodSince('thisMonth', 'This month', { ...today, day: 1 }),
  ];
  const earliest = Math.min(...periods.map((period) => period.first));

  for (const record of records ?? []) {
    const written = readSaleTime(record[dateField]);
    const day = written && dayNumber(written);
    if (!day || day < earliest || day > last || counts?.(record) === false) continue;
    const amount = amountOf(record);
    const cents = Number.isFinite(amount) ? Math.round(amount * 100) : 0;
    for (const period of periods) {
      if (day < period.first) continue;
      period.count += 1;
      period.cents += cents;
    }
  }
  return periods.map(({ key, label, cents, count }) => ({
    key,
    label,
    amount: cents / 100,
    count,
  }));
};
