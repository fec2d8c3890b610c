import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { asRecord } from '../server/envelope';
import { isComing } from '../server/loader/keeper';
import { appDataLoader } from '../server/loader/useAppDataLoader';
import type { RecordId } from '../state/ids';
import { useOpenStore } from '../state/openStore';
import type { Store } from '../state/records';

type RefreshStock = (storeId: RecordId) => unknown;

/** Reloads the stock after a save that the service confirmed; takes the save's answer as it came. */
export function refreshStockWhenSaved(
  answer: unknown,
  storeId: RecordId,
  refreshStock: RefreshStock,
): void {
  const { success, status } = asRecord(answer) ?? {};
  if (success !== false && (success === true || status === 'success')) refreshStock(storeId);
}

/** How sales end that may have changed the stock; a refusal often means that it was out of date. */
const OUTCOMES_TOUCHING_STOCK = ['sent', 'queued', 'refused'];

export function refreshStockAfterSale(
  outcome: string,
  store: Pick<Store, 'storeId'>,
  refreshStock: RefreshStock,
): void {
  if (OUTCOMES_TOUCHING_STOCK.includes(outcome)) refreshStock(store.storeId);
}

const { loadBusinessItems, loadBusinessItemsInventory, refreshStock } = appDataLoader;

/** For a screen that comes into focus: the stock is reloaded, unless it is on its way already. */
export const refreshStockOnFocus = async (storeId: RecordId): Promise<void> => {
  const stock = [loadBusinessItems, loadBusinessItemsInventory];
  if (!stock.some((load) => isComing(load, storeId))) await refreshStock(storeId);
};

/** Reloads the open store's stock whenever the screen comes into focus. */
export function useStockRefreshOnFocus(): void {
  const storeId = useOpenStore()?.storeId;
  useFocusEffect(
    useCallback(() => {
      if (storeId) void refreshStockOnFocus(Number(storeId));
    }, [storeId]),
  );
}
