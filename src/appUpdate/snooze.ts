import { getPlainItem, setPlainItem } from '../platform/plainStore';

const SNOOZE_KEY = 'appUpdate.snoozedUntil';
/** "Later" hides the offer for a day. */
export const SNOOZE_MS = 24 * 60 * 60_000;

export function parseSnooze(text: string | null): number | null {
  const until = Number(text ?? Number.NaN);
  return Number.isFinite(until) && until > 0 ? until : null;
}

export async function getSnoozedUntil(): Promise<number | null> {
  try {
    return parseSnooze(await getPlainItem(SNOOZE_KEY));
  } catch {
    return null;
  }
}

export async function snoozeForADay(now = Date.now()): Promise<void> {
  try {
    await setPlainItem(SNOOZE_KEY, String(now + SNOOZE_MS));
  } catch {
    // The offer then comes back at the next check.
  }
}
