import type { Choice } from '../../ui';

export const RETURN_REASONS = [
  { code: 'damaged', label: 'Damaged', icon: 'alert-octagon-outline' },
  { code: 'wrongProduct', label: 'Wrong Item', icon: 'swap-horizontal' },
  { code: 'refund', label: 'Refund', icon: 'cash-refund' },
  { code: 'expired', label: 'Expired', icon: 'calendar-remove-outline' },
  { code: 'other', label: 'Other', icon: 'dots-horizontal-circle-outline' },
] as const satisfies readonly Choice[];

export const NO_REASON_PROBLEM = 'Please select a return reason';
