import { twoDigits } from '../state/calendar';
import type { SaleRequestBody } from '../state/records';

/** 2026-03-05. */
export const localDay = (time: Date) =>
  `${time.getFullYear()}-${twoDigits(time.getMonth() + 1)}-${twoDigits(time.getDate())}`;

const localClock = (time: Date) =>
  `${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}:${twoDigits(time.getSeconds())}`;

/** Local time with the phone's offset from UTC: 2026-03-05T14:07:09+02:00. */
export function isoWithOffset(time: Date): string {
  const minutesEast = -time.getTimezoneOffset();
  const distance = Math.abs(minutesEast);
  const offset = `${twoDigits(Math.floor(distance / 60))}:${twoDigits(distance % 60)}`;
  return `${localDay(time)}T${localClock(time)}${minutesEast >= 0 ? '+' : '-'}${offset}`;
}

/** Local time without a zone: 2026-03-05 14:07:09. */
export function localDateTime(time: Date): string {
  return `${localDay(time)} ${localClock(time)}`;
}

/** The body with its sale time; a time that it has already is never replaced. */
export function withSoldAt(body: SaleRequestBody, soldAt: unknown): SaleRequestBody {
  const isTime = (value: unknown): value is string => typeof value === 'string' && value !== '';
  return isTime(body.soldAt) || !isTime(soldAt) ? body : { ...body, soldAt };
}
