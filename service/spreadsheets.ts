import type { Context } from 'hono';
import Papa from 'papaparse';
import { readSheet } from 'read-excel-file/node';
import writeExcelFile from 'write-excel-file/node';
import { done, type Env, Refusal } from './answers';
import { textOf } from './input';
import { fullAddress, keepFile } from './uploads';

/** The columns of a file in order: the title people see, and the field it fills. */
export type SheetColumns = readonly (readonly [title: string, field: string])[];

/** A row of a picked file: its number there, and a text or null for each of its columns. */
export interface SheetRow {
  row: number;
  cells: Record<string, string | null>;
}

const MAX_ROWS = 2000;

export const XLSX = 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet';

async function readCells(file: File): Promise<unknown[][]> {
  if (/\.csv$/i.test(file.name)) {
    return Papa.parse<string[]>((await file.text()).replace(/^\uFEFF/, '')).data;
  }
  const bytes = Buffer.from(await file.arrayBuffer());
  return readSheet(bytes).catch(() => {
    throw new Refusal(422, 'This file is no Excel workbook.');
  });
}

/** As a spreadsheet shows it: what 0.1 + 0.2 comes to there is 0.3. */
const cellText = (cell: unknown): string =>
  textOf(typeof cell === 'number' ? Number(cell.toPrecision(15)) : cell);

/** Reads the multipart part "file". Columns are found by their titles, in any order. */
export async function readPickedSheet(c: Context<Env>, columns: SheetColumns): Promise<SheetRow[]> {
  const { file } = await c.req.parseBody().catch(() => ({ file: undefined }));
  if (!(file instanceof File)) throw new Refusal(422, 'Pick a file.');
  const [titles = [], ...rows] = await readCells(file);
  const places = columns.flatMap(([title, field]) => {
    const place = titles.findIndex((found) => textOf(found).toLowerCase() === title.toLowerCase());
    return place < 0 ? [] : [{ field, place }];
  });
  if (places.length === 0) {
    throw new Refusal(422, 'The file does not look like the template.', {
      errors: [`The first row must name the columns, such as "${columns[1]?.[0]}".`],
    });
  }
  const filled = rows.flatMap((row, index) => {
    const cells = places.map(({ field, place }) => [field, cellText(row[place]) || null] as const);
    if (cells.every(([, text]) => text === null)) return [];
    return [{ row: index + 2, cells: Object.fromEntries(cells) }];
  });
  if (filled.length > MAX_ROWS) {
    throw new Refusal(422, `A file can have up to 2,000 rows. This one has ${filled.length}.`);
  }
  return filled;
}

/** Answers the address of a workbook with these records; without any it is a template to fill in. */
export async function sendSheet(
  c: Context<Env>,
  name: string,
  columns: SheetColumns,
  records: readonly object[] = [],
) {
  const cell = (value: unknown) => ({ type: String, value: String(value ?? '') });
  const rows = records.map((record) => {
    const values = new Map(Object.entries(record));
    return columns.map(([, field]) => cell(values.get(field)));
  });
  const titles = columns.map(([value]) => ({ type: String, value, fontWeight: 'bold' as const }));
  const workbook = await writeExcelFile([titles, ...rows]).toBuffer();
  const path = keepFile(c, XLSX, new Uint8Array(workbook), `${name}.xlsx`);
  return done(c, { reportUrl: fullAddress(c, path) });
}
