import { StyleSheet } from 'react-native';
import { itemWithId } from '../../sales/cart/saleQuantity';
import { useIsStoreOwner } from '../../state/accessRights';
import { useAppSelector } from '../../state/store';
import { BoxRow, FieldError, groupedMoney, LineCard, Muted, Strong, TextBox } from '../../ui';
import {
  type BlankReturnLine,
  blankLineTotal,
  costProblem,
  quantityProblem,
  startingCostText,
} from './blankReturn';

interface BlankReturnLineInputProps {
  line: BlankReturnLine;
  itemNumber: number;
  currency: string;
  onChange: (line: BlankReturnLine) => void;
  onRemove: (line: BlankReturnLine) => void;
}

/** One line of goods that are on no recorded purchase. */
export function BlankReturnLineInput({
  line,
  itemNumber,
  currency,
  onChange,
  onRemove,
}: BlankReturnLineInputProps) {
  const { qtyText, costText, businessItemMeasurementUnit: unit } = line;
  // An empty box is asked for when the return is saved.
  const wrongQuantity = qtyText === '' ? null : quantityProblem(qtyText);
  const wrongCost = costText === '' ? null : costProblem(costText);
  const box = {
    keyboardType: 'decimal-pad',
    inputMode: 'decimal',
    selectTextOnFocus: true,
  } as const;
  return (
    <LineCard number={itemNumber} name={line.businessItemName} onRemove={() => onRemove(line)}>
      <BoxRow>
        <TextBox
          label="Qty"
          value={qtyText}
          onChangeText={(text) => onChange({ ...line, qtyText: text })}
          suffix={unit}
          wrong={wrongQuantity !== null}
          {...box}
        />
        <TextBox
          label="Cost per unit"
          value={costText}
          onChangeText={(text) => onChange({ ...line, costText: text })}
          prefix={currency}
          wrong={wrongCost !== null}
          {...box}
        />
      </BoxRow>
      {wrongQuantity ? <FieldError>{wrongQuantity}</FieldError> : null}
      {wrongCost ? <FieldError>{wrongCost}</FieldError> : null}
      {costText === '' ? <CostHint businessItemId={line.businessItemId} /> : null}
      <Strong style={styles.total}>{groupedMoney(blankLineTotal(line), currency)}</Strong>
    </LineCard>
  );
}

/** Cost prices are the owner's to see: to others, an empty box says nothing of the item. */
function CostHint({ businessItemId }: Pick<BlankReturnLine, 'businessItemId'>) {
  const isOwner = useIsStoreOwner();
  const lacksCost = useAppSelector(({ businessItems }) => {
    const item = itemWithId(businessItems.businessItems, businessItemId);
    return startingCostText(item?.businessItemCostPrice) === '';
  });
  return (
    <Muted>
      {isOwner && lacksCost
        ? 'This item has no cost price. Type what it cost.'
        : 'Type what one unit cost.'}
    </Muted>
  );
}

const styles = StyleSheet.create({
  total: { textAlign: 'right', fontSize: 16 },
});
