import type { RecordId } from '../../state/ids';
import type { StockTransfer } from '../../state/records';
import { call, guarded } from './call';
import type {
  IncomingTransfer,
  TransferDestination,
  TransferPage,
  TransferPayload,
  TransferPreview,
} from './payloads';
import { query } from './queries';
import { UNREADABLE_ANSWER } from './StorageCenterService';

const PER_PAGE = 25;

const contract = guarded(UNREADABLE_ANSWER);

const base = (storeId: RecordId) => `/store/${storeId}/inventory/transfers`;

/** Transfers of stock between two stores. */
export const StockTransferService = {
  base,

  getDestinations: (storeId: RecordId) =>
    call<{ stores?: TransferDestination[] }>(contract, 'GET', `${base(storeId)}/destinations`),
  preview: (storeId: RecordId, payload: TransferPayload) =>
    call<TransferPreview>(contract, 'POST', `${base(storeId)}/preview`, payload),
  transfer: (storeId: RecordId, payload: TransferPayload) =>
    call<{ stockTransfer: StockTransfer }>(
      { ...contract, settlesId: true },
      'POST',
      base(storeId),
      payload,
    ),
  getTransfers: (storeId: RecordId, direction: string, page: number, perPage = PER_PAGE) =>
    call<TransferPage>(contract, 'GET', `${base(storeId)}${query({ direction, page, perPage })}`),
  getTransfer: (storeId: RecordId, transferId: RecordId) =>
    call<{ stockTransfer: StockTransfer }>(contract, 'GET', `${base(storeId)}/${transferId}`),
  cancel: (storeId: RecordId, transferId: RecordId) =>
    call<{ stockTransfer?: StockTransfer }>(
      contract,
      'POST',
      `${base(storeId)}/${transferId}/cancel`,
    ),

  incoming: (storeId: RecordId, status = 'in_transit', page = 1, perPage = PER_PAGE) =>
    call<TransferPage>(
      contract,
      'GET',
      `${base(storeId)}/incoming${query({ status, page, perPage })}`,
    ),
  incomingCount: (storeId: RecordId) =>
    call<{ inTransit: number }>(contract, 'GET', `${base(storeId)}/incoming/count`),
  getIncoming: (storeId: RecordId, transferId: RecordId) =>
    call<IncomingTransfer>(contract, 'GET', `${base(storeId)}/incoming/${transferId}`),
  accept: (storeId: RecordId, transferId: RecordId, body: { lines: object[] }) =>
    call(contract, 'POST', `${base(storeId)}/incoming/${transferId}/accept`, body),
  reject: (storeId: RecordId, transferId: RecordId, reason?: string | null) =>
    call(
      contract,
      'POST',
      `${base(storeId)}/incoming/${transferId}/reject`,
      reason?.trim() ? { reason: reason.trim() } : {},
    ),
};
