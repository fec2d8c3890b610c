import type { RecordId } from '../../state/ids';
import { useNetworkStatus } from '../banners/useNetworkStatus';
import { useReading } from '../reading/useReading';
import { useSettled } from '../reading/useSettled';
import { RecordSearchService, type TradeListName } from './RecordSearchService';
import { SEARCH_DELAY_MS, serviceTerm } from './searchMatchers';

/** Asks the service for a search term once the typing pauses; only the answer to the latest question counts. */
export const useServerSearch = <List extends TradeListName>(
  list: List,
  storeId: RecordId | null | undefined,
  searched: string,
) => {
  const { isOffline } = useNetworkStatus();
  const term = serviceTerm(searched);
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
    /** Nobody knows what the service would find. */
    unanswered: isOffline || hasFailed || (isAnswered && data.records === null),
    offline: isOffline,
  };
};
