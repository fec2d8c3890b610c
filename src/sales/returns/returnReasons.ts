import type { Choice } from '../../ui';

/** Why goods come back. The codes are what a return keeps. */
export const RETURN_REASONS: readonly Choice[] = [
  { code: 'damaged', label: 'Damaged', icon: 'alert-octagon-outline' },
  { code: 'wrongProduct', label: 'Wrong Item', icon: 'swap-horizontal' },
  { code: 'refund', label: 'Refund', icon: 'cash-refund' },
  { code: 'expired', label: 'Expired', icon: 'calendar-remove-outline' },
  { code: 'other', label: 'Other', icon: 'dots-horizontal-circle-outline' },
];
