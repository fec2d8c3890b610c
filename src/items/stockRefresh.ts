import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { asRecord } from '../server/envelope';
import { keepInSight } from '../server/loader/keeper';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import type { RecordId } from '../state/ids';
import { useOpenStore } from '../state/openStore';
import type { Store } from '../state/records';

type RefreshStock = (storeId: RecordId, options?: { mayRest: boolean }) => unknown;

/** Reloads the stock after a save that the service confirmed; takes the save's answer as it came. */
export function refreshStockWhenSaved(
  answer: unknown,
  storeId: RecordId,
  refreshStock: RefreshStock,
): void {
  const { success, status } = asRecord(answer) ?? {};
  if (success !== false && (success === true || status === 'success')) refreshStock(storeId);
}

/** How sales end that may have changed the stock. */
const OUTCOMES_TOUCHING_STOCK = ['sent', 'queued', 'refused'];

export function refreshStockAfterSale(
  outcome: string,
  store: Pick<Store, 'storeId'>,
  refreshStock: RefreshStock,
): void {
  if (!OUTCOMES_TOUCHING_STOCK.includes(outcome)) return;
  // A refusal often means that the stock was out of date.
  refreshStock(store.storeId, { mayRest: outcome !== 'refused' });
}

/** Brings the open store's stock up to date whenever the screen comes into focus, and while it stays there. */
export function useStockRefreshOnFocus(): void {
  const { refreshStock, loadBusinessItems, loadBusinessItemsInventory } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  useFocusEffect(
    useCallback(() => {
      if (!storeId) return;
      void refreshStock(Number(storeId), { mayRest: true });
      return keepInSight(
        (load) => load === loadBusinessItems || load === loadBusinessItemsInventory,
      );
    }, [storeId, refreshStock, loadBusinessItems, loadBusinessItemsInventory]),
  );
}
