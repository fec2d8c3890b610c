import { useState } from 'react';
import { useAppDataLoader } from '../../server/loader/useAppDataLoader';
import type { MobileMoneyProvider } from '../../state/records';
import { useAppSelector } from '../../state/store';
import { useReadNow } from '../lists/useReadNow';
import { findProvider, needsMobileMoneyProvider } from './mobileMoney';
import { SALE_METHOD_CASH, SALE_METHOD_MOBILE_MONEY } from './paymentMethods';

/** How a customer pays, and through whom. Without any providers, mobile money is taken without asking. */
export function usePaymentMethod() {
  const [method, setMethod] = useState(SALE_METHOD_CASH);
  const { loadMobileMoneyProviders } = useAppDataLoader();
  useReadNow(loadMobileMoneyProviders, method === SALE_METHOD_MOBILE_MONEY);
  const providers = useAppSelector((state) => state.mobileMoneyProviders.providers);
  const [providerId, setProviderId] = useState<string | null>(null);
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
      setMethod(code);
      if (needsMobileMoneyProvider(code, providers)) return;
      setProviderId(null);
      setProviderMissing(false);
    },
    pickProvider({ mobileMoneyProviderId }: MobileMoneyProvider) {
      setProviderId(String(mobileMoneyProviderId));
      setProviderMissing(false);
    },
    askForProvider: () => setProviderMissing(true),
  };
}
