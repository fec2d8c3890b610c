import { type Choice, ChoiceTiles, FieldLabel, SurfaceCard } from '../../ui';

/** Why goods come back. The codes are what a return keeps. */
export const RETURN_REASONS: readonly Choice[] = [
  { code: 'damaged', label: 'Damaged', icon: 'alert-octagon-outline' },
  { code: 'wrongProduct', label: 'Wrong Item', icon: 'swap-horizontal' },
  { code: 'refund', label: 'Refund', icon: 'cash-refund' },
  { code: 'expired', label: 'Expired', icon: 'calendar-remove-outline' },
  { code: 'other', label: 'Other', icon: 'dots-horizontal-circle-outline' },
];

interface ReturnReasonTilesProps {
  /** Empty while none is chosen. */
  value: string;
  onChange: (reason: string) => void;
}

export const ReturnReasonTiles = (props: ReturnReasonTilesProps) => (
  <SurfaceCard>
    <FieldLabel>Return Reason</FieldLabel>
    <ChoiceTiles label="Return Reason" choices={RETURN_REASONS} perRow={2} {...props} />
  </SurfaceCard>
);
