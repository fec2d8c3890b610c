import type { RecordId } from '../../state/ids';
import type { ClassificationCode, MeasurementUnit } from '../../state/records';
import { type Contract, call, plain } from './call';
import type { ZraReceipt } from './payloads';
import { formEncoded, query } from './queries';

const contract: Contract = { ...plain, contentType: 'with-body' };

/** The tax authority's reference data, and the fiscal receipts of sales. */
export const ZraReferenceService = {
  getMeasurementUnits: () =>
    call<{ units?: MeasurementUnit[] }>(contract, 'GET', '/zra/measurement-units'),
  getTaxTypes: () => call<{ taxTypes?: unknown[] }>(contract, 'GET', '/zra/tax-types'),
  searchClassificationCodes: (search: string, page = 1) =>
    call<{ codes?: ClassificationCode[]; pagination?: { total?: number } }>(
      contract,
      'GET',
      `/zra/classification-codes?${search && `search=${formEncoded(search)}&`}page=${page}`,
    ),
  getReceipt: (storeId: RecordId, saleId: RecordId, copy = false) =>
    call<ZraReceipt>(contract, 'GET', `/store/${storeId}/zra/receipt/${saleId}${query({ copy })}`),
};
