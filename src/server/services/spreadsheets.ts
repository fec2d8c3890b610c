import { appendFile } from '../../platform/formFile';
import type { RecordId } from '../../state/ids';
import { call, plain, plainWithStatus, unhurried } from './call';
import type { CheckedRows, ImportAnswer, PickedFile, ReportAnswer } from './payloads';
import { query } from './queries';

const SHEET_TYPES: Record<string, string> = {
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  csv: 'text/csv',
};

/** The ending of a file name or address, in lower case; empty when there is none. */
export const fileEnding = (name: string): string =>
  (/\.([a-z0-9]+)$/i.exec(name)?.[1] ?? '').toLowerCase();

/** The type goes by the name's ending: phones report spreadsheets under all sorts of types. */
const sheetType = (file: PickedFile): string =>
  SHEET_TYPES[fileEnding(file.name)] ?? (file.mimeType || 'application/octet-stream');

/** The four spreadsheet calls that a list of a store offers. Only items know storage centers. */
export function spreadsheetCalls<Row>(
  list: string,
  rowsField: string,
  toRow: (row: Row) => object,
) {
  const path = (storeId: RecordId) => `/store/${storeId}/${list}`;
  return {
    template: (storeId: RecordId) =>
      call<ReportAnswer>(plain, 'GET', `${path(storeId)}/import-template`),

    exported: (storeId: RecordId, storageCenterId?: RecordId | null) =>
      call<ReportAnswer>(plain, 'GET', `${path(storeId)}/export${query({ storageCenterId })}`),

    async check(storeId: RecordId, file: PickedFile, storageCenterId?: RecordId | null) {
      const form = new FormData();
      await appendFile(form, 'file', { uri: file.uri, name: file.name, type: sheetType(file) });
      if (storageCenterId != null) form.append('storageCenterId', String(storageCenterId));
      return call<CheckedRows>(unhurried, 'POST', `${path(storeId)}/import/check`, form);
    },

    imported: (storeId: RecordId, rows: Row[], storageCenterId?: RecordId | null) =>
      call<ImportAnswer>(plainWithStatus, 'POST', `${path(storeId)}/import`, {
        [rowsField]: rows.map(toRow),
        ...(storageCenterId != null && { storageCenterId }),
      }),
  };
}
