import type { AiChat, AiChatMessage } from '../../state/records';
import { countLabel, readServiceDate } from '../../ui';

/** What the user and the assistant said; a chat may hold more than that, and not all of it text. */
export const shownMessages = (chat: AiChat | null): AiChatMessage[] =>
  (chat?.messages ?? []).filter(
    (message) =>
      ['user', 'assistant'].includes(message?.role) && typeof message.content === 'string',
  );

export const messageCountText = (count: number): string => countLabel(count, 'msg', 'msgs');

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** "5m ago", and the date from a week on. */
export function ageText(moment: string, now = Date.now()): string {
  const date = readServiceDate(moment);
  if (!date) return '';
  const age = now - date.getTime();
  if (age < MINUTE) return 'just now';
  if (age < HOUR) return `${Math.floor(age / MINUTE)}m ago`;
  if (age < DAY) return `${Math.floor(age / HOUR)}h ago`;
  return age < 7 * DAY ? `${Math.floor(age / DAY)}d ago` : date.toLocaleDateString();
}

/** What the assistant writes may only lead to pages, mails and calls. */
export const isSafeLink = (address: string): boolean =>
  /^(https?|mailto|tel):/i.test(address.trim());
