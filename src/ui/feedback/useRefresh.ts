import { whileSameUser } from '../../offline/sameUser';
import { showMessage } from './messages';
import { useLive } from './useLive';

/** Loads a list anew when the user asks for it, one load at a time. */
export function useRefresh(load: () => Promise<unknown>): {
  refreshing: boolean;
  refresh: () => void;
} {
  const [refreshing, setRefreshing, now] = useLive(false);

  const refresh = async () => {
    if (now.current) return;
    setRefreshing(true);
    const isSameUser = whileSameUser();
    try {
      await load();
    } catch {
      if (isSameUser()) showMessage("Couldn't refresh. Check your connection and try again.");
    } finally {
      setRefreshing(false);
    }
  };
  return { refreshing, refresh: () => void refresh() };
}
