import { useAppAccessControl, useIsStoreOwner } from '../state/accessRights';

const RECORD_PAYMENT_FEATURE = 'customer.recordPayment';

export interface CustomerPaymentRights {
  canRecordPayment: boolean;
  canDeletePayment: boolean;
  canSetOpeningBalance: boolean;
}

export const customerPaymentRights = (
  isOwner: boolean,
  canUserDo: (feature: string) => boolean,
): CustomerPaymentRights => ({
  canRecordPayment: isOwner || canUserDo(RECORD_PAYMENT_FEATURE),
  canDeletePayment: isOwner,
  canSetOpeningBalance: isOwner,
});

export function useCustomerPaymentRights(): CustomerPaymentRights {
  const isOwner = useIsStoreOwner();
  const { canUserDo } = useAppAccessControl();
  return customerPaymentRights(isOwner, canUserDo);
}
