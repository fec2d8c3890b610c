import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { useOpenStore } from '../state/openStore';
import { useNetworkStatus } from '../ui';

/** Asks for the user's own shift each time the screen comes into view, and when the app is online again. */
export function useFreshCurrentShift(wanted = true): void {
  const { loadCurrentShift } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const { isOffline } = useNetworkStatus();
  useFocusEffect(
    useCallback(() => {
      if (wanted && !isOffline && storeId !== undefined) void loadCurrentShift(storeId);
    }, [wanted, isOffline, storeId, loadCurrentShift]),
  );
}
