import type { Shift } from '../state/records';
import { StatusPill } from '../ui';
import { isShiftOpen } from './shiftRules';

/** The colour and icon of a shift's state; the words are the caller's. */
export function ShiftStatePill({ shift, label }: { shift: Shift; label: string }) {
  if (isShiftOpen(shift)) {
    return <StatusPill icon="progress-clock" variant="pending" label={label} />;
  }
  const icon = shift.shiftAutoClosed === true ? 'timer-sand-complete' : 'check-circle-outline';
  return <StatusPill icon={icon} variant="neutral" label={label} />;
}
