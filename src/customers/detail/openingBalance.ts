import type { CustomerStats } from '../../state/records';
import { groupedMoney } from '../../ui';
import { writtenDay } from '../days';
import { centsOf } from '../owing';

/** "05/03/2024"; a text that is no date stays as it is. */
export function asAtLabel(text: string | null | undefined): string {
  const date = writtenDay(text);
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
