import type { RecordId } from '../../state/ids';
import type { CenterMove, StorageCenter, StorageCenterItem } from '../../state/records';
import { refusalOf } from '../envelope';
import { call, guarded } from './call';
import type { CenterMoveRequest, StockChangeRequest, StorageCenterForm } from './payloads';
import {
  type CenterItemsQuery,
  centerItemsQuery,
  query,
  type TransferHistoryQuery,
  transferHistoryQuery,
} from './queries';

export const UNREADABLE_ANSWER = 'The server gave an answer we could not read. Please try again.';

const ITEMS_PER_PAGE = 100;
const MAX_PAGES = 40;
/** What `allItems` gives at most. */
export const MOST_CENTER_ITEMS = MAX_PAGES * ITEMS_PER_PAGE;

const contract = guarded(UNREADABLE_ANSWER);

const centers = (storeId: RecordId) => `/store/${storeId}/storage-centers`;
const transfers = (storeId: RecordId) => `/store/${storeId}/storage-center-transfers`;

const items = (storeId: RecordId, centerId: RecordId, wanted: CenterItemsQuery) =>
  call<{ items?: StorageCenterItem[]; total?: number | string; storageCenter?: StorageCenter }>(
    contract,
    'GET',
    `${centers(storeId)}/${centerId}/items${centerItemsQuery(wanted)}`,
  );

/** The items of a center that the search finds, read page by page; of more than 4,000 the first ones. */
async function allItems(
  storeId: RecordId,
  centerId: RecordId,
  inStock: boolean,
  search = '',
): Promise<StorageCenterItem[]> {
  const collected: StorageCenterItem[] = [];
  for (let page = 1; page <= MAX_PAGES; page += 1) {
    const wanted = { search, inStock, page, perPage: ITEMS_PER_PAGE };
    const answer = await items(storeId, centerId, wanted);
    const { success, data } = answer;
    if (success !== true || !data) throw refusalOf(answer, 'Could not load the items.');
    const found = data.items ?? [];
    collected.push(...found);
    const total = Number(data.total ?? collected.length);
    if (found.length === 0 || collected.length >= total) break;
  }
  return collected;
}

/** The storage centers of a store, their stock, and moves between them. */
export const StorageCenterService = {
  centers,
  transfers,

  list: (storeId: RecordId, status = 'active') =>
    call<{ storageCenters?: StorageCenter[] }>(
      contract,
      'GET',
      `${centers(storeId)}${query({ status })}`,
    ),
  add: (storeId: RecordId, form: StorageCenterForm) =>
    call<{ storageCenter: StorageCenter }>(contract, 'POST', `${centers(storeId)}/add`, form),
  update: (storeId: RecordId, centerId: RecordId, form: StorageCenterForm) =>
    call<{ storageCenter: StorageCenter }>(
      contract,
      'PUT',
      `${centers(storeId)}/update/${centerId}`,
      form,
    ),
  archive: (storeId: RecordId, centerId: RecordId) =>
    call(contract, 'POST', `${centers(storeId)}/${centerId}/archive`),
  restore: (storeId: RecordId, centerId: RecordId) =>
    call(contract, 'POST', `${centers(storeId)}/${centerId}/restore`),
  items,
  allItems,
  manageStock: (storeId: RecordId, centerId: RecordId, change: StockChangeRequest) =>
    call(contract, 'POST', `${centers(storeId)}/${centerId}/stock`, change),

  getTransfers: (storeId: RecordId, wanted: TransferHistoryQuery) =>
    call<{ transfers?: CenterMove[]; total?: number | string }>(
      contract,
      'GET',
      `${transfers(storeId)}${transferHistoryQuery(wanted)}`,
    ),
  getTransfer: (storeId: RecordId, transferId: RecordId) =>
    call<{ transfer: CenterMove }>(contract, 'GET', `${transfers(storeId)}/${transferId}`),
  createTransfer: (storeId: RecordId, move: CenterMoveRequest) =>
    call<{ transfer: CenterMove }>(contract, 'POST', transfers(storeId), move),
};
