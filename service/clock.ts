/**
 * Turns dates into the service's text form and back, in the local time of the machine, with padded
 * parts so that texts sort by time.
 */
const two = (value: number): string => String(value).padStart(2, '0');

export const dayText = (at: Date): string =>
  `${at.getFullYear()}-${two(at.getMonth() + 1)}-${two(at.getDate())}`;

/** A moment as the service writes it: wall-clock time, no zone. */
export const timeText = (at: Date = new Date()): string =>
  `${dayText(at)} ${two(at.getHours())}:${two(at.getMinutes())}:${two(at.getSeconds())}`;

/**
 * With a `T` and no zone, `Date` reads the text as local time, which undoes `timeText` to the
 * second.
 */
export const momentOf = (text: string): Date => new Date(text.replace(' ', 'T'));

/**
 * Gives local midnight. Day 2 less 5 is day -3, which `Date` carries into the month before.
 */
export const daysAgo = (days: number, now: Date = new Date()): Date =>
  new Date(now.getFullYear(), now.getMonth(), now.getDate() - days);

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
