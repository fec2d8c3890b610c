import { msLeft } from '../state/waits';

/* When the background sender may start, and for whom. */

const MINUTE_MS = 60_000;
const LONGEST_RETRY_MINUTES = 15;
const FIRST_RETRY_MINUTES = [1, 2, 5];

/** The back-off after this many stops in a row, the one just met included. */
export function retryDelayMs(stopsInARow: number): number {
  const minutes = FIRST_RETRY_MINUTES[Math.max(stopsInARow, 1) - 1] ?? LONGEST_RETRY_MINUTES;
  return minutes * MINUTE_MS;
}

interface SenderStart {
  force: boolean;
  isOffline: boolean;
  now: number;
  /** 0 while no back-off is running. */
  nextTryAt: number;
  stopsInARow: number;
  /** The running back-off was started by an answer of the service, not by a missing one. */
  lastStopWasServerError: boolean;
}

export function senderMayStart(start: SenderStart): boolean {
  const delay = retryDelayMs(start.stopsInARow);
  const backingOff = msLeft(start.nextTryAt - delay, delay, start.now) > 0;
  if (start.force) return !(backingOff && start.lastStopWasServerError);
  return !start.isOffline && !backingOff;
}

type UserId = number | string | null | undefined;

export function senderUserMatches(
  candidate: UserId,
  savedCopiesUser: UserId,
  signedInUser: UserId,
): boolean {
  if (candidate == null || savedCopiesUser == null || signedInUser == null) return false;
  const id = Number(candidate);
  return Number.isFinite(id) && Number(savedCopiesUser) === id && Number(signedInUser) === id;
}
