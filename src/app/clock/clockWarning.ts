import { localDateTime } from '../../offline/offlineSales';
import { saleDateTime } from '../../ui';
import { type ClockOffset, isClockWrong } from './clockOffset';

/** A moment in the phone's own time zone, as in "05 Mar 2025, 09:07". */
const clockTimeText = (moment: number): string => saleDateTime(localDateTime(new Date(moment)));

export const clockWarning = (now: number, offset: number, device: string) => ({
  title: `Your ${device}'s date or time is wrong.`,
  text: `It says ${clockTimeText(now)}. The time is ${clockTimeText(now + offset)}. Set the right date, time and time zone so sales and totals get the right dates.`,
});

export const clockBanner = (offset: ClockOffset, now: number, platform: string) =>
  isClockWrong(offset)
    ? { ...clockWarning(now, offset, 'phone'), opensDateSettings: platform === 'android' }
    : null;
