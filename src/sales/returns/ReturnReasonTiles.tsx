/*
 * Shows the shared return reasons as tiles, two to a row, and passes the value and its change
 * handler straight through.
 */
import { ChoiceTiles, FieldLabel, RETURN_REASONS, SurfaceCard } from '../../ui';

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
