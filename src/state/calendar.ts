/**
 * Gives calendar days as plain year, month and day, with months counted from 1, and compares them
 * as whole numbers.
 */
export const MONTHS = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

export const twoDigits = (value: number): string => String(value).padStart(2, '0');

/** "Mar" for 3. */
export const shortMonthName = (month: number): string => (MONTHS[month - 1] ?? '').slice(0, 3);

export interface CalendarDay {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
}

/** The day on this phone's calendar. */
export const dayOf = (moment: Date): CalendarDay => ({
  year: moment.getFullYear(),
  month: moment.getMonth() + 1,
  day: moment.getDate(),
});

export const dayNow = (): CalendarDay => dayOf(new Date());

/**
 * 5 March 2026 gives 20260305: a later day is a larger number, but the gap between two is no count
 * of days.
 */
export const dayNumber = ({ year, month, day }: CalendarDay): number =>
  year * 10000 + month * 100 + day;

export const isSameDay = (one: CalendarDay, other: CalendarDay): boolean =>
  dayNumber(one) === dayNumber(other);

/**
 * Both days become the 1st, so only year and month count.
 */
export const isSameMonth = (one: CalendarDay, other: CalendarDay): boolean =>
  isSameDay({ ...one, day: 1 }, { ...other, day: 1 });
