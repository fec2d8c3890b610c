/*
 * Asks for a store's navigation as it applies to one platform, which the caller names in the
 * query.
 */
import type { RecordId } from '../../state/ids';
import type { StoreNavigation } from '../../state/records';
import { call, plain } from './call';
import { query } from './queries';

export const NavigationService = {
  getNavigation: (storeId: RecordId, platform: string) =>
    call<StoreNavigation>(plain, 'GET', `/store/${storeId}/navigation${query({ platform })}`),
};
