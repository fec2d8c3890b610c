import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { RecordId } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter, StorageCenterItem } from '../../state/records';
import { readData, usePagedList } from '../../ui';
import { longestWord, textMatcher } from '../../ui/lists/searchMatchers';

const PER_PAGE = 50;

const itemMatches = textMatcher<StorageCenterItem>((item) => [
  item.businessItemName,
  item.businessItemSku,
  item.businessItemBarcode,
]);

export const centerItemId = (item: StorageCenterItem): RecordId => item.businessItemId;

interface Wanted {
  centerId: RecordId | undefined;
  search: string;
  inStock: boolean;
}

/** What a center holds, page by page, with the center itself. */
export function useCenterItems({ centerId, search, inStock }: Wanted) {
  const storeId = useOpenStoreId();
  const isKnown = storeId > 0 && Boolean(centerId);
  const list = usePagedList<StorageCenterItem, StorageCenter>({
    question: isKnown ? JSON.stringify([storeId, centerId, search, inStock]) : null,
    readPage: async (page) => {
      const word = longestWord(search);
      if (word !== search.trim()) {
        const found = await StorageCenterService.allItems(storeId, centerId ?? 0, inStock, word);
        return { rows: found.filter((item) => itemMatches(item, search)) };
      }
      const wanted = { search, inStock, page, perPage: PER_PAGE };
      const answer = await StorageCenterService.items(storeId, centerId ?? 0, wanted);
      const data = readData(answer, 'Could not load the items of this storage center.');
      return { rows: data.items ?? [], total: data.total, about: data.storageCenter };
    },
    idOf: centerItemId,
    failure: 'Failed to load storage center items',
  });
  const nothing = { load: async () => {}, retry: () => {}, error: 'Storage center not found.' };
  return isKnown ? list : { ...list, ...nothing };
}
