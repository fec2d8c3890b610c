import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';
import { SectionTitle, SoftActionButton, useNetworkStatus } from '../../ui';
import { AddStockDialog, RemoveStockDialog } from './ChangeStockDialog';
import { SetStockDialog } from './SetStockDialog';
import type { StockedItem } from './stockedItem';

const DIALOGS = { add: AddStockDialog, remove: RemoveStockDialog, set: SetStockDialog };

interface StockActionsProps {
  item: StockedItem;
  tracksStock: boolean;
  title?: string;
  /** Called when one of the dialogs closes, whether it changed anything or not. */
  onClosed?: () => void;
}

/** The buttons that change an item's stock, as far as the user may. */
export function StockActions({ item, tracksStock, title, onClosed }: StockActionsProps) {
  const { canUserDo } = useAppAccessControl();
  const isOwner = useIsStoreOwner();
  const { isOffline } = useNetworkStatus();
  const [open, setOpen] = useState<keyof typeof DIALOGS | null>(null);
  const mayAdd = canUserDo('inventory.addStock');
  const mayRemove = canUserDo('inventory.removeStock');
  const maySet = isOwner && tracksStock;

  const Dialog = open && DIALOGS[open];
  const close = () => {
    setOpen(null);
    onClosed?.();
  };
  return (
    <>
      {!isOffline && (mayAdd || mayRemove || maySet) ? (
        <View style={styles.actions}>
          {title ? <SectionTitle style={styles.title}>{title}</SectionTitle> : null}
          {mayAdd || mayRemove ? (
            <View style={styles.row}>
              {mayAdd ? (
                <SoftActionButton
                  icon="arrow-up"
                  label="Add Stock"
                  onPress={() => setOpen('add')}
                  style={styles.button}
                />
              ) : null}
              {mayRemove ? (
                <SoftActionButton
                  icon="arrow-down"
                  label="Remove Stock"
                  variant="danger"
                  onPress={() => setOpen('remove')}
                  style={styles.button}
                />
              ) : null}
            </View>
          ) : null}
          {maySet ? (
            <SoftActionButton
              icon="clipboard-check-outline"
              label="Set Stock"
              onPress={() => setOpen('set')}
            />
          ) : null}
        </View>
      ) : null}
      {Dialog ? <Dialog businessItemInventory={item} onClose={close} /> : null}
    </>
  );
}

const styles = StyleSheet.create({
  actions: { gap: 10, marginBottom: 16 },
  title: { marginTop: 8, marginBottom: 0 },
  row: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
