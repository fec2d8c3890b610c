import { useEffect } from 'react';
import { noticeAnswered, noticeTitle } from '../../offline/cancelledSales/notices';
import {
  isOfflineSale,
  type OfflineChipInput,
  offlineChip,
  salesCount,
} from '../../offline/offlineSales';
import { systemAlert } from '../../platform/alert';
import { clearNotices } from '../../state/slices/offlineSlice';
import { type RootState, store, useAppSelector } from '../../state/store';
import { OfflineBanner } from './OfflineBanner';
import { useMinuteClock } from './useMinuteClock';

/** The banner over every screen of an open store: what waits to be sent, and what went wrong. */
export function SyncStatus() {
  const now = useMinuteClock();
  useNoticeAlerts();
  const offline = useAppSelector((state) => state.offline);
  const input = chipInput(offline, now);
  const chip = offlineChip(input);
  return (
    <OfflineBanner
      visible={chip !== null}
      tone={chip?.tone ?? 'amber'}
      title={chip?.kind === 'offline' ? offlineTitle(input.waiting) : (chip?.text ?? '')}
      subtitle={input.isOffline ? 'Sales, products and making sales work offline' : null}
      bottomOffset={96}
    />
  );
}

/** Whether the banner shows now; a list leaves room for it under its last record. */
export const useSyncStatusShown = (): boolean =>
  useAppSelector((state) => offlineChip(chipInput(state.offline, 0)) !== null);

function chipInput(offline: RootState['offline'], now: number): OfflineChipInput {
  const { isOffline, offlineSince, rows, sending, needsSignIn, otherUsersWaiting } = offline;
  const unsent = rows.filter(isOfflineSale);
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
    store.dispatch(clearNotices());
  }, [notices]);
}
