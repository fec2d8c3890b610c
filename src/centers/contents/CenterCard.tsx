/*
 * Draws a center's summary and notes with buttons for its stock. It works out no rights itself:
 * `actions` says what is allowed, and a press only calls back to the parent. Adding and removing
 * share one button and one callback, so the parent has to offer the choice between them.
 */
import { StyleSheet, View } from 'react-native';
import type { StorageCenter } from '../../state/records';
import { Muted, SoftActionButton, SurfaceCard, useGlass, withOpacity } from '../../ui';
import { CenterSummary } from '../CenterSummary';
import { isPrimaryCenter } from '../centerRecords';
import type { CenterActions } from './useCenterActions';

interface CenterCardProps {
  center: StorageCenter;
  showValue: boolean;
  /**
   * When `any` is false the whole row of buttons is left out, so no empty row adds its gap.
   */
  actions: CenterActions;
  onChangeStock: () => void;
  onMove: () => void;
}

/**
 * Expects at least one of the two to be allowed; with neither it would still say 'Remove stock'.
 */
function changeLabel({ add, remove }: CenterActions): string {
  if (add && remove) return 'Add / Remove stock';
  return add ? 'Add stock' : 'Remove stock';
}

/** The center on top of its items, with what can be done with its stock. */
export function CenterCard({ center, showValue, actions, onChangeStock, onMove }: CenterCardProps) {
  const glass = useGlass();
  return (
    <SurfaceCard
      style={[
        styles.card,
        isPrimaryCenter(center) && { borderColor: withOpacity(glass.primarySoftFg, 0.6) },
      ]}
    >
      <CenterSummary center={center} showValue={showValue}>
        {center.storageCenterNotes ? <Muted>{center.storageCenterNotes}</Muted> : null}
      </CenterSummary>
      {actions.any ? (
        <View style={styles.buttons}>
          {actions.add || actions.remove ? (
            <SoftActionButton
              icon="plus-minus-variant"
              label={changeLabel(actions)}
              onPress={onChangeStock}
              style={styles.button}
            />
          ) : null}
          {actions.move ? (
            <SoftActionButton
              icon="transfer-right"
              label="Move stock"
              onPress={onMove}
              style={styles.button}
            />
          ) : null}
        </View>
      ) : null}
    </SurfaceCard>
  );
}

/**
 * A lone button grows to the full width; two share a row and wrap when it gets too narrow.
 */
const styles = StyleSheet.create({
  card: { gap: 12 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: { flexGrow: 1, paddingVertical: 12 },
});
