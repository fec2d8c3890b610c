import { useEffect } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { type ShiftCheckInput, tillShiftCheck } from '../../shifts/shiftBeforeSale';
import { useRunsShifts } from '../../shifts/useFreshCurrentShift';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStore } from '../../state/openStore';
import { useAppSelector } from '../../state/store';
import { useNetworkStatus, useReadNow } from '../../ui';

/** What is known now about the shift that a sale may need. */
export function useShiftCheck(): ShiftCheckInput {
  const isOwner = useIsStoreOwner();
  const { isOffline } = useNetworkStatus();
  const shifts = useAppSelector((state) => state.shifts);
  const store = useOpenStore();
  const userId = useAppSelector((state) => state.auth.user?.id);
  const { loadCurrentShift } = useAppDataLoader();
  const { currentShiftLoaded } = shifts;
  const storeId = store?.storeId;
  useReadNow(loadCurrentShift, useRunsShifts());

  useEffect(() => {
    // Offline this brings the phone's own copy into the state.
    if (isOffline && !currentShiftLoaded && storeId) void loadCurrentShift(storeId);
  }, [isOffline, currentShiftLoaded, storeId, loadCurrentShift]);

  return tillShiftCheck({
    storeRequireShiftToSell: store?.storeRequireShiftToSell,
    isOwner,
    isOffline,
    currentShift: shifts.currentShift,
    currentShiftLoaded,
    currentShiftFromDevice: shifts.currentShiftFromDevice,
    mustOpenShift: shifts.mustOpenShift,
    userId,
    storeId,
  });
}
