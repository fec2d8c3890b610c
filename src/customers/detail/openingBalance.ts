import type { CustomerStats } from '../../state/records';
import { groupedMoney, twoDigits } from '../../ui';
import { dayOf } from '../days';
import { centsOf } from '../owing';

/** "05/03/2024"; a text that is no date stays as it is. */
export function asAtLabel(text: string | null | undefined): string {
  const date = dayOf(text);
  return date ? `${date.day}/${date.month}/${date.year}` : (text ?? '').trim();
}

export function openingBalanceLabel(asAt: string | null | undefined): string {
  const label = asAtLabel(asAt);
  return label ? `Opening balance (as at ${label})` : 'Opening balance';
}

export const openingBalanceValue = (stats: CustomerStats, currency: string): string => {
  const left =
    centsOf(stats.openingBalanceOwes) > 0
      ? `${groupedMoney(stats.openingBalanceOwes, currency)} still owed`
      : 'paid off';
  return `${groupedMoney(stats.openingBalance, currency)} · ${left}`;
};

/** The phone's calendar day as "2024-03-05". */
export const todayAsAt = (date: Date): string =>
  [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
