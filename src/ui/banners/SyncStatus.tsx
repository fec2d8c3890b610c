/*
 * Turns the offline part of the store into the banner's tone and texts, and shows the waiting
 * notices as alerts. `chipInput` gathers the facts and `offlineChip` decides from them whether
 * there is anything to show; null hides the banner. `useSyncStatusShown` asks the same two, so a
 * list's spare room agrees with the banner.
 */
import { useEffect } from 'react';
import { shallowEqual } from 'react-redux';
import { noticeAnswered, noticeTitle } from '../../offline/cancelledSales/notices';
import {
  isOfflineSale,
  type OfflineChipInput,
  offlineChip,
  salesCount,
} from '../../offline/offlineSales';
import { offlineUse, worksOfflineText } from '../../offline/offlineUse';
import { systemAlert } from '../../platform/alert';
import { sameAsNumbers } from '../../state/ids';
import type { SaleQueueRow } from '../../state/records';
import { clearNotices } from '../../state/slices/offlineSlice';
import { type RootState, store, useAppSelector } from '../../state/store';
import { OfflineBanner } from './OfflineBanner';
import { useMinuteClock } from './useMinuteClock';

/** The banner over every screen of an open store: what waits to be sent, and what went wrong. */
export function SyncStatus() {
  const now = useMinuteClock();
  useNoticeAlerts();
  // `chipInput` builds a new object each time, so without `shallowEqual` each change in the store
  // would draw the banner again.
  const input = useAppSelector((state) => chipInput(state, now), shallowEqual);
  const works = useAppSelector((state) => worksOfflineText(offlineUse(state)));
  const chip = offlineChip(input);
  return (
    <OfflineBanner
      visible={chip !== null}
      tone={chip?.tone ?? 'amber'}
      title={chip?.kind === 'offline' ? offlineTitle(input.waiting) : (chip?.text ?? '')}
      subtitle={input.isOffline ? works : null}
      bottomOffset={96}
    />
  );
}

/** Whether the banner shows now; a list leaves room for it under its last record. */
export const useSyncStatusShown = (): boolean =>
  useAppSelector((state) => offlineChip(chipInput(state, 0)) !== null);

/** A refused sale waits for its "Try again", which only its own store's list of sales offers. */
function chipInput({ offline, deriziZudire }: RootState, now: number): OfflineChipInput {
  const { isOffline, offlineSince, rows, sending, needsSignIn, otherUsersWaiting } = offline;
  const openStore = deriziZudire.activeStore;
  // With no store open, no sale counts as elsewhere, so failed ones are all kept.
  const isElsewhere = ({ storeId }: SaleQueueRow) =>
    openStore !== null && !sameAsNumbers(storeId, openStore.storeId);
  // Of three offline sales, one of them failed in another store, two remain. A sale that failed in
  // the open store counts in `waiting` and in `failed`.
  const unsent = rows.filter(
    (row) => isOfflineSale(row) && !(row.status === 'failed' && isElsewhere(row)),
  );
  return {
    isOffline,
    offlineSince,
    waiting: unsent.length,
    failed: unsent.filter((row) => row.status === 'failed').length,
    sending,
    needsSignIn,
    otherUsersWaiting,
    now,
  };
}

const offlineTitle = (waiting: number): string =>
  waiting === 0 ? "You're offline" : `You're offline · ${salesCount(waiting)} waiting`;

function useNoticeAlerts(): void {
  const notices = useAppSelector((state) => state.offline.notices);
  useEffect(() => {
    if (notices.length === 0) return;
    for (const message of notices) {
      void systemAlert({ title: noticeTitle(message), message }).then(() =>
        noticeAnswered(message),
      );
    }
    // Emptied at once, without waiting for the answers, so that the next run finds no notices and
    // none is shown twice.
    store.dispatch(clearNotices());
  }, [notices]);
}
