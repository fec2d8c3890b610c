/*
 * Turns the dashboard's sales figures into something that can be drawn, without drawing anything
 * itself. chartSeries picks the points of a range, and chartLayout places them as bars and grid
 * lines, taking the top of its scale from niceMax and its axis labels from shortAmount. The store
 * bars are separate and are sized in percent instead. Nothing here keeps state.
 */
import type { StoreDashboardSummary, StoreSalesShare } from '../../../state/records';

export type ChartRange = '12M' | 'YTD' | '30D';

export interface ChartPoint {
  label: string;
  amount: number;
}

export const CHART_RANGES: readonly { value: ChartRange; label: string }[] = [
  { value: '12M', label: '12M' },
  { value: 'YTD', label: 'YTD' },
  { value: '30D', label: '30D' },
];

const RANGE_TEXTS: Record<ChartRange, string> = {
  '12M': 'last 12 months',
  YTD: 'this year',
  '30D': 'last 30 days',
};

export const chartRangeText = (range: ChartRange): string => RANGE_TEXTS[range];

export function chartSeries(
  dashboard: StoreDashboardSummary | null,
  range: ChartRange,
  year: number,
): readonly ChartPoint[] {
  // No dashboard gives an empty series, for which chartIsEmpty is true and chartLayout still
  // returns its grid lines.
  if (!dashboard) return [];
  const { monthly, daily30 } = dashboard.salesOverview;
  if (range === '30D') return daily30;
  // The match is on the start of the text, so ym has to begin with the full year: for 2026,
  // "2026-03" stays and "2025-12" goes.
  return range === 'YTD' ? monthly.filter(({ ym }) => ym.startsWith(String(year))) : monthly;
}

export const chartIsEmpty = (points: readonly ChartPoint[]): boolean =>
  !points.some(({ amount }) => amount > 0);

/** The round number at which a scale ends that has to hold `largest`. */
export function niceMax(largest: number): number {
  if (!Number.isFinite(largest) || largest <= 0) return 1;
  // Takes the power of ten at or below the amount, then the first step that holds it: 1300 gives
  // 1000 and ends at 2000, while 7000 exceeds even 5000 and ends at 10000.
  const power = 10 ** Math.floor(Math.log10(largest));
  const steps = [1, 2, 2.5, 5].map((step) => step * power);
  return steps.find((step) => step >= largest) ?? 10 * power;
}

/** "2.5M", "1.3k", "12", "0.25". */
export function shortAmount(amount: number): string {
  if (amount >= 1_000_000) return `${Math.round(amount / 100_000) / 10}M`;
  return amount >= 1000
    ? `${Math.round(amount / 100) / 10}k`
    : String(Math.round(amount * 100) / 100);
}

const LEFT = 40;
const RIGHT = 8;
const TOP = 10;
const BOTTOM = 24;
const DAYS_PER_LABEL = 5;
const LAST_LABELLED_DAY = 25;

interface Bar {
  x: number;
  y: number;
  width: number;
  height: number;
  label: string;
  showLabel: boolean;
  /** The month or day that is still running. */
  current: boolean;
}

interface ChartLayout {
  bars: Bar[];
  /** Bottom first. */
  gridLines: { y: number; label: string }[];
  plotLeft: number;
  plotBottom: number;
}

/** Where the bars and lines of the chart lie on a surface of this size. */
export function chartLayout(
  points: readonly ChartPoint[],
  width: number,
  height: number,
  range: ChartRange,
): ChartLayout {
  // On a surface too low for both margins the plot stays one unit high, so heights never turn
  // negative.
  const plotBottom = Math.max(TOP + 1, height - BOTTOM);
  const plotWidth = Math.max(1, width - LEFT - RIGHT);
  const plotHeight = plotBottom - TOP;
  // The leading 0 covers an empty series, where niceMax answers 1 and the division by top stays
  // valid.
  const top = niceMax(Math.max(0, ...points.map(({ amount }) => amount)));
  const slot = plotWidth / Math.max(1, points.length);
  const barWidth = Math.max(1, 0.75 * slot);
  return {
    plotLeft: LEFT,
    plotBottom,
    bars: points.map(({ label, amount }, place) => {
      // A sale of a few coins still shows, as a line.
      const barHeight = amount > 0 ? Math.max(2, (amount / top) * plotHeight) : 0;
      // Places count from 0, so 30D labels 0, 5, 10, 15, 20 and 25. The last point counts as the
      // running one, which needs points in order of time.
      return {
        x: LEFT + place * slot + (slot - barWidth) / 2,
        y: plotBottom - barHeight,
        width: barWidth,
        height: barHeight,
        label,
        showLabel: range !== '30D' || (place % DAYS_PER_LABEL === 0 && place <= LAST_LABELLED_DAY),
        current: place === points.length - 1,
      };
    }),
    gridLines: [0, 0.25, 0.5, 0.75, 1].map((share) => ({
      y: plotBottom - share * plotHeight,
      label: shortAmount(top * share),
    })),
  };
}

const MOST_STORES = 6;

/**
 * Nothing is sorted here: these are the first six rows in the order they arrive.
 */
export const topStores = (rows: readonly StoreSalesShare[]): readonly StoreSalesShare[] =>
  rows.slice(0, MOST_STORES);

/** The bar of a store in percent of its track; even the smallest one shows. */
export function storeBarWidth(amount: number, rows: readonly StoreSalesShare[]): number {
  // When nothing was sold, 1 stands in for the largest amount to avoid dividing by zero. A row of
  // 1 beside one of 1000 would get 0.1 percent and is raised to 4.
  const largest = Math.max(0, ...rows.map((row) => row.amount)) || 1;
  return Math.min(100, Math.max(4, (amount / largest) * 100));
}
