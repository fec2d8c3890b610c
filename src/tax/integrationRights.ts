import { useIsStoreOwner } from '../state/accessRights';
import { useAppSelector } from '../state/store';

export const OWNER_ONLY_INTEGRATIONS_MESSAGE =
  'Only the store owner can connect, change or disconnect integrations.';

/** The service can take the right from an owner, but give it to nobody else. */
export function useCanManageIntegrations(): boolean {
  const isOwner = useIsStoreOwner();
  const isTakenAway = useAppSelector(
    (state) => state.storeNavigation.navigation?.canManageIntegrations === false,
  );
  return isOwner && !isTakenAway;
}
