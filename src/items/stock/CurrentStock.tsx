/*
 * Shows the item's present stock in a warning box, with a button to read it again. The reading is
 * done by useCurrentStock; this only chooses between the level and a failure text, and names the
 * button to match.
 */
import { StyleSheet, View } from 'react-native';
import type { StorageCenter } from '../../state/records';
import { Button, Strong, useGlass } from '../../ui';
import type { StockedItem } from './stockedItem';
import { currentStockText, useCurrentStock } from './useCurrentStock';

interface CurrentStockProps {
  storeId: number;
  item: StockedItem;
  /**
   * Null stands for the store's own stock.
   */
  otherCenter: StorageCenter | null;
}

/** Shows whether a change of stock has arrived that no answer told of. */
export function CurrentStock({ storeId, item, otherCenter }: CurrentStockProps) {
  const glass = useGlass();
  const { level, loading, readAgain } = useCurrentStock(storeId, item, otherCenter);
  // No level counts as a failure only once loading has ended. Without the second test, the first
  // read would show as an error before its answer had come.
  const failed = level === null && !loading;
  return (
    <View
      accessibilityLiveRegion="polite"
      style={[styles.box, { backgroundColor: glass.warningSoftBg }]}
    >
      <Strong color={glass.warningSoftFg} style={styles.text}>
        {failed ? "The item's stock can't be read." : currentStockText(level, item, otherCenter)}
      </Strong>
      <Button compact busy={loading} onPress={() => void readAgain()}>
        {failed ? 'Try again' : 'Look again'}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 14,
    paddingHorizontal: 12,
    paddingVertical: 6,
    marginBottom: 12,
  },
  text: { flex: 1 },
});
