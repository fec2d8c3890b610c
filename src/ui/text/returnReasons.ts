import type { IconName } from '../surfaces/Icon';

/** Why goods come back. The codes are what a return keeps. */
export const RETURN_REASONS: readonly { code: string; label: string; icon: IconName }[] = [
  { code: 'damaged', label: 'Damaged', icon: 'alert-octagon-outline' },
  { code: 'wrongProduct', label: 'Wrong Item', icon: 'swap-horizontal' },
  { code: 'refund', label: 'Refund', icon: 'cash-refund' },
  { code: 'expired', label: 'Expired', icon: 'calendar-remove-outline' },
  { code: 'other', label: 'Other', icon: 'dots-horizontal-circle-outline' },
];

/** A code that isn't in the table is its own label. */
export const returnReasonLabel = (reason: string | null | undefined): string =>
  RETURN_REASONS.find(({ code }) => code === reason)?.label ?? reason ?? '';
