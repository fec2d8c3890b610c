/*
 * Fetches the records of one trade list that the service finds for a term. An empty array means it
 * found none, while null means its answer can't be used and a failed call rejects.
 */
import { call, settledWithin } from '../../server/services/call';
import type { RecordId } from '../../state/ids';
import type { PeriodRecords } from './periodTotals';
import { serverSearchUsable } from './searchMatchers';

export type TradeListName = Exclude<keyof PeriodRecords, 'expenses'>;

const searchContract = settledWithin(15_000);

/**
 * The same names, unhyphenated, are the keys under which the answer's data holds the records.
 */
const PATHS: Record<TradeListName, string> = {
  sales: 'sales',
  salesReturns: 'sales-returns',
  purchases: 'purchases',
  purchasesReturns: 'purchases-returns',
};

export const RecordSearchService = {
  /** The service's records for a term, or null when it gave none that count. Fails without an answer. */
  async search<List extends TradeListName>(
    list: List,
    storeId: RecordId,
    term: string,
  ): Promise<PeriodRecords[List][] | null> {
    const path = `/store/${storeId}/${PATHS[list]}?search=${encodeURIComponent(term)}`;
    const answer = await call<Record<string, unknown>>(searchContract, 'GET', path);
    // An answer without a status counts as 0 and so ends as null.
    const { httpStatus = 0, success, data } = answer;
    if (httpStatus < 200 || httpStatus > 299) return null;
    if (success !== true || !serverSearchUsable(data)) return null;
    const records = data?.[list];
    return Array.isArray(records) ? records : null;
  },
};
