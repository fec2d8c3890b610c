import { type ApiResult, asRecord } from '../../server/envelope';

const MINUTE_MS = 60_000;

/** How far the phone's clock may be off before the user is told. */
export const CLOCK_TOLERANCE_MS = 5 * MINUTE_MS;
/** An answer that took longer tells too little about the present time. */
const SLOW_ANSWER_MS = 30_000;

/** The service's time minus the phone's, in whole milliseconds; null while not known. */
export type ClockOffset = number | null;

function serverEpochMs(data: unknown): number | null {
  const epochMs = asRecord(data)?.epochMs;
  return typeof epochMs === 'number' && Number.isFinite(epochMs) ? epochMs : null;
}

function clockOffsetMs(
  askedAt: number,
  answeredAt: number,
  serverTime: number | null,
): ClockOffset {
  if (serverTime === null || !Number.isFinite(serverTime)) return null;
  const roundTrip = answeredAt - askedAt;
  if (!(roundTrip >= 0 && roundTrip <= SLOW_ANSWER_MS)) return null;
  return Math.round(serverTime - (askedAt + answeredAt) / 2);
}

/** One reading of the service's clock; null when it gives none. Never fails. */
export async function readClockOffset(
  ask: () => Promise<ApiResult>,
  clock: () => number = Date.now,
): Promise<ClockOffset> {
  try {
    const askedAt = clock();
    const result = await ask();
    const answeredAt = clock();
    if (result.kind === 'no-answer' || result.status !== 200) return null;
    const body = asRecord(result.body);
    if (body?.success !== true) return null;
    return clockOffsetMs(askedAt, answeredAt, serverEpochMs(body.data));
  } catch {
    return null;
  }
}

export const isClockWrong = (offset: ClockOffset): offset is number =>
  offset !== null && Math.abs(offset) > CLOCK_TOLERANCE_MS;

/** A reading that gave nothing leaves the last one standing. */
export const clockOffsetAfterCheck = (previous: ClockOffset, next: ClockOffset): ClockOffset =>
  next ?? previous;

export const shouldCheckClock = (storeOpen: boolean, offline: boolean): boolean =>
  storeOpen && !offline;
