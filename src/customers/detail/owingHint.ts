import { counted } from '../../state/counted';
import { finiteNumber } from '../../state/money';
import type { CustomerStats } from '../../state/records';
import { daysSince, writtenDay } from '../days';
import { centsOf } from '../owing';

/** Under the amount that a customer owes: "3 sales not fully paid · oldest 2 days", and what else is to be said. */
export function owingHint(stats: CustomerStats, now: Date, note: string | null = null): string {
  const owesMoney = centsOf(stats.owes) > 0;
  return [owesMoney || !note ? hintOf(stats, now) : null, note].filter(Boolean).join('\n');
}

function hintOf(stats: CustomerStats, now: Date): string {
  const sales = finiteNumber(stats.owingSales);
  if (sales <= 0) return centsOf(stats.owes) > 0 ? 'From the opening balance' : 'Nothing owed';
  const count = `${counted(sales, 'sale')} not fully paid`;
  const oldest = writtenDay(stats.oldestOwingAt);
  return oldest ? `${count} · oldest ${ageText(daysSince(oldest, now))}` : count;
}

const ageText = (days: number): string => (days === 0 ? 'today' : counted(days, 'day'));
