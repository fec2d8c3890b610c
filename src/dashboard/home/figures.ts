import { idAsNumber, type RecordId, sameAsNumbers } from '../../state/ids';
import { readNumber } from '../../state/readNumber';
import type { DashboardMetric, StoreDashboardSummary } from '../../state/records';
import { type DeltaChip, groupedNumber, withCurrency } from '../../ui';

/** The kept dashboard, unless it belongs to another store. */
export function dashboardFor(
  kept: { storeId: RecordId; dashboard: StoreDashboardSummary } | null | undefined,
  storeId: RecordId | null | undefined,
): StoreDashboardSummary | null {
  const id = idAsNumber(storeId);
  return kept && id !== null && id > 0 && sameAsNumbers(id, kept.storeId) ? kept.dashboard : null;
}

/*
 * The home writes money in four ways, each as exact as its place needs: whole amounts on the stat
 * cards, cents for single sales and sections, and the phone's own number form for the month and prices.
 */

/** "ZMW 1,250"; nothing counts as 0. */
export const dashboardMoney = (value: unknown, currency: string, decimals = 0): string =>
  withCurrency(groupedNumber(readNumber(value) ?? 0, decimals), currency);

/** As the phone writes numbers, with two decimals at most; a dash for what isn't a number. */
export function formatStatAmount(value: unknown): string {
  const number = value === null ? 0 : Number(value);
  return Number.isFinite(number)
    ? number.toLocaleString(undefined, { maximumFractionDigits: 2 })
    : '—';
}

/** The same behind its currency, where nothing is a dash instead of 0. */
export function salesAmountText(value: unknown, currency: string): string {
  if (value === null || value === '') return '—';
  const amount = formatStatAmount(value);
  return amount === '—' ? amount : withCurrency(amount, currency);
}

/** The change in percent. From nothing to something is 100 %. */
export function pctDelta({ value, previous }: DashboardMetric): number {
  const now = value ?? 0;
  const before = previous ?? 0;
  if (before > 0) return ((now - before) / before) * 100;
  return now > 0 ? 100 : 0;
}

export const countDelta = ({ value, previous }: DashboardMetric): number | null =>
  value === null || previous === null ? null : value - previous;

/** "countInverse" is for figures that had better go down. */
export function deltaChip(delta: number, kind: 'pct' | 'countInverse'): DeltaChip {
  const change = Number.isFinite(delta) ? delta : 0;
  return {
    label: `${Math.round(Math.abs(change))}${kind === 'pct' ? '%' : ''}`,
    up: change > 0,
    good: kind === 'pct' ? change >= 0 : change < 0,
  };
}

/** The service's count of items running low, or this phone's while there is none. */
export function lowStockFigure(
  dashboard: StoreDashboardSummary | null,
  localCount: number | null,
): { value: number | null; fromApi: boolean } {
  const value = dashboard?.stats.lowStock.value ?? null;
  return value === null ? { value: localCount, fromApi: false } : { value, fromApi: true };
}
