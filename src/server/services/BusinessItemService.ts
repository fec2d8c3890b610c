/*
 * Turns the work on a store's items, their counted stock, pictures and spreadsheets into requests,
 * each handed to `call` with a contract. Writes go out under `plainWithStatus`, reads under
 * `plain`, except the full list, which has its own contract. The spreadsheet functions are taken
 * over ready-made from `spreadsheetCalls`. A stock count sends its quantity as trimmed text, and
 * names a storage center only if one is given: null and undefined leave the key out of the body,
 * while an id of 0 would stay in.
 */
import type { RecordId } from '../../state/ids';
import type { BusinessItem, BusinessItemImage } from '../../state/records';
import { call, plain, plainWithStatus, repeated } from './call';
import { query } from './queries';
import { spreadsheetCalls } from './spreadsheets';

const items = (storeId: RecordId) => `/store/${storeId}/business-items`;

/**
 * Made once when the module loads, so calls for different stores and class codes share this one
 * contract.
 */
const allItems = repeated();

/**
 * The row function hands back what it gets, so no field of an item row is renamed or dropped by
 * it.
 */
const sheets = spreadsheetCalls<object>('business-items', 'items', (row) => row);

export const BusinessItemService = {
  createBusinessItem: (storeId: RecordId, item: object) =>
    call<{ businessItem: BusinessItem }>(plainWithStatus, 'POST', `${items(storeId)}/create`, item),
  getBusinessItems: (storeId: RecordId, classCode?: string) =>
    call<{ businessItems: BusinessItem[] }>(
      allItems,
      'GET',
      `${items(storeId)}${query({ classCode })}`,
    ),
  getTopSellingBusinessItems: (storeId: RecordId) =>
    call<{ businessItems: BusinessItem[] }>(plain, 'GET', `${items(storeId)}/top-selling`),
  getBusinessItem: (storeId: RecordId, itemId: RecordId) =>
    call<{ businessItem: BusinessItem }>(plain, 'GET', `${items(storeId)}/${itemId}`),
  // The id for the path is read from the item itself, and the whole item is the body, so the id
  // travels in both. The type demands `businessItemId` because the path would otherwise end in
  // `undefined`.
  updateBusinessItem: <Item extends { businessItemId: RecordId }>(storeId: RecordId, item: Item) =>
    call<{ businessItem: BusinessItem }>(
      plainWithStatus,
      'PUT',
      `${items(storeId)}/update/${item.businessItemId}`,
      item,
    ),
  /** Sets the counted quantity, of the whole store or of one storage center. */
  setStock: (
    storeId: RecordId,
    itemId: RecordId,
    quantity: string,
    storageCenterId?: RecordId | null,
  ) =>
    call(plainWithStatus, 'POST', `${items(storeId)}/${itemId}/set-stock`, {
      quantity: quantity.trim(),
      ...(storageCenterId != null && { storageCenterId }),
    }),
  // Only the id is used, so a caller may pass a whole item or just an object with
  // `businessItemId`.
  deleteBusinessItem: (storeId: RecordId, item: Pick<BusinessItem, 'businessItemId'>) =>
    call(plainWithStatus, 'DELETE', `${items(storeId)}/delete/${item.businessItemId}`),
  getClassificationOptions: (storeId: RecordId) =>
    call<{ unspscs: unknown[] }>(plain, 'GET', `${items(storeId)}/classification-options`),

  exportBusinessItems: sheets.exported,
  getImportTemplate: sheets.template,
  checkImport: sheets.check,
  importBusinessItems: sheets.imported,

  uploadBusinessItemImage: (storeId: RecordId, itemId: RecordId, form: FormData) =>
    call(plainWithStatus, 'POST', `${items(storeId)}/${itemId}/images`, form),
  /** The pictures come under either name, or as `data` itself. */
  getBusinessItemImages: (storeId: RecordId, itemId: RecordId) =>
    call<
      | { businessItemImages?: BusinessItemImage[]; images?: BusinessItemImage[] }
      | BusinessItemImage[]
    >(plain, 'GET', `${items(storeId)}/${itemId}/images`),
  // A picture is deleted by its own id, without that of its item: picture 9 of store 3 is
  // `/store/3/business-items/images/9`, whereas uploading and listing go through the item's path.
  deleteBusinessItemImage: (storeId: RecordId, imageId: RecordId) =>
    call(plainWithStatus, 'DELETE', `${items(storeId)}/images/${imageId}`),
};
