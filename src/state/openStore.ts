import type { Store } from './records';
import { useAppSelector } from './store';

/** The store that the user has open, or null on the way out of it. */
export const useOpenStore = (): Store | null =>
  useAppSelector((state) => state.deriziZudire.activeStore);

/** The open store's currency code; empty when it has none. */
export const useCurrency = (): string =>
  useAppSelector((state) => state.deriziZudire.activeStore?.storeCurrency ?? '');
