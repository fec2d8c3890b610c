import { type ClockOffset, isClockWrong } from './clockOffset';

const MONTHS = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

const twoDigits = (value: number) => String(value).padStart(2, '0');

/** A moment in the phone's own time zone, as in "05 Mar 2025, 09:07". */
export function clockTimeText(moment: number): string {
  const date = new Date(moment);
  const day = `${twoDigits(date.getDate())} ${MONTHS[date.getMonth()]} ${date.getFullYear()}`;
  return `${day}, ${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

export const clockWarning = (now: number, offset: number, device: string) => ({
  title: `Your ${device}'s date or time is wrong.`,
  text: `It says ${clockTimeText(now)}. The time is ${clockTimeText(now + offset)}. Set the right date, time and time zone so sales and totals get the right dates.`,
});

export const clockBanner = (offset: ClockOffset, now: number, platform: string) =>
  isClockWrong(offset)
    ? { ...clockWarning(now, offset, 'phone'), opensDateSettings: platform === 'android' }
    : null;
