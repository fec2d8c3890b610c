import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { readAgain } from '../server/loader/keeper';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { useOpenStore } from '../state/openStore';
import { store } from '../state/store';
import { useNetworkStatus } from '../ui';

/** Asks for the user's own shift each time the screen comes into view, and after the app was offline. */
export function useFreshCurrentShift(wanted = true): void {
  const { loadCurrentShift } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const { isOffline } = useNetworkStatus();
  useFocusEffect(
    useCallback(() => {
      const { isOffline: isOfflineNow } = store.getState().offline;
      if (wanted && !isOfflineNow && storeId !== undefined) void loadCurrentShift(storeId);
    }, [wanted, storeId, loadCurrentShift]),
  );
  useEffect(() => {
    if (wanted && isOffline && storeId !== undefined) readAgain(storeId, loadCurrentShift);
  }, [wanted, isOffline, storeId, loadCurrentShift]);
}
