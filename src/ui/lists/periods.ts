import { type CalendarDay, dayNumber, dayOf } from '../../state/calendar';

export type PeriodOption = 'all' | 'today' | 'week' | 'month' | 'custom';

export interface CustomRange {
  startDate?: Date | null;
  endDate?: Date | null;
}

/** The period a list shows, with the range that "custom" stands for. */
export interface PeriodFilter extends CustomRange {
  option: PeriodOption;
}

export type PeriodCardKey = 'today' | 'thisWeek' | 'thisMonth';

const PERIOD_FILTER: Record<PeriodCardKey, PeriodOption> = {
  today: 'today',
  thisWeek: 'week',
  thisMonth: 'month',
};

/** Asks a list for a period; a new `at` asks again. */
export interface PeriodRequest {
  option: PeriodOption;
  at: number;
}

export const periodFilterRequest = (
  key: PeriodCardKey,
  at: number = Date.now(),
): PeriodRequest => ({
  option: PERIOD_FILTER[key],
  at,
});

/** The Monday of the day's week. */
export const weekStart = ({ year, month, day }: CalendarDay): CalendarDay => {
  const sinceMonday = (new Date(year, month - 1, day, 12).getDay() + 6) % 7;
  return dayOf(new Date(year, month - 1, day - sinceMonday, 12));
};

export const midnight = ({ year, month, day }: CalendarDay) => new Date(year, month - 1, day);

export const startOfDay = (moment: Date): Date => midnight(dayOf(moment));

export const endOfDay = (moment: Date): Date =>
  new Date(moment.getFullYear(), moment.getMonth(), moment.getDate(), 23, 59, 59, 999);

/** "week" and "month" have no end, so that a record dated tomorrow by another clock still shows. */
export const datePasses = (
  moment: Date | null | undefined,
  option: PeriodOption,
  { startDate, endDate }: CustomRange = {},
  now: Date = new Date(),
): boolean => {
  if (option === 'all') return true;
  if (option === 'custom' && !(startDate && endDate)) return true;
  if (!moment || Number.isNaN(moment.getTime())) return false;
  const today = dayOf(now);
  switch (option) {
    case 'today':
      return dayNumber(dayOf(moment)) === dayNumber(today);
    case 'week':
      return moment >= midnight(weekStart(today));
    case 'month':
      return moment >= midnight({ ...today, day: 1 });
    case 'custom':
      return startDate != null && endDate != null && startDate <= moment && moment <= endDate;
    default:
      return true;
  }
};
