import { bearerHeader } from '../../server/accessTokenStore';
import { BASE_URL_V3 } from '../../server/address';
import type { RecordId } from '../../state/ids';
import type { PeriodRecords } from './periodTotals';
import { serverSearchUsable } from './searchMatchers';

export type TradeListName = Exclude<keyof PeriodRecords, 'expenses'>;

const SEARCH_TIMEOUT_MS = 15_000;

const PATHS: Record<TradeListName, string> = {
  sales: 'sales',
  salesReturns: 'sales-returns',
  purchases: 'purchases',
  purchasesReturns: 'purchases-returns',
};

export const RecordSearchService = {
  /** The service's records for a term, or null when it gave none that count. Never fails. */
  async search<List extends TradeListName>(
    list: List,
    storeId: RecordId,
    term: string,
  ): Promise<PeriodRecords[List][] | null> {
    const abort = new AbortController();
    const timer = setTimeout(() => abort.abort(), SEARCH_TIMEOUT_MS);
    try {
      const address = `${BASE_URL_V3}/store/${storeId}/${PATHS[list]}?search=${encodeURIComponent(term)}`;
      const response = await fetch(address, {
        headers: {
          Accept: 'application/json',
          'Content-Type': 'application/json',
          Authorization: await bearerHeader(),
        },
        signal: abort.signal,
      });
      if (!response.ok) return null;
      const body = await response.json();
      if (body?.success !== true || !serverSearchUsable(body.data)) return null;
      const records = body.data[list];
      return Array.isArray(records) ? records : null;
    } catch {
      return null;
    } finally {
      clearTimeout(timer);
    }
  },
};
