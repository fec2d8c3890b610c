import { useCallback } from 'react';
import type { RecordId } from '../state/ids';
import { showMessage, useStoreMenu } from '../ui';
import { useStorageCenterRights } from './centerRights';
import { STORAGE_CENTER_REFUSED } from './centerTexts';

/** Leads to the moves screen with the source, and perhaps an item, already chosen. */
export function useStartMove() {
  const { showMenuScreen } = useStoreMenu();
  const { mayListMoves } = useStorageCenterRights();
  return useCallback(
    (fromStorageCenterId: RecordId, businessItemId: RecordId | null = null) => {
      // The menu has no such screen for users who may not see moves.
      if (!mayListMoves) return showMessage(STORAGE_CENTER_REFUSED);
      const openedAt = Date.now();
      showMenuScreen('storageCenterTransfers', { fromStorageCenterId, businessItemId, openedAt });
    },
    [showMenuScreen, mayListMoves],
  );
}
