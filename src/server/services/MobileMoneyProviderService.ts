/*
 * Asks for a store's mobile money providers along with a country; either may be missing, and the
 * country may be null.
 */
import type { RecordId } from '../../state/ids';
import type { MobileMoneyProvider } from '../../state/records';
import { call, plain } from './call';

export const MobileMoneyProviderService = {
  getProviders: (storeId: RecordId) =>
    call<{ country?: string | null; providers?: MobileMoneyProvider[] }>(
      plain,
      'GET',
      `/store/${storeId}/mobile-money-providers`,
    ),
};
