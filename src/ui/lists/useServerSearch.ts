import type { RecordId } from '../../state/ids';
import { useNetworkStatus } from '../banners/useNetworkStatus';
import { useReading } from '../reading/useReading';
import { useSettled } from '../reading/useSettled';
import { RecordSearchService, type TradeListName } from './RecordSearchService';
import { SEARCH_DELAY_MS, searchTerm } from './searchMatchers';

/** Asks the service for a text once the typing pauses; only the answer to the latest question counts. */
export const useServerSearch = <List extends TradeListName>(
  list: List,
  storeId: RecordId | null | undefined,
  text: string,
) => {
  const { isOffline } = useNetworkStatus();
  const term = searchTerm(text);
  const question = term && !isOffline && storeId ? `${list}/${storeId}/${term}` : null;
  const isSettled = useSettled(question, SEARCH_DELAY_MS) === question;
  const { data, error, loading } = useReading({
    question: isSettled ? question : null,
    read: async () => ({
      question,
      records: await RecordSearchService.search(list, Number(storeId), term),
    }),
    failure: 'Could not search the records',
  });

  const isAnswered = question !== null && data?.question === question;
  const hasFailed = isSettled && error !== null && !loading;
  return {
    records: isAnswered ? data.records : null,
    searching: question !== null && !isAnswered && !hasFailed,
    offline: isOffline,
  };
};
