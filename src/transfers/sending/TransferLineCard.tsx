/*
 * Draws one transfer line as a card: a numbered head with an optional Remove button, a field that
 * opens the item choice, and a quantity field. The card changes nothing in the draft itself: typed
 * text and taps go out through the callbacks, and the edited line comes back in as props. Stock
 * figures are worked out on each render from the source item and the typed quantity. Messages
 * passed in through the errors take precedence over the card's own stock hint.
 */
import { StyleSheet, View } from 'react-native';
import type { BusinessItem } from '../../state/records';
import {
  Button,
  FieldError,
  FieldLabel,
  joined,
  Muted,
  PickField,
  quantityOrDash,
  Strong,
  SurfaceCard,
  TextField,
  tintedBorder,
  useGlass,
  useQuantityText,
} from '../../ui';
import { onHandOf } from '../transferableItems';
import { exceeds, parseQuantity } from './draftRules';
import type { LineErrors, TransferDraftLine } from './transferDraft';

interface TransferLineCardProps {
  line: TransferDraftLine;
  number: number;
  canRemove: boolean;
  /**
   * While undefined, the pick field shows its empty state and neither the "On hand" text nor the
   * stock hint appears.
   */
  source: BusinessItem | undefined;
  errors: LineErrors;
  /** Off for what was sent before: its stock may have left already. */
  showStock: boolean;
  onPickSource: () => void;
  /**
   * Takes text rather than a number: the draft keeps what was typed, and the card parses it again
   * on each render.
   */
  onQuantity: (typed: string) => void;
  onRemove: () => void;
}

/** One line of a transfer to another store. */
export function TransferLineCard(props: TransferLineCardProps) {
  const { line, number, canRemove, source, errors, showStock } = props;
  const { onPickSource, onQuantity, onRemove } = props;
  const glass = useGlass();
  // Null for unusable input and for 0, which switches off both the stock hint and the "after"
  // part.
  const quantity = parseQuantity(line.quantity);
  const onHand = onHandOf(source);
  // Without a source item there is no stock to compare with, so a typed quantity alone never
  // counts as too much. Sending exactly what is on hand is allowed.
  const isOver = showStock && source !== undefined && exceeds(quantity, onHand);
  // With 10 on hand and 4 typed, this adds that 6 are left after sending.
  const after = quantity === null ? '' : ` → ${quantityOrDash(onHand - quantity)} after`;
  const unit = source?.businessItemMeasurementUnit;
  // Only messages passed in tint the border. A quantity over the stock shows its hint without it.
  const hasErrors = Object.keys(errors).length > 0;
  return (
    <SurfaceCard
      style={[styles.card, hasErrors && { borderColor: tintedBorder(glass.dangerSoftFg) }]}
    >
      <View style={styles.head}>
        <Strong style={styles.number}>Line {number}</Strong>
        {canRemove ? (
          <Button
            compact
            icon="trash-can-outline"
            textColor={glass.dangerSoftFg}
            accessibilityLabel={`Remove line ${number}`}
            onPress={onRemove}
          >
            Remove
          </Button>
        ) : null}
      </View>
      {errors.lines ? <FieldError>{errors.lines}</FieldError> : null}
      <View>
        <FieldLabel>Item to send</FieldLabel>
        <PickField
          label="Item to send"
          icon="package-variant-closed"
          title={source?.businessItemName ?? 'Pick an item'}
          subtitle={
            source && joined(source.businessItemSku, unit, `${quantityOrDash(onHand)} on hand`)
          }
          empty={!source}
          onPress={onPickSource}
        />
        {errors.sourceBusinessItemId ? (
          <FieldError>{errors.sourceBusinessItemId}</FieldError>
        ) : null}
      </View>
      <View>
        <TextField
          label={unit ? `Quantity (${unit})` : 'Quantity'}
          placeholder="0"
          keyboardType="decimal-pad"
          inputMode="decimal"
          {...useQuantityText(line.quantity, onQuantity)}
          error={errors.quantity ?? (isOver && `Only ${quantityOrDash(onHand)} in stock`)}
          style={styles.quantity}
        />
        {showStock && source && !errors.quantity && !isOver ? (
          <Muted style={styles.onHand}>{`On hand ${quantityOrDash(onHand)}${after}`}</Muted>
        ) : null}
      </View>
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 12 },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  number: { flex: 1 },
  quantity: { marginBottom: 0 },
  onHand: { fontSize: 13, marginTop: 4 },
});
