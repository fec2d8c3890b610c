import { createSelector } from '@reduxjs/toolkit';
import { useMemo } from 'react';
import type { Store } from './records/store';
import type { StoreNavigation } from './records/storeNavigation';
import { type RootState, useAppSelector } from './store';

const ITEM_CREATE_FEATURE = 'businessItem.create';
const ITEM_UPDATE_FEATURE = 'businessItem.update';
const ITEM_DELETE_FEATURE = 'businessItem.delete';

interface AppAccessControl {
  /** Whether the user holds a feature key, in any case. Owning the store grants none. */
  canUserDo: (feature: string | null | undefined) => boolean;
  /** The granted keys in lower case, in the service's order. */
  getAvailableFeatures: () => string[];
}

/** The rights in the open store, made once for each navigation answer and shared by every screen. */
export const selectAccessControl = createSelector(
  [(state: RootState) => state.storeNavigation.navigation],
  (navigation): AppAccessControl => {
    const features = (navigation?.features ?? []).map((feature) => feature.toLowerCase());
    const granted = new Set(features);
    return {
      canUserDo: (feature) => Boolean(feature) && granted.has(String(feature).toLowerCase()),
      getAvailableFeatures: () => features,
    };
  },
);

export function useAppAccessControl(): AppAccessControl {
  return useAppSelector(selectAccessControl);
}

/** The navigation can only take ownership away; the store's own role decides the rest. */
export function isStoreOwner(
  navigation: Pick<StoreNavigation, 'role'> | null,
  store: Pick<Store, 'role'> | null,
): boolean {
  if (navigation?.role && navigation.role !== 'owner') return false;
  return store?.role === 'Store Owner';
}

export function useIsStoreOwner(): boolean {
  return useAppSelector((state) =>
    isStoreOwner(state.storeNavigation.navigation, state.deriziZudire.activeStore),
  );
}

interface ItemRights {
  canCreate: boolean;
  canUpdate: boolean;
  canDelete: boolean;
}

export function itemRights(isOwner: boolean, canUserDo: AppAccessControl['canUserDo']): ItemRights {
  return {
    canCreate: isOwner || canUserDo(ITEM_CREATE_FEATURE),
    canUpdate: isOwner || canUserDo(ITEM_UPDATE_FEATURE),
    canDelete: isOwner || canUserDo(ITEM_DELETE_FEATURE),
  };
}

export function useItemRights(): ItemRights {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  return useMemo(() => itemRights(isOwner, canUserDo), [isOwner, canUserDo]);
}
