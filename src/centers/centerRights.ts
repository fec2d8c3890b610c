import { useMemo } from 'react';
import { useAppAccessControl, useIsStoreOwner } from '../state/accessRights';

type CanUserDo = (feature: string) => boolean;

export const CENTERS_FEATURE = 'storageCenter.list';
const MOVES_FEATURE = 'storageCenterTransfer.list';

export const STORAGE_CENTER_FEATURES = {
  create: 'storageCenter.create',
  update: 'storageCenter.update',
  archive: 'storageCenter.archive',
  manageStock: 'storageCenter.manageStock',
  move: 'storageCenterTransfer.create',
} as const;

export type StorageCenterRights = Record<
  keyof typeof STORAGE_CENTER_FEATURES | 'seesValue',
  boolean
>;

export function storageCenterRights(isOwner: boolean, canUserDo: CanUserDo): StorageCenterRights {
  const may = (right: keyof typeof STORAGE_CENTER_FEATURES) =>
    isOwner || canUserDo(STORAGE_CENTER_FEATURES[right]);
  return {
    create: may('create'),
    update: may('update'),
    archive: may('archive'),
    manageStock: may('manageStock'),
    move: may('move'),
    // What stock is worth is the owner's alone to see; no feature grants it.
    seesValue: isOwner,
  };
}

/** A change in the primary center is a change of the store's own stock, with rights of its own. */
export function centerStockRights(isPrimary: boolean, isOwner: boolean, canUserDo: CanUserDo) {
  const may = (primaryFeature: string) =>
    isOwner || canUserDo(isPrimary ? primaryFeature : STORAGE_CENTER_FEATURES.manageStock);
  return { add: may('inventory.addStock'), remove: may('inventory.removeStock') };
}

/** What a center's menu offers. The primary center can be renamed, never archived. */
export function centerMenuActions(
  { archived, primary }: { archived: boolean; primary: boolean },
  rights: Pick<StorageCenterRights, 'update' | 'archive'>,
) {
  const edit = !archived && rights.update;
  const archive = !archived && !primary && rights.archive;
  const restore = archived && rights.archive;
  return { edit, archive, restore, any: edit || archive || restore };
}

/** The user's rights in the open store. */
export function useStorageCenterRights() {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  return useMemo(
    () => ({
      ...storageCenterRights(isOwner, canUserDo),
      mayListCenters: canUserDo(CENTERS_FEATURE),
      mayListMoves: canUserDo(MOVES_FEATURE),
      stockIn: (isPrimary: boolean) => centerStockRights(isPrimary, isOwner, canUserDo),
    }),
    [isOwner, canUserDo],
  );
}
