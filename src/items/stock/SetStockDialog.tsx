import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCenterPicker } from '../../centers/picker/useCenterPicker';
import { logFailure } from '../../platform/log';
import { apiErrorText } from '../../server/envelope';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { BusinessItemService } from '../../server/services/BusinessItemService';
import { useOpenStoreId } from '../../state/openStore';
import { Caps, Icon, Muted, Strong, showMessage, TextField, useGlass, useWrite } from '../../ui';
import { StockDialog } from './StockDialog';
import {
  SET_STOCK_TIMING_NOTE,
  setStockProblem,
  stockChange,
  waitingSalesNote,
} from './setStockRules';
import { judgeStockSave, type StockedItem } from './stockSaved';
import { useCurrentStock, useUnsentQuantity } from './useCurrentStock';

interface SetStockDialogProps {
  businessItemInventory: StockedItem;
  onClose: () => void;
}

/** Sets an item's stock to what its owner has counted on the shelf. */
export function SetStockDialog({ businessItemInventory: item, onClose }: SetStockDialogProps) {
  const glass = useGlass();
  const storeId = useOpenStoreId();
  const { refreshStock } = useAppDataLoader();
  const center = useCenterPicker();
  const { busy, run, leave } = useWrite();
  const [typed, setTyped] = useState('');
  const [touched, setTouched] = useState(false);
  const { otherCenter, mustPick } = center;
  const current = useCurrentStock(storeId, item, otherCenter);
  const unsent = useUnsentQuantity(storeId, item);

  const unit = item.businessItemMeasurementUnit ?? '';
  const problem = setStockProblem(typed);
  const change = mustPick ? null : stockChange(current.level, typed, unit);
  const unsentNote = otherCenter ? null : waitingSalesNote(unsent, unit);

  const save = () => {
    setTouched(true);
    if (problem || mustPick) return;
    const centerId = otherCenter?.storageCenterId;
    const reload = () => void refreshStock(storeId);
    void run(
      () => BusinessItemService.setStock(storeId, Number(item.businessItemId), typed, centerId),
      {
        judge: judgeStockSave,
        done: ({ message }) => {
          showMessage(message || 'Stock set');
          reload();
          return leave(onClose, 2000);
        },
        refused: (answer) => {
          showMessage(apiErrorText(answer, 'The stock could not be set. Please try again.'));
          return center.recheck();
        },
        unknown: (error) => {
          logFailure('Failed to set stock', error);
          showMessage('An error occurred. Please try again.');
          reload();
        },
        late: reload,
      },
    );
  };

  return (
    <StockDialog
      title="Set stock"
      icon="clipboard-check-outline"
      tone="neutral"
      center={center}
      busy={busy}
      blocked={touched && problem !== null}
      onConfirm={save}
      onClose={onClose}
      intro={
        <View style={[styles.box, styles.item, { backgroundColor: glass.iconTileBg }]}>
          <Caps>Setting stock for</Caps>
          <Strong numberOfLines={2}>{item.businessItemName}</Strong>
          {current.line && !mustPick ? <Muted>{current.line}</Muted> : null}
        </View>
      }
    >
      <TextField
        label={unit ? `New stock level (${unit})` : 'New stock level'}
        placeholder="0"
        keyboardType="decimal-pad"
        value={typed}
        onChangeText={setTyped}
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
