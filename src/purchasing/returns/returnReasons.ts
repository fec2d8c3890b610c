import type { IconName } from '../../ui';

export const RETURN_REASONS = [
  { value: 'damaged', label: 'Damaged', icon: 'alert-octagon-outline' },
  { value: 'wrongProduct', label: 'Wrong Item', icon: 'swap-horizontal' },
  { value: 'refund', label: 'Refund', icon: 'cash-refund' },
  { value: 'expired', label: 'Expired', icon: 'calendar-remove-outline' },
  { value: 'other', label: 'Other', icon: 'dots-horizontal-circle-outline' },
] as const satisfies readonly { value: string; label: string; icon: IconName }[];

export const NO_REASON_PROBLEM = 'Please select a return reason';
