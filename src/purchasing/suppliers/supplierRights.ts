import { useAppAccessControl, useIsStoreOwner } from '../../state/accessRights';

const SUPPLIER_CREATE_FEATURE = 'supplier.create';
const SUPPLIER_UPDATE_FEATURE = 'supplier.update';

export const supplierRights = (isOwner: boolean, canUserDo: (feature: string) => boolean) => ({
  canCreate: isOwner || canUserDo(SUPPLIER_CREATE_FEATURE),
  canUpdate: isOwner || canUserDo(SUPPLIER_UPDATE_FEATURE),
});

export function useSupplierRights() {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  return supplierRights(isOwner, canUserDo);
}
