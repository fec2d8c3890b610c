import { twoDigits } from '../state/calendar';

export const OFFLINE_TOO_LONG_MS = 86_400_000;

const WEEKDAYS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];

export interface OfflineChipInput {
  isOffline: boolean;
  offlineSince: string | null;
  /** The user's unsent sales, and how many of them the service refused. */
  waiting: number;
  failed: number;
  sending: boolean;
  needsSignIn: boolean;
  otherUsersWaiting: number;
  now: number;
}

export interface OfflineChip {
  text: string;
  tone: 'red' | 'amber' | 'neutral';
}

export function salesCount(count: number): string {
  return `${count} ${count === 1 ? 'sale' : 'sales'}`;
}

export function offlineTooLong(offlineSince: string | null, now: number): boolean {
  return offlineSince !== null && now - Date.parse(offlineSince) >= OFFLINE_TOO_LONG_MS;
}

/** The most pressing thing to tell about the offline mode, or null. */
export function offlineChip(input: OfflineChipInput): OfflineChip | null {
  const { isOffline, offlineSince, waiting, failed, otherUsersWaiting } = input;
  if (input.needsSignIn && waiting > 0) {
    return { text: `Sign in again to send ${salesCount(waiting)}`, tone: 'red' };
  }
  if (failed > 0) return { text: `${salesCount(failed)} couldn't be sent`, tone: 'red' };
  if (!isOffline) {
    if (waiting > 0) {
      return input.sending
        ? { text: `Sending ${salesCount(waiting)}…`, tone: 'neutral' }
        : { text: `${salesCount(waiting)} waiting`, tone: 'amber' };
    }
    if (otherUsersWaiting === 0) return null;
    const verb = otherUsersWaiting === 1 ? 'is' : 'are';
    return {
      text: `${salesCount(otherUsersWaiting)} from another user ${verb} waiting on this device`,
      tone: 'neutral',
    };
  }
  if (offlineSince !== null && offlineTooLong(offlineSince, input.now)) {
    return {
      text: `Offline since ${dayAndTime(offlineSince)} — prices may be out of date`,
      tone: 'amber',
    };
  }
  return { text: `Offline · ${salesCount(waiting)} waiting`, tone: 'amber' };
}

function dayAndTime(isoTime: string): string {
  const time = new Date(isoTime);
  return `${WEEKDAYS[time.getDay()]} ${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`;
}
