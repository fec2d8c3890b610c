import { useRef, useState } from 'react';
import { whileSameUser } from '../../offline/sameUser';
import { showMessage } from './messages';

/** Loads a list anew when the user asks for it, one load at a time. */
export function useRefresh(load: () => Promise<unknown>): {
  refreshing: boolean;
  refresh: () => void;
} {
  const [refreshing, setRefreshing] = useState(false);
  const running = useRef(false);

  const refresh = async () => {
    if (running.current) return;
    running.current = true;
    setRefreshing(true);
    const isSameUser = whileSameUser();
    try {
      await load();
    } catch {
      if (isSameUser()) showMessage("Couldn't refresh. Check your connection and try again.");
    } finally {
      running.current = false;
      setRefreshing(false);
    }
  };
  return { refreshing, refresh: () => void refresh() };
}
