/*
 * Works out the first and last day of a report from the chosen period. periodDays does the
 * calendar work for both daysOfPeriod, which shows the days, and dateRangePayload, which checks
 * them and writes them for the service, so the screen and the request agree. The current time is a
 * parameter, which lets a caller fix it.
 */
import { localDay } from '../../offline/saleTimes';
import type { RecordId } from '../../state/ids';
import { type CustomRange, dayMonthYear } from '../../ui';

export type ReportPeriod = 'today' | 'week' | 'month' | 'custom';

export const REPORT_PERIODS: readonly { value: ReportPeriod; label: string }[] = [
  { value: 'today', label: 'Today' },
  { value: 'week', label: 'This Week' },
  { value: 'month', label: 'This Month' },
  { value: 'custom', label: 'Custom Range' },
];

interface DateRangePayload {
  storeId: RecordId;
  startDate: string;
  endDate: string;
}

/** Weeks of reports begin on Sunday, unlike those of the lists. */
function periodDays(period: ReportPeriod, { startDate, endDate }: CustomRange, now: Date) {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()];
  // May be zero or negative, which Date rolls back into the month before: on Wednesday 2 December
  // 2026 this is -1, which is Sunday 29 November.
  const sunday = day - now.getDay();
  if (period === 'today') return [now, now] as const;
  if (period === 'week') {
    return [new Date(year, month, sunday), new Date(year, month, sunday + 6)] as const;
  }
  // Day 0 of the next month is the last day of this one, whatever its length; in December the
  // month rolls over into January in the same way.
  if (period === 'month') return [new Date(year, month, 1), new Date(year, month + 1, 0)] as const;
  return [startDate, endDate] as const;
}

/** "20 December 2026 – 26 December 2026", for a period that doesn't name its days itself. */
export function daysOfPeriod(period: ReportPeriod, now = new Date()): string | null {
  if (period !== 'week' && period !== 'month') return null;
  return periodDays(period, {}, now).map(dayMonthYear).join(' – ');
}

/** The days of a report as the service wants them, or what is missing. */
export function dateRangePayload(
  storeId: RecordId,
  period: ReportPeriod,
  range: CustomRange,
  now = new Date(),
): { payload: DateRangePayload; error?: undefined } | { error: string } {
  const [first, last] = periodDays(period, range, now);
  // Only a custom range can lack a day; the other periods always give both.
  if (!first || !last) {
    return { error: 'Please select both start and end dates for the custom range.' };
  }
  const [startDay, endDay] = [localDay(first), localDay(last)];
  // Compares text, so localDay has to write the year first and pad with zeros. Equal days pass,
  // which allows a report of a single day.
  if (startDay > endDay) return { error: 'Starting date must be older than ending date.' };
  return {
    payload: { storeId, startDate: `${startDay} 00:00:00`, endDate: `${endDay} 23:59:00` },
  };
}
