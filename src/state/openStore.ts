import { idAsNumber } from './ids';
import type { Store } from './records';
import { useAppSelector } from './store';

/** The store that the user has open, or null on the way out of it. */
export const useOpenStore = (): Store | null =>
  useAppSelector((state) => state.deriziZudire.activeStore);

/** The open store's currency code; empty when it has none. */
export const useCurrency = (): string =>
  useAppSelector((state) => state.deriziZudire.activeStore?.storeCurrency ?? '');

/** The open store's id; 0 while none is open. */
export const useOpenStoreId = (): number =>
  useAppSelector((state) => idAsNumber(state.deriziZudire.activeStore?.storeId) ?? 0);
