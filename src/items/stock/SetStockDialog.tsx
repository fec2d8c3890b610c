/*
 * Sets an item's stock to a counted number, in the store itself or in another center. The level
 * read by useCurrentStock and the typed text go into stockChange, which gives the preview of what
 * the save will do. Saving sends the typed level, and for the store's own stock puts it into both
 * stock slices at once. After a lost answer the level is read again, so the dialog shows whether
 * the count has arrived.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useOpenStoreId } from '../../state/openStore';
import { readNumber } from '../../state/readNumber';
import { changeStockRows } from '../../state/slices/businessItemsInventorySlice';
import { setStockLevels } from '../../state/slices/businessItemsSlice';
import {
  Caps,
  Icon,
  Muted,
  Strong,
  showMessage,
  TextField,
  useForm,
  useGlass,
  useSending,
} from '../../ui';
import { StockDialog } from './StockDialog';
import {
  SET_STOCK_TIMING_NOTE,
  setStockProblem,
  stockChange,
  waitingSalesNote,
} from './setStockRules';
import { type StockedItem, stockThing } from './stockedItem';
import { currentStockText, useCurrentStock, useUnsentQuantity } from './useCurrentStock';

interface SetStockDialogProps {
  businessItemInventory: StockedItem;
  onClose: () => void;
}

/** Sets an item's stock to what its owner has counted on the shelf. */
export function SetStockDialog({ businessItemInventory: item, onClose }: SetStockDialogProps) {
  const glass = useGlass();
  const storeId = useOpenStoreId();
  const { itemsChanged, refreshStock } = useAppDataLoader();
  const center = useCenterPicker();
  const form = useForm({ level: '' });
  const typed = form.values.level;
  // Holds back the message about the typed level until the user has left the field or tried to
  // save, so an untouched dialog doesn't open with an error.
  const [touched, setTouched] = useState(false);
  const { otherCenter, mustPick } = center;
  const saving = useSending({ things: [stockThing(storeId, item, otherCenter)], inPlace: true });
  const { readAgain, ...current } = useCurrentStock(storeId, item, otherCenter);
  // The item's own figure stands in when the read has ended without a level, say "12" from the
  // list. It is not used during loading, when a newer one may be about to come, nor for another
  // center, because it is the store's own stock and would be wrong there.
  const level =
    current.loading || otherCenter ? current.level : (current.level ?? readNumber(item.stockLevel));
  const unsent = useUnsentQuantity(storeId, item);

  const unit = item.businessItemMeasurementUnit ?? '';
  const problem = setStockProblem(typed);
  // No preview until a center is picked, as it isn't settled yet whose level the count would
  // replace.
  const change = mustPick ? null : stockChange(level, typed, unit);
  // Unsent sales are held against the store's own stock, so the note is left out for another
  // center.
  const unsentNote = otherCenter ? null : waitingSalesNote(unsent, unit);

  // Touched is set before the checks, so that saving with an empty field shows what is wrong
  // instead of seeming to do nothing.
  const save = () => {
    setTouched(true);
    if (problem || mustPick) return;
    // Undefined for the store's own stock, which leaves the center out of the call.
    const centerId = otherCenter?.storageCenterId;
    void saving.run(
      () => BusinessItemService.setStock(storeId, Number(item.businessItemId), typed, centerId),
      {
        // The new row is made from the typed text, not from the answer. Going through Number
        // tidies it: "012.50" becomes "12.5". For another center the list of changes is empty,
        // because both slices hold the store's own stock and its count must not overwrite that.
        done: ({ message }) => {
          const row = { businessItemId: item.businessItemId, stockLevel: String(Number(typed)) };
          void itemsChanged(
            storeId,
            otherCenter ? [] : [setStockLevels([row]), changeStockRows([row])],
          );
          showMessage(message || 'Stock set');
          return saving.leave(onClose, 2000);
        },
        showsSent: () => form.shows({ level: typed }),
        // The centers are checked again, since the refusal may come from one that has changed in
        // the meantime.
        refused: (answer) => {
          void center.recheck();
          return apiErrorText(answer, 'The stock could not be set. Please try again.');
        },
        lost: { happened: 'The stock has been set', look: "look at the item's stock" },
        // Refreshes the lists in the background and returns this dialog's own read, which is the
        // one the user is waiting for.
        lookAgain: () => {
          void refreshStock(storeId);
          return readAgain();
        },
        log: 'Could not set the stock',
      },
    );
  };

  // The line with the current stock is dropped when no level could be read, but the save doesn't
  // depend on it: a count replaces the stock whatever it was before.
  return (
    <StockDialog
      title="Set stock"
      icon="clipboard-check-outline"
      tone="neutral"
      center={center}
      saving={saving}
      blocked={touched && problem !== null}
      onConfirm={save}
      onClose={onClose}
      intro={
        <View style={[styles.box, styles.item, { backgroundColor: glass.iconTileBg }]}>
          <Caps>Setting stock for</Caps>
          <Strong numberOfLines={3}>{item.businessItemName}</Strong>
          {mustPick || (level === null && !current.loading) ? null : (
            <Muted>{currentStockText(level, item, otherCenter)}</Muted>
          )}
        </View>
      }
    >
      <TextField
        label={unit ? `New stock level (${unit})` : 'New stock level'}
        placeholder="0"
        keyboardType="decimal-pad"
        {...form.field('level')}
        onBlur={() => setTouched(true)}
        error={touched && problem}
        help="The number you counted"
      />
      {change ? (
        <View
          accessibilityLiveRegion="polite"
          style={[styles.box, { backgroundColor: glass.primarySoftBg }]}
        >
          <Strong>{change.headline}</Strong>
          <Muted>{change.detail}</Muted>
        </View>
      ) : null}
      {unsentNote ? (
        <View style={[styles.box, styles.warning, { backgroundColor: glass.warningSoftBg }]}>
          <Icon name="alert-outline" size={20} color={glass.warningSoftFg} />
          <Muted color={glass.warningSoftFg} style={styles.fill}>
            {unsentNote}
          </Muted>
        </View>
      ) : null}
      <Muted>{SET_STOCK_TIMING_NOTE}</Muted>
    </StockDialog>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: 14, padding: 12, marginBottom: 12, gap: 2 },
  item: { marginBottom: 16 },
  warning: { flexDirection: 'row', gap: 10 },
  fill: { flex: 1 },
});
