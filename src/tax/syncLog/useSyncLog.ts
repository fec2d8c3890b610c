import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { RecordId } from '../../state/ids';
import { resetSyncLog } from '../../state/slices/zraSlice';
import { store, useAppSelector } from '../../state/store';

/** The open store's log, read anew each time the user comes to it, and then page by page. */
export function useSyncLog(storeId: RecordId) {
  const entries = useAppSelector((state) => state.zra.syncLog);
  const page = useAppSelector((state) => state.zra.syncLogPage);
  const { loadZraSyncLog } = useAppDataLoader();
  const [loading, setLoading] = useState(true);
  const [failedPage, setFailedPage] = useState<number | null>(null);
  const latest = useRef(0);

  const load = useCallback(
    async (wanted: number) => {
      latest.current += 1;
      const number = latest.current;
      setLoading(true);
      setFailedPage(null);
      if (wanted === 1) store.dispatch(resetSyncLog());
      const failed = await loadZraSyncLog(storeId, wanted).then(
        () => false,
        () => true,
      );
      if (number !== latest.current) return;
      setLoading(false);
      setFailedPage(failed ? wanted : null);
    },
    [loadZraSyncLog, storeId],
  );
  const refresh = useCallback(() => void load(1), [load]);
  useFocusEffect(refresh);

  return {
    entries,
    loading,
    /** The pull-down mark; a further page has the button's own. */
    refreshing: loading && page <= 1,
    refresh,
    loadMore: () => void load(page + 1),
    /** Tries the page again that could not be read; null while all is well. */
    retry: failedPage === null || failedPage <= page ? null : () => void load(failedPage),
  };
}
