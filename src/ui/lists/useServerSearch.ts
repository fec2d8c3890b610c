import { useEffect, useState } from 'react';

import type { RecordId } from '../../state/ids';
import { useNetworkStatus } from '../banners/useNetworkStatus';
import type { PeriodRecords } from './periodTotals';
import { RecordSearchService, type TradeListName } from './RecordSearchService';
import { SEARCH_DELAY_MS, searchTerm } from './searchMatchers';

interface Answer<T> {
  question: string;
  records: T[] | null;
}

/** Asks the service for a text once the typing pauses; only the answer to the latest question counts. */
export const useServerSearch = <List extends TradeListName>(
  list: List,
  storeId: RecordId | null | undefined,
  text: string,
) => {
  const { isOffline } = useNetworkStatus();
  const [answer, setAnswer] = useState<Answer<PeriodRecords[List]> | null>(null);
  const term = searchTerm(text);
  const question = term && !isOffline && storeId ? `${list}/${storeId}/${term}` : '';

  useEffect(() => {
    if (!question || !storeId) return;
    let latest = true;
    const timer = setTimeout(async () => {
      const records = await RecordSearchService.search(list, Number(storeId), term);
      if (latest) setAnswer({ question, records });
    }, SEARCH_DELAY_MS);
    return () => {
      latest = false;
      clearTimeout(timer);
      setAnswer(null);
    };
  }, [list, storeId, term, question]);

  const answered = question !== '' && answer?.question === question;
  return {
    records: answered ? answer.records : null,
    searching: question !== '' && !answered,
    offline: isOffline,
  };
};
