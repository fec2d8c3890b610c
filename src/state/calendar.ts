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
