/*
 * Reads the items of one center in pages and narrows them by search text and by whether they are
 * in stock. The service and the phone match text differently, so each read first works out a term
 * that the service can find. If that term is the whole search, the service does the paging; if
 * not, everything found by the term is fetched and filtered here.
 */
import { StorageCenterService } from '../../server/services/StorageCenterService';
import type { RecordId } from '../../state/ids';
import { useOpenStoreId } from '../../state/openStore';
import type { StorageCenter, StorageCenterItem } from '../../state/records';
import { store } from '../../state/store';
import { readData, usePagedList } from '../../ui';
import { longestWord, textMatcher } from '../../ui/lists/searchMatchers';

const PER_PAGE = 50;

type Named = Pick<
  StorageCenterItem,
  'businessItemName' | 'businessItemSku' | 'businessItemBarcode'
>;

const namesOf = ({ businessItemName, businessItemSku, businessItemBarcode }: Named) => [
  businessItemName,
  businessItemSku,
  businessItemBarcode,
];

const itemMatches = textMatcher<Named>(namesOf);

/**
 * What the service is asked for, as it looks for plain parts of names: it finds "Milk 500 ml" by "500", but not by
 * "500ml", and "Café" by "caf". The items on this phone tell which part of the typed word they all have.
 */
export function centerSearchTerm(search: string, items: readonly Named[]): string {
  const word = longestWord(search).toLowerCase();
  // Only items that match the whole search count. With none on this phone the list is empty,
  // every() holds at once, and the whole word is returned.
  const texts = items
    .filter((item) => itemMatches(item, search))
    .map((item) => namesOf(item).join('\n').toLowerCase());
  // Goes from long parts to short and from left to right, so the first hit is the longest shared
  // part. For "500ml" and the text "milk 500 ml", lengths 5 and 4 fail and "500" is returned.
  for (let length = word.length; length > 0; length -= 1) {
    for (let start = 0; start + length <= word.length; start += 1) {
      const part = word.slice(start, start + length);
      if (texts.every((text) => text.includes(part))) return part;
    }
  }
  return '';
}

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
      const term = centerSearchTerm(search, store.getState().businessItems.businessItems);
      // The term is looser than the search here, so the service's own pages and total would count
      // items that do not match. All rows are therefore read at once and filtered, and no total is
      // given.
      if (term !== search.trim().toLowerCase()) {
        const found = await StorageCenterService.allItems(storeId, centerId ?? 0, inStock, term);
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
  // Takes the place of the list's own load, retry and error when no store or center is known, so
  // callers get the same shape and nothing is requested.
  const nothing = { load: async () => {}, retry: () => {}, error: 'Storage center not found.' };
  return isKnown ? list : { ...list, ...nothing };
}
