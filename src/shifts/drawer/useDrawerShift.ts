import { useEffect, useRef } from 'react';
import type { RecordId } from '../../state/ids';
import type { Shift } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { isShiftOpen } from '../shiftRules';
import { fetchShift, shiftChanged } from '../shiftWrites';
import { useNewestShift } from '../useNewestShift';

/** The shift whose drawer is open: the one handed in at first, then always the newest the service gave. */
export function useDrawerShift(
  given: Shift,
  storeId: RecordId | undefined,
  busy: boolean,
  onSaved?: (shift: Shift) => void,
) {
  const online = useAppSelector((state) => !state.offline.isOffline);
  const [shift, setShift] = useNewestShift(given);

  const take = (newer: Shift) => {
    if (storeId === undefined) return;
    setShift(newer);
    shiftChanged(storeId, newer);
    onSaved?.(newer);
  };

  const latestTake = useRef(take);
  latestTake.current = take;
  const wasOnline = useRef(online);
  const asked = useRef(false);
  const { shiftId } = given;
  useEffect(() => {
    // What was sent before the drawer was opened anew may still be under way: then its end is awaited.
    if (storeId === undefined || !wasOnline.current || busy || asked.current) return;
    asked.current = true;
    let isClosed = false;
    void fetchShift(storeId, shiftId).then((fetched) => {
      if (!fetched || isClosed) return;
      if (isShiftOpen(fetched)) setShift(fetched);
      else latestTake.current(fetched);
    });
    return () => {
      isClosed = true;
    };
  }, [storeId, shiftId, busy, setShift]);

  return {
    shift,
    take,
    /** After a refusal or a lost answer the shift may be another one than the user sees. */
    refetch: async () => {
      const fetched = storeId === undefined ? null : await fetchShift(storeId, shiftId);
      if (fetched) take(fetched);
    },
  };
}
