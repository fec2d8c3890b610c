import { useEffect, useRef, useState } from 'react';
import { sameAsTexts } from '../state/ids';
import type { Shift } from '../state/records';
import { useAppSelector } from '../state/store';

/** A dialog's shift: as it was handed in, or as the service has answered it since. */
export function useNewestShift(given: Shift) {
  const current = useAppSelector(({ shifts }) => shifts.currentShift);
  const [shift, take] = useState(given);
  const known = useRef(current);
  useEffect(() => take(given), [given]);
  useEffect(() => {
    if (current === known.current) return;
    known.current = current;
    // Closing the shift leaves no current one.
    if (!current || !sameAsTexts(current.shiftId, given.shiftId)) return;
    // Only the answer for a single shift is sure to list what was paid in and out.
    take((before) => ({ ...before, ...current }));
  }, [current, given.shiftId]);
  return [shift, take] as const;
}
