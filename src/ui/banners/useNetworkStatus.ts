/*
 * Gives the store's offline flag together with its opposite, for either way of asking.
 */
import { useAppSelector } from '../../state/store';

export function useNetworkStatus(): { isOffline: boolean; isConnected: boolean } {
  const isOffline = useAppSelector((state) => state.offline.isOffline);
  return { isOffline, isConnected: !isOffline };
}
