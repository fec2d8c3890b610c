import { useAppAccessControl, useIsStoreOwner } from '../state/accessRights';
import { TRANSFER_RECEIVE_FEATURE, TRANSFER_SEND_FEATURE } from './transferTabs';

export function useTransferRights() {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  return {
    isOwner,
    maySend: isOwner || canUserDo(TRANSFER_SEND_FEATURE),
    mayReceive: isOwner || canUserDo(TRANSFER_RECEIVE_FEATURE),
  };
}
