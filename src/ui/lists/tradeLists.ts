import type { RecordId } from '../../state/ids';
import { saleTimeAsDate } from '../text/saleTime';
import { PERIOD_LISTS, type PeriodRecords } from './periodTotals';
import type { TradeListName } from './RecordSearchService';
import {
  type IdOf,
  type Matcher,
  purchaseIdOf,
  purchaseMatches,
  purchasesReturnIdOf,
  purchasesReturnMatches,
  saleIdOf,
  saleMatches,
  salesReturnIdOf,
  salesReturnMatches,
} from './searchMatchers';

/** A search that asks the service as well as the phone. */
export interface ProductSearch<T> {
  list: TradeListName;
  storeId: RecordId | null | undefined;
  matches: Matcher<T>;
  idOf: IdOf<T>;
  /** Whether a record that only the service has may be shown. */
  keep?: (record: T) => boolean;
  placeholder: string;
}

const SEARCH_PLACEHOLDERS: Record<TradeListName, string> = {
  sales: 'Search by number, product, customer or seller',
  salesReturns: 'Search by number, product, reason or person',
  purchases: 'Search by number, product or supplier',
  purchasesReturns: 'Search by number, product, supplier or reason',
};

const SEARCHES: {
  [List in TradeListName]: Pick<ProductSearch<PeriodRecords[List]>, 'matches' | 'idOf'>;
} = {
  sales: { matches: saleMatches, idOf: saleIdOf },
  salesReturns: { matches: salesReturnMatches, idOf: salesReturnIdOf },
  purchases: { matches: purchaseMatches, idOf: purchaseIdOf },
  purchasesReturns: { matches: purchasesReturnMatches, idOf: purchasesReturnIdOf },
};

/** The search and date settings of a `FilterablePaginatedList` over one of the trade lists. */
export const tradeListSettings = <List extends TradeListName>(
  list: List,
  storeId: RecordId | null | undefined,
  keep?: (record: PeriodRecords[List]) => boolean,
) => {
  const search: (typeof SEARCHES)[List] = SEARCHES[list];
  const productSearch: ProductSearch<PeriodRecords[List]> = {
    ...search,
    list,
    storeId,
    keep,
    placeholder: SEARCH_PLACEHOLDERS[list],
  };
  return {
    productSearch,
    createdAtField: PERIOD_LISTS[list].dateField as keyof PeriodRecords[List] & string,
    // A sale is filtered by the time written at its till; the other records by the moment they name.
    readDate: list === 'sales' ? saleTimeAsDate : undefined,
  };
};
