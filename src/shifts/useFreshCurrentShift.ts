import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { readAgain } from '../server/loader/keeper';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { useAppAccessControl } from '../state/accessRights';
import { useOpenStore } from '../state/openStore';
import { store, useAppSelector } from '../state/store';
import { useNetworkStatus, useReadNow } from '../ui';

/** Whether the user's own shift matters to them in the open store. */
export function useRunsShifts(): boolean {
  const { canUserDo } = useAppAccessControl();
  const mustOpenShift = useAppSelector((state) => state.shifts.mustOpenShift === true);
  return canUserDo('shift.open') || mustOpenShift;
}

/**
 * Asks for the user's own shift each time the screen comes into view, and after the app was offline. While it stays
 * open, others may close the shift, and so does the service.
 */
export function useFreshCurrentShift(wanted = true): void {
  const { loadCurrentShift } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const { isOffline } = useNetworkStatus();
  useReadNow(loadCurrentShift, wanted);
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
