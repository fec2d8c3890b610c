import { localDateTime } from '../../offline/offlineSales';
import { saleDateTime } from '../../ui';
import { CLOCK_TOLERANCE_MS, type ClockOffset, isClockWrong } from './clockOffset';

const HOUR_MS = 3_600_000;

/** A moment in the phone's own time zone, as in "05 Mar 2025, 09:07". */
const clockTimeText = (moment: number): string => saleDateTime(localDateTime(new Date(moment)));

/** A clock that shows the right time in a wrong time zone: whoever "corrected" the time would make it wrong. */
function looksLikeWrongZone(offset: number): boolean {
  const distance = Math.abs(offset);
  const hours = Math.round(distance / HOUR_MS);
  return hours > 0 && hours < 24 && Math.abs(distance - hours * HOUR_MS) <= CLOCK_TOLERANCE_MS;
}

export const clockWarning = (now: number, offset: number, device: string) => ({
  title: `Your ${device}'s date or time is wrong.`,
  text: looksLikeWrongZone(offset)
    ? 'Its time zone seems to be wrong. Set the right time zone first, and then the time if it is still wrong, so sales and totals get the right dates.'
    : `It says ${clockTimeText(now)}. The time is ${clockTimeText(now + offset)}. Set the right date, time and time zone so sales and totals get the right dates.`,
});

export const clockBanner = (offset: ClockOffset, now: number, platform: string) =>
  isClockWrong(offset)
    ? { ...clockWarning(now, offset, 'phone'), opensDateSettings: platform === 'android' }
    : null;
