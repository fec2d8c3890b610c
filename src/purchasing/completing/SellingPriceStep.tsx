import { StyleSheet } from 'react-native';
import { TextInput } from 'react-native-paper';
import {
  FilterChips,
  MayBeOldNotice,
  Muted,
  Strong,
  SurfaceCard,
  TextField,
  withCurrency,
} from '../../ui';
import { priceText } from '../priceTexts';
import { StepFrame, type StepFrameProps } from './StepFrame';
import {
  choiceProblem,
  type SellingPriceChoice,
  type SellingPriceChoices,
  type SellingPriceRow,
} from './sellingPrices';

interface SellingPriceStepProps extends Omit<StepFrameProps, 'children'> {
  rows: readonly SellingPriceRow[];
  choices: SellingPriceChoices;
  onChoose: (businessItemId: number, choice: SellingPriceChoice) => void;
  currency: string;
  /** The prices couldn't be read anew. */
  mayBeOld: boolean;
}

/** What becomes of the selling prices of items whose cost price changes. */
export function SellingPriceStep({
  rows,
  choices,
  onChoose,
  currency,
  mayBeOld,
  ...frame
}: SellingPriceStepProps) {
  return (
    <StepFrame
      {...frame}
      question="The cost of these items changes. Do you want to change what you sell them for too?"
    >
      {mayBeOld ? <MayBeOldNotice /> : null}
      {rows.map((row) => (
        <PriceChoice
          key={row.businessItemId}
          row={row}
          choice={choices[row.businessItemId] ?? { mode: 'keep', text: '' }}
          onChoose={(choice) => onChoose(row.businessItemId, choice)}
          currency={currency}
        />
      ))}
    </StepFrame>
  );
}

interface PriceChoiceProps {
  row: SellingPriceRow;
  choice: SellingPriceChoice;
  onChoose: (choice: SellingPriceChoice) => void;
  currency: string;
}

function PriceChoice({ row, choice, onChoose, currency }: PriceChoiceProps) {
  const { businessItemName: name, suggested, currentSellingPrice: current } = row;
  const money = (price: number | null) =>
    price === null ? priceText(price) : withCurrency(priceText(price), currency);
  return (
    <SurfaceCard style={styles.card}>
      <Strong numberOfLines={2}>{name}</Strong>
      <Muted>{`Cost: ${money(row.oldCost)} → ${money(row.newCost)}`}</Muted>
      <Muted>{`Selling price now: ${money(current)}`}</Muted>
      <Muted>
        {suggested === null
          ? 'No suggested price: the item has no cost price or selling price yet.'
          : `Suggested: ${money(suggested)} (same markup as now)`}
      </Muted>
      <FilterChips<SellingPriceChoice['mode']>
        options={[
          ...(suggested === null
            ? []
            : [
                {
                  value: 'suggested' as const,
                  label: `Use ${priceText(suggested)}`,
                  spoken: `Use the suggested price for ${name}`,
                },
              ]),
          {
            value: 'keep',
            label: current === null ? 'Keep as it is' : `Keep ${priceText(current)}`,
            spoken: `Keep the selling price of ${name}`,
          },
          {
            value: 'custom',
            label: 'Type a price',
            spoken: `Type a selling price for ${name}`,
          },
        ]}
        value={choice.mode}
        onChange={(mode) => onChoose({ ...choice, mode })}
        style={styles.chips}
      />
      {choice.mode === 'custom' ? (
        <TextField
          label="New selling price"
          value={choice.text}
          onChangeText={(text) => onChoose({ mode: 'custom', text })}
          error={choice.text !== '' && choiceProblem(choice)}
          help={choice.text === '' ? 'Type the new price.' : undefined}
          autoFocus
          keyboardType="decimal-pad"
          inputMode="decimal"
          left={currency ? <TextInput.Affix text={`${currency} `} /> : undefined}
          style={styles.typed}
        />
      ) : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4 },
  chips: { marginTop: 8 },
  typed: { marginTop: 10, marginBottom: 0 },
});
