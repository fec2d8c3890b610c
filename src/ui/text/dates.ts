import { localDateTime } from '../../offline/offlineSales';
import { MONTHS, twoDigits } from '../../state/calendar';
import { counted } from '../../state/counted';

export { shortMonthName, twoDigits } from '../../state/calendar';

const DATE_TIME =
  /^(\d{4})-(\d{2})-(\d{2})(?:[ T](\d{2}):(\d{2})(?::(\d{2})(?:[.,](\d{1,3})\d*)?)?\s*(Z|[+-]\d{2}(?::?\d{2})?)?)?$/i;

const UNREADABLE_DATE = '—';

const inRange = (value: number, least: number, most: number) => value >= least && value <= most;

const zoneOffsetMinutes = (zone: string): number => {
  if (zone.toUpperCase() === 'Z') return 0;
  const digits = zone.slice(1).replace(':', '').padEnd(4, '0');
  const minutes = Number(digits.slice(0, 2)) * 60 + Number(digits.slice(2));
  return zone.startsWith('-') ? -minutes : minutes;
};

const validOrNull = (date: Date): Date | null => (Number.isNaN(date.getTime()) ? null : date);

/**
 * Reads every form in which the service writes a moment: "2025-03-05 10:00:00", "2025-03-05T10:00:00Z"
 * and a bare "2025-03-05". Without a zone the text means local time. Use it in place of `new Date(text)`:
 * phone engines refuse the form with a space and take a bare day for midnight in Greenwich.
 */
export const readServiceDate = (value: unknown): Date | null => {
  if (value instanceof Date) return validOrNull(value);
  if (typeof value === 'number') return validOrNull(new Date(value));
  if (typeof value !== 'string') return null;
  const match = DATE_TIME.exec(value.trim());
  if (!match) return null;
  const part = (place: number) => Number(match[place] ?? 0);
  const [year, month, day] = [part(1), part(2), part(3)];
  const [hour, minute, second] = [part(4), part(5), part(6)];
  if (!inRange(month, 1, 12) || !inRange(day, 1, 31)) return null;
  if (hour > 23 || minute > 59 || second > 59) return null;
  const millisecond = Number((match[7] ?? '').padEnd(3, '0'));
  const zone = match[8];
  if (!zone) return new Date(year, month - 1, day, hour, minute, second, millisecond);
  const asUtc = Date.UTC(year, month - 1, day, hour, minute, second, millisecond);
  return new Date(asUtc - zoneOffsetMinutes(zone) * 60_000);
};

/** "05 March 2025", or a dash. */
export const dayMonthYear = (value: unknown): string => {
  const date = readServiceDate(value);
  if (!date) return UNREADABLE_DATE;
  return `${twoDigits(date.getDate())} ${MONTHS[date.getMonth()]} ${date.getFullYear()}`;
};

/** A moment in the phone's own way of writing. A text that doesn't read stays as it is. */
export const localDateTimeText = (value: string | null | undefined): string =>
  readServiceDate(value)?.toLocaleString() ?? value ?? '';

/** As `localDateTimeText`, without the time. */
export const localDateText = (value: string | null | undefined): string =>
  readServiceDate(value)?.toLocaleDateString() ?? value ?? '';

export const DateUtil = {
  /** The phone's local time as "2025-03-05 10:00:00". */
  getCurrentDateTime: (): string => localDateTime(new Date()),

  /** "March 5, 2025", or a dash. */
  toHumanReadable(value: unknown): string {
    const date = readServiceDate(value);
    if (!date) return UNREADABLE_DATE;
    return `${MONTHS[date.getMonth()]} ${date.getDate()}, ${date.getFullYear()}`;
  },

  /** "5 min ago". Each unit is rounded from the rounded unit before it. */
  toRelative(value: unknown): string {
    if (value === undefined || value === null || value === '') return UNREADABLE_DATE;
    const date = readServiceDate(value);
    if (!date) return String(value);

    const seconds = Math.round((Date.now() - date.getTime()) / 1000);
    if (seconds < 45) return 'just now';
    const minutes = Math.round(seconds / 60);
    if (minutes < 2) return 'a minute ago';
    if (minutes < 60) return `${minutes} min ago`;
    const hours = Math.round(minutes / 60);
    if (hours < 2) return 'an hour ago';
    if (hours < 24) return `${hours} hours ago`;
    const days = Math.round(hours / 24);
    if (days < 2) return 'yesterday';
    if (days < 7) return `${days} days ago`;
    const weeks = Math.round(days / 7);
    if (weeks < 5) return `${counted(weeks, 'week')} ago`;
    const months = Math.round(days / 30);
    if (months < 12) return `${counted(months, 'month')} ago`;
    return DateUtil.toHumanReadable(date);
  },
};
