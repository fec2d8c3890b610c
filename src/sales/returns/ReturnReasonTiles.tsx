import { ChoiceTiles, FieldLabel, SurfaceCard } from '../../ui';
import { RETURN_REASONS } from './returnReasons';

interface ReturnReasonTilesProps {
  /** Empty while none is chosen. */
  value: string;
  onChange: (reason: string) => void;
  disabled?: boolean;
}

export const ReturnReasonTiles = (props: ReturnReasonTilesProps) => (
  <SurfaceCard>
    <FieldLabel>Return Reason</FieldLabel>
    <ChoiceTiles label="Return Reason" choices={RETURN_REASONS} perRow={2} {...props} />
  </SurfaceCard>
);
