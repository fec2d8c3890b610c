import { type ApiEnvelope, firstErrorText } from '../../../server/envelope';

export const SHEET_TYPES = [
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  'text/csv',
  'text/comma-separated-values',
  // Old workbooks can't be read, but whoever picks one is told how to save it anew.
  'application/vnd.ms-excel',
];

const MAX_BYTES = 5 * 1024 * 1024;

/** Why a file can't be imported, or null. A file of unknown size is left to the service. */
export function sheetProblem(file: {
  name: string;
  size?: number;
}): { title: string; message: string } | null {
  const name = file.name.toLowerCase();
  if (name.endsWith('.xls')) {
    return {
      title: 'Old Excel file',
      message: 'Save the file as an Excel Workbook (.xlsx) and pick it again.',
    };
  }
  if (!name.endsWith('.xlsx') && !name.endsWith('.csv')) {
    return { title: 'Invalid file', message: 'Please select an Excel (.xlsx) or CSV file.' };
  }
  return (file.size ?? 0) > MAX_BYTES
    ? { title: 'File too big', message: 'The file must be 5 MB or smaller.' }
    : null;
}

/** What a refused check says: its message, and the first error where that says more. */
export function checkFailureText({ message, errors }: ApiEnvelope): string {
  const said = typeof message === 'string' ? message.trim() : '';
  const detail = firstErrorText(errors) ?? '';
  if (!said) return detail || 'Please check the file and try again.';
  return detail && detail !== said ? `${said}\n\n${detail}` : said;
}
