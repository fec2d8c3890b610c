import type { RecordId } from '../../state/ids';
import type { TaxProfile, ZraStatus, ZraSyncLogEntry } from '../../state/records';
import { type Contract, call, plainWithStatus } from './call';
import type { TaxProfileForm, ZraRequestBody } from './payloads';
import { query } from './queries';

const contract: Contract = { ...plainWithStatus, contentType: 'with-body' };

const zra = (storeId: RecordId) => `/store/${storeId}/zra`;

/** A store's smart invoices. The tax authority itself is only called by the service. */
export const ZraService = {
  request: (storeId: RecordId, body: ZraRequestBody) =>
    call(contract, 'POST', `${zra(storeId)}/request`, body),
  getStatus: (storeId: RecordId) => call<ZraStatus>(contract, 'GET', `${zra(storeId)}/status`),
  updateTaxProfile: (storeId: RecordId, profile: TaxProfileForm) =>
    call<{ taxProfile?: TaxProfile }>(contract, 'PUT', `${zra(storeId)}/tax-profile`, profile),
  enable: (storeId: RecordId) => call(contract, 'POST', `${zra(storeId)}/enable`),
  disable: (storeId: RecordId) => call(contract, 'POST', `${zra(storeId)}/disable`),
  retryPending: (storeId: RecordId) => call(contract, 'POST', `${zra(storeId)}/retry-pending`),
  getSyncLog: (storeId: RecordId, page = 1) =>
    call<ZraSyncLogEntry[]>(contract, 'GET', `${zra(storeId)}/sync-log${query({ page })}`),
};
