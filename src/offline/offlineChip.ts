import { twoDigits } from '../state/calendar';
import { counted } from '../state/counted';

const OFFLINE_TOO_LONG_MS = 86_400_000;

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

interface OfflineChip {
  kind: 'sign-in' | 'refused' | 'sending' | 'waiting' | 'others-waiting' | 'outdated' | 'offline';
  text: string;
  tone: 'red' | 'amber' | 'neutral';
}

export function salesCount(count: number): string {
  return counted(count, 'sale');
}

function offlineTooLong(offlineSince: string | null, now: number): boolean {
  return offlineSince !== null && now - Date.parse(offlineSince) >= OFFLINE_TOO_LONG_MS;
}

/** The most pressing thing to tell about the offline mode, or null. */
export function offlineChip(input: OfflineChipInput): OfflineChip | null {
  const { isOffline, offlineSince, waiting, failed, otherUsersWaiting } = input;
  const sales = salesCount(waiting);
  if (input.needsSignIn && waiting > 0) {
    return { kind: 'sign-in', text: `Sign in again to send ${sales}`, tone: 'red' };
  }
  if (failed > 0) {
    return { kind: 'refused', text: `${salesCount(failed)} couldn't be sent`, tone: 'red' };
  }
  if (!isOffline) {
    if (waiting > 0) {
      return input.sending
        ? { kind: 'sending', text: `Sending ${sales}…`, tone: 'neutral' }
        : { kind: 'waiting', text: `${sales} waiting`, tone: 'amber' };
    }
    if (otherUsersWaiting === 0) return null;
    const verb = otherUsersWaiting === 1 ? 'is' : 'are';
    return {
      kind: 'others-waiting',
      text: `${salesCount(otherUsersWaiting)} from another user ${verb} waiting on this device`,
      tone: 'neutral',
    };
  }
  if (offlineSince !== null && offlineTooLong(offlineSince, input.now)) {
    return {
      kind: 'outdated',
      text: `Offline since ${dayAndTime(offlineSince)} — prices may be out of date`,
      tone: 'amber',
    };
  }
  return { kind: 'offline', text: `Offline · ${sales} waiting`, tone: 'amber' };
}

/** "Mon 09:05". */
export function dayAndTime(isoTime: string): string {
  const time = new Date(isoTime);
  return `${WEEKDAYS[time.getDay()]} ${twoDigits(time.getHours())}:${twoDigits(time.getMinutes())}`;
}
