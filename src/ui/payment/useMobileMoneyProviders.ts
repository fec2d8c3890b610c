import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import { useAppSelector } from '../../state/store';
import { useReadNow } from '../lists/useReadNow';
import { SALE_METHOD_MOBILE_MONEY } from './paymentMethods';

/** Whom the customer can have paid through. Without any, a payment is taken without asking. */
export function useMobileMoneyProviders(paymentMethod: string) {
  const { loadMobileMoneyProviders } = useAppDataLoader();
  useReadNow(loadMobileMoneyProviders, paymentMethod === SALE_METHOD_MOBILE_MONEY);
  return useAppSelector((state) => state.mobileMoneyProviders.providers);
}
