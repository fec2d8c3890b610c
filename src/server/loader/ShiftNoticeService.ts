import { systemAlert } from '../../platform/alert';
import { getPlainItem, setPlainItem } from '../../platform/plainStore';
import { shortMonthName } from '../../state/calendar';
import type { RecordId } from '../../state/ids';
import type { Shift } from '../../state/records';
import { parseJson } from '../requestApi';

const KEPT_IDS = 20;

const autoCloseSeenKey = (userId: RecordId): string => `pembra_shift_autoclose_seen_${userId}`;

export function readSeenIds(stored: string | null | undefined): string[] {
  const ids = parseJson(stored ?? '');
  return Array.isArray(ids) ? ids.map(String) : [];
}

export const rememberSeen = (seenIds: string[], shiftId: RecordId): string[] =>
  [...seenIds.filter((id) => id !== String(shiftId)), String(shiftId)].slice(-KEPT_IDS);

/** Service times are shown as written, without moving them to another zone. */
export function autoClosedNoticeText(closedAt: string | null | undefined): string {
  const [, month, day, time] =
    /^\d{4}-(\d{2})-(\d{2})[^ T]*[ T].*?(\d{2}:\d{2})/.exec(closedAt ?? '') ?? [];
  const monthName = shortMonthName(Number(month));
  const moment = monthName ? ` at ${time} on ${Number(day)} ${monthName}` : '';
  return `Your shift was closed automatically${moment}. The cash was not counted.`;
}

const noticeToShow = (shift: Shift | null | undefined, seenIds: string[]): string | null =>
  !shift || seenIds.includes(String(shift.shiftId))
    ? null
    : autoClosedNoticeText(shift.shiftClosedAt);

/** Holds for the run, in case the phone can't keep the list. */
const shownInThisRun = new Set<string>();

export const ShiftNoticeService = {
  /** Tells a cashier once that the service closed their shift. */
  async tellAutoClosedOnce(
    userId: RecordId | null | undefined,
    shift: Shift | null | undefined,
  ): Promise<void> {
    if (!userId || !shift) return;
    const key = autoCloseSeenKey(userId);
    const seenIds = readSeenIds(await getPlainItem(key).catch(() => null));
    const message = noticeToShow(shift, seenIds);
    const shown = `${userId}:${shift.shiftId}`;
    if (message === null || shownInThisRun.has(shown)) return;
    shownInThisRun.add(shown);
    systemAlert({ title: 'Shift closed automatically', message }).catch(() => undefined);
    await setPlainItem(key, JSON.stringify(rememberSeen(seenIds, shift.shiftId))).catch(
      () => undefined,
    );
  },
};
