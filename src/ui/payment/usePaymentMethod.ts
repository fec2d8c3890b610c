import { useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { MobileMoneyProvider } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { useReadNow } from '../lists/useReadNow';
import { findProvider, needsMobileMoneyProvider } from './mobileMoney';
import { SALE_METHOD_CASH, SALE_METHOD_MOBILE_MONEY } from './paymentMethods';

interface MethodChoice {
  method: string;
  /** Stays for whoever comes back to mobile money from another method. */
  providerId: string | null;
}

export const PAID_IN_CASH: MethodChoice = { method: SALE_METHOD_CASH, providerId: null };

/**
 * How a customer pays, and through whom; the caller holds the choice. Without any providers, mobile money is taken
 * without asking.
 */
export function usePaymentMethod(
  { method, providerId }: MethodChoice,
  choose: (changes: Partial<MethodChoice>) => void,
) {
  const { loadMobileMoneyProviders } = useAppDataLoader();
  useReadNow(loadMobileMoneyProviders, method === SALE_METHOD_MOBILE_MONEY);
  const providers = useAppSelector((state) => state.mobileMoneyProviders.providers);
  const [providerMissing, setProviderMissing] = useState(false);
  const needsProvider = needsMobileMoneyProvider(method, providers);

  return {
    method,
    providers,
    needsProvider,
    provider: needsProvider ? findProvider(providers, providerId) : null,
    providerId,
    providerMissing,

    pickMethod(code: string) {
      choose({ method: code });
      setProviderMissing(false);
    },
    pickProvider({ mobileMoneyProviderId }: MobileMoneyProvider) {
      choose({ providerId: String(mobileMoneyProviderId) });
      setProviderMissing(false);
    },
    askForProvider: () => setProviderMissing(true),
  };
}
