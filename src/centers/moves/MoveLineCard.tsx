/*
 * Draws one line of a move in three columns: the stock at the source, the quantity to move and
 * what remains. It holds no line data itself: typed text and removal go to the caller, and the new
 * line comes back as a prop. The remainder is worked out by afterMoveText on each render, and its
 * verdict together with the caller's error colours the card.
 */
import { StyleSheet, View } from 'react-native';
import { TextInput } from 'react-native-paper';
import type { Amount } from '../../state/records/values';
import {
  Caps,
  FieldError,
  fonts,
  IconButton,
  Muted,
  plainQuantity,
  Strong,
  SurfaceCard,
  useGlass,
  useQuantityText,
  useShut,
} from '../../ui';
import { afterMoveText, type MoveLine, NO_FIGURE } from './moveLines';

interface MoveLineCardProps {
  line: MoveLine;
  sourceName: string;
  /** What the source holds of the item; null until it is known. */
  available: Amount | null;
  /**
   * Pass null for no error: any text, even an empty one, marks the card as wrong.
   */
  error: string | null;
  /**
   * Gets the quantity as text; nothing here turns it into a number.
   */
  onQuantity: (typed: string) => void;
  onRemove: () => void;
}

/** One item of a move: how much is there, how much goes, and what is left. */
export function MoveLineCard(props: MoveLineCardProps) {
  const { line, sourceName, available, error, onQuantity, onRemove } = props;
  const glass = useGlass();
  // Takes available as it is, null included, so the unknown stock is handled there and not here.
  const after = afterMoveText(available, line.quantity);
  // Either the remainder or the caller can mark the line; both the border and the input follow
  // this one flag.
  const isWrong = after.short || error !== null;
  // With the unit "kg", "5" becomes "5 kg"; a line without a unit shows the bare figure.
  const withUnit = (text: string) => (line.unit ? `${text} ${line.unit}` : text);
  // A short remainder or NO_FIGURE is shown without a unit, since it isn't a plain amount. The
  // error is left out below when it says the same as the last column. useQuantityText and useShut
  // are hooks called inside this JSX, so the input can't be put behind a condition without
  // changing the order of hooks.
  return (
    <SurfaceCard style={[styles.card, isWrong && { borderColor: glass.warningSoftFg }]}>
      <View style={styles.head}>
        <View style={styles.texts}>
          <Strong>{line.name}</Strong>
          {line.sku ? <Muted>{line.sku}</Muted> : null}
        </View>
        <IconButton
          icon="close"
          accessibilityLabel={`Remove ${line.name}`}
          onPress={onRemove}
          style={styles.remove}
        />
      </View>
      <View style={styles.columns}>
        <View style={styles.column}>
          <Caps numberOfLines={1}>At {sourceName}</Caps>
          <Strong>{available === null ? '…' : withUnit(plainQuantity(available))}</Strong>
        </View>
        <View style={styles.column}>
          <TextInput
            mode="outlined"
            dense
            label="Move"
            accessibilityLabel={`Move ${line.name}`}
            placeholder="0"
            keyboardType="decimal-pad"
            inputMode="decimal"
            {...useQuantityText(line.quantity, onQuantity)}
            error={isWrong}
            disabled={useShut()}
            outlineStyle={styles.outline}
            contentStyle={styles.typed}
          />
        </View>
        <View style={styles.column}>
          <Caps>After move</Caps>
          <Strong color={after.short ? glass.warningSoftFg : undefined}>
            {after.short || after.text === NO_FIGURE ? after.text : withUnit(after.text)}
          </Strong>
        </View>
      </View>
      {error && error !== after.text ? <FieldError>{error}</FieldError> : null}
    </SurfaceCard>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 10 },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  texts: { flex: 1, minWidth: 0 },
  remove: { margin: -8 },
  columns: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  column: { flex: 1, minWidth: 0, gap: 4 },
  outline: { borderRadius: 12 },
  typed: { fontFamily: fonts.semiBold, fontSize: 16 },
});
