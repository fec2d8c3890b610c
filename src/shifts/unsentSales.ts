import { useEffect, useState } from 'react';
import { takesStock } from '../offline/offlineSales';
import { waitingList } from '../offline/waitingList';
import { logs } from '../platform/log';
import { type RecordId, sameAsNumbers, sameAsTexts } from '../state/ids';
import type { SaleQueueRow, Shift } from '../state/records';
import { useAppSelector } from '../state/store';

/** In place of a variance that lacks them. */
export const UNSENT_SALES = 'Not known: unsent sales';

const clock = (time: string | null | undefined): string =>
  (time ?? '').slice(0, 19).replace('T', ' ');

/** Refused sales may stay on the phone for ever, and a shift that is over gets no more than was sold in it. */
const belongsToAnotherShift = (
  { status, soldAt }: SaleQueueRow,
  { shiftOpenedAt, shiftClosedAt }: Shift,
): boolean =>
  (status === 'failed' || Boolean(shiftClosedAt)) &&
  (clock(soldAt) < clock(shiftOpenedAt) || clock(soldAt) > clock(shiftClosedAt || '9999'));

/** Whether the phone still holds a sale that the service will count in this shift. */
export const isMissingFrom = (shift: Shift, storeId: RecordId | undefined, row: SaleQueueRow) =>
  takesStock(row.status) &&
  sameAsNumbers(row.storeId, storeId) &&
  sameAsTexts(row.userId, shift.userId) &&
  !belongsToAnotherShift(row, shift);

/** Also those of others who sold on this phone: they stay until each has signed in here again. */
export function useSalesOnPhone(): SaleQueueRow[] {
  const own = useAppSelector(({ offline }) => offline.rows);
  const othersWaiting = useAppSelector(({ offline }) => offline.otherUsersWaiting);
  const userId = useAppSelector(({ auth }) => auth.user?.id);
  const [others, setOthers] = useState<SaleQueueRow[]>([]);
  useEffect(() => {
    if (othersWaiting === 0) return setOthers([]);
    waitingList
      .allRows()
      .then((rows) => setOthers(rows.filter((row) => !sameAsTexts(row.userId, userId))))
      .catch(logs("Could not read the others' unsent sales"));
  }, [othersWaiting, userId]);
  return [...own, ...others];
}

/** A list is read anew once the last of them is out, and not for each: a slow line would never get to show it. */
export const areGoingOut = (rows: SaleQueueRow[]): boolean =>
  rows.some(({ status }) => status !== 'failed');
