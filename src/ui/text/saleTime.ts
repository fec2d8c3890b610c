import { shortMonthName, twoDigits } from './dates';

/** A sale's time as it was written at the till, never moved to another zone. */
interface SaleTime {
  year: number;
  month: number;
  day: number;
  /** Null, like the minute, when only a day was written. */
  hour: number | null;
  minute: number | null;
}

const SALE_TIME = /^(\d{4})-(\d{2})-(\d{2})(?:[ T](\d{2}):(\d{2}))?/;

export const readSaleTime = (value: unknown): SaleTime | null => {
  if (typeof value !== 'string') return null;
  const match = SALE_TIME.exec(value.trim());
  if (!match) return null;
  const [year, month, day] = [Number(match[1]), Number(match[2]), Number(match[3])];
  const hour = match[4] === undefined ? null : Number(match[4]);
  const minute = match[5] === undefined ? null : Number(match[5]);
  if (month < 1 || month > 12 || day < 1 || day > 31) return null;
  if ((hour ?? 0) > 23 || (minute ?? 0) > 59) return null;
  return { year, month, day, hour, minute };
};

/** "05 Mar 2026, 09:07". A text that doesn't read is shown as it stands. */
export const saleDateTime = (value: unknown): string => {
  if (typeof value !== 'string') return '';
  const time = readSaleTime(value);
  if (!time) return value.trim();
  const day = `${twoDigits(time.day)} ${shortMonthName(time.month)} ${time.year}`;
  if (time.hour === null || time.minute === null) return day;
  return `${day}, ${twoDigits(time.hour)}:${twoDigits(time.minute)}`;
};

export const saleTimeAsDate = (value: unknown): Date | null => {
  const time = readSaleTime(value);
  return time && new Date(time.year, time.month - 1, time.day, time.hour ?? 0, time.minute ?? 0);
};
