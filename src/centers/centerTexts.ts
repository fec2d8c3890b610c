import { type ApiEnvelope, apiErrorText } from '../server/envelope';
import { counted } from '../state/counted';
import { readNumber } from '../state/readNumber';
import type { Amount } from '../state/records/values';
import { shortMonthName } from '../ui/text/dates';

export const STORAGE_CENTER_REFUSED = "You can't do this. Ask the store owner.";
export const NO_MOVES_YET = 'No moves yet';
export const PRIMARY_CENTER_NOTE = "What you sell from. Its stock is the store's stock.";
export const CENTERS_OFFLINE = "You're offline. Storage centers need the internet.";

/** What a refusal for a missing right says. Other refusals may name the fields they are about. */
export const refusedText = ({ message }: { message?: unknown }): string =>
  typeof message === 'string' && message.trim() ? message : STORAGE_CENTER_REFUSED;

/** What a refused change of a center, its stock or a move says. */
export const centerRefusal = (answer: ApiEnvelope, fallback: string): string =>
  answer.httpStatus === 403 ? refusedText(answer) : apiErrorText(answer, fallback);

const LAST_MOVE = /^(\d{4})-(\d{2})-(\d{2})(?:[ T]\d{2}:\d{2}(?::\d{2})?)?$/;
const DAY_MS = 86_400_000;

/** "Today", "3 days ago", "5 Mar 2026"; null for a center that nothing was moved in. */
export function lastMoveText(lastMoveAt: string | null | undefined, now = new Date()) {
  const [, year, month, day] = (LAST_MOVE.exec(lastMoveAt?.trim() ?? '') ?? []).map(Number);
  if (!year || !month || !day) return null;
  const today = new Date(now.getFullYear(), now.getMonth(), now.getDate());
  const moved = new Date(year, month - 1, day);
  // Rounded: a day on which the clocks change is an hour shorter or longer.
  const days = Math.round((today.getTime() - moved.getTime()) / DAY_MS);
  if (days <= 0) return 'Today';
  if (days === 1) return 'Yesterday';
  return days < 7 ? `${days} days ago` : `${day} ${shortMonthName(month)} ${year}`;
}

export function lowStockText(lowStockCount: Amount | null | undefined): string | null {
  const count = Math.floor(readNumber(lowStockCount) ?? 0);
  return count > 0 ? `${counted(count, 'item')} low on stock` : null;
}
