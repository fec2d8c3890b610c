import { useState } from 'react';
import { useIsStoreOwner } from '../../state/accessRights';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter } from '../../state/records';
import { type CenterPick, pickAfterReload, pickedCenter, pickerShown } from './centerChoice';
import { useStorageCenters } from './useStorageCenters';

export const CENTER_ARCHIVED_NOTE = 'That storage center is archived. Pick another one.';

/**
 * Which storage center an action goes to. Send the id of `otherCenter` with the request, and none while
 * it is null: that is the store's own stock. Don't save while `mustPick`, and call `recheck` after the
 * service refused, in case the center was archived meanwhile.
 */
export function useCenterPicker(
  preset: StorageCenter | null = null,
  ownerOnly = true,
  enabled = true,
) {
  const isOwner = useIsStoreOwner();
  const mayPick = isOwner || !ownerOnly;
  const storeId = useOpenStoreId();
  const { centers, reload } = useStorageCenters(enabled && mayPick);
  const [pick, setPick] = useState<CenterPick | null>(null);
  const { picked, otherCenter, mustPick } = pickedCenter({ centers, storeId, pick, preset });

  return {
    centers,
    showPicker: pickerShown(mayPick, centers, mustPick),
    value: picked?.storageCenterId ?? null,
    pick: (center: StorageCenter) => setPick({ storeId, center }),
    picked,
    otherCenter,
    mustPick,
    note: mustPick ? CENTER_ARCHIVED_NOTE : null,
    recheck: async () => {
      const fresh = await reload();
      setPick((current) => pickAfterReload(fresh, { storeId, pick: current, preset }));
    },
  };
}
