import { StyleSheet } from 'react-native';
import { Checkbox } from 'react-native-paper';
import { FieldLabel, fonts, SurfaceCard, useShut } from '../../ui';
import { costText } from '../priceTexts';
import type { CostPriceChange } from './costPrices';
import { StepFrame, type StepFrameProps } from './StepFrame';

interface CostPriceStepProps extends Omit<StepFrameProps, 'children'> {
  changes: readonly CostPriceChange[];
  ticked: readonly number[];
  onToggle: (businessItemId: number) => void;
  currency: string;
}

/** Which items take what they cost on this purchase as their cost price. */
export function CostPriceStep({
  changes,
  ticked,
  onToggle,
  currency,
  ...frame
}: CostPriceStepProps) {
  const disabled = useShut();
  return (
    <StepFrame
      {...frame}
      question="These items cost a different amount on this purchase. Ticked items get the new cost price."
    >
      <SurfaceCard>
        <FieldLabel>{currency ? `Cost price (${currency})` : 'Cost price'}</FieldLabel>
        {changes.map((change) => (
          <Checkbox.Item
            key={change.businessItemId}
            mode="android"
            position="leading"
            status={ticked.includes(change.businessItemId) ? 'checked' : 'unchecked'}
            disabled={disabled}
            onPress={() => onToggle(change.businessItemId)}
            label={`${change.businessItemName}  ${costText(change.previousCostPrice)} → ${costText(change.newCostPrice)}`}
            labelStyle={styles.label}
            style={styles.row}
          />
        ))}
      </SurfaceCard>
    </StepFrame>
  );
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 0 },
  label: { textAlign: 'left', fontFamily: fonts.medium, fontSize: 15 },
});
