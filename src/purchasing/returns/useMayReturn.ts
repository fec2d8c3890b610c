import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';

/** Whether the user may send goods back to suppliers. */
export function useMayReturn(): boolean {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  return isOwner || canUserDo('purchasesReturn.create');
}
