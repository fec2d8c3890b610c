import { useEffect } from 'react';
import { readAgain } from '../server/loader/keeper';
import { useAppDataLoader } from '../server/loader/useAppDataLoader';
import { sameAsTexts } from '../state/ids';
import { useOpenStore } from '../state/openStore';
import type { BusinessItem } from '../state/records';
import { setIntegrationsListRequestedFor } from '../state/slices/integrationsSlice';
import { store, useAppSelector } from '../state/store';

export const ACCOUNTING_SYNC_LABEL = 'Sync to accounting';
export const ACCOUNTING_SYNC_HELP =
  'Off keeps this item out of your accounting package. ZRA still gets it.';

/** On unless it was switched off. */
export const syncsToAccounting = (
  flag: BusinessItem['businessItemAccountingSyncEnabled'],
): boolean => [undefined, null, '', true, 1, '1'].includes(flag);

/** Whether the open store is linked to an accounting package. The first screen to ask loads the list. */
export function useShowAccountingSync(): boolean {
  const { loadIntegrations } = useAppDataLoader();
  const storeId = useOpenStore()?.storeId;
  const requestedFor = useAppSelector((state) => state.integrations.listRequestedFor);
  const mustAsk = storeId !== undefined && !sameAsTexts(requestedFor, storeId);

  useEffect(() => {
    if (!mustAsk || storeId === undefined) return;
    store.dispatch(setIntegrationsListRequestedFor(storeId));
    // The setting stays hidden then, and keeps its value.
    readAgain(storeId, loadIntegrations);
  }, [mustAsk, storeId, loadIntegrations]);

  return useAppSelector(({ integrations }) =>
    integrations.integrations.some(
      ({ accountingPackage, status }) => accountingPackage === true && status === 'active',
    ),
  );
}
