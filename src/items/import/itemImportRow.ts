import { isRecord } from '../../state/rules/isRecord';
import { type Messages, type RowChange, readMessages } from '../../ui/sheetImport';
import { pricePointProblem } from '../../ui/text/typedNumbers';
import type { ItemsById } from '../businessItem';

/** The cells of a row, all of them texts as typed. */
export const CELL_FIELDS = [
  'businessItemName',
  'businessItemSellingPrice',
  'businessItemCostPrice',
  'businessItemMeasurementUnit',
  'businessItemApplicableTax',
  'businessItemType',
  'businessItemClassCode',
  'businessItemBarcode',
  'businessItemStockTrackingEnabled',
  'businessItemAccountingSyncEnabled',
  'stockLevel',
  'businessItemStockLevelWarningQty',
] as const;

export type ItemImportField = (typeof CELL_FIELDS)[number];

/** A row of a file with items, on its way from the service's check to the import. */
export interface ItemImportRow extends Record<ItemImportField, string> {
  /** Its key for the whole review. */
  rowId: string;
  /** Its number in the file. */
  row: number;
  action: 'create' | 'update';
  /** The Item Code: names the item that an update changes. */
  businessItemId: string;
  /** An existing item's stock when the file was checked. */
  currentStock: string | null;
  /** Prices that nobody typed: the item has them already, or the file has calculated them. */
  untypedPrices: readonly string[];
  /** What the service found wrong and nobody has mended yet. */
  serverErrors: Messages;
}

const cellText = (value: unknown): string =>
  value === null || value === undefined ? '' : String(value).trim();

export function fromCheckRow(checked: unknown, position: number): ItemImportRow {
  const row = isRecord(checked) ? checked : {};
  const cells = CELL_FIELDS.map((field) => [field, cellText(row[field])]);
  return {
    ...(Object.fromEntries(cells) as Record<ItemImportField, string>),
    rowId: `import-${position}`,
    // The first row of a file names its columns.
    row: Number(row.row) || position + 2,
    action: row.action === 'update' ? 'update' : 'create',
    businessItemId: cellText(row.businessItemId),
    currentStock: cellText(row.currentStock) || null,
    untypedPrices: [],
    serverErrors: readMessages(row.errors),
  };
}

/** Whether a row changes an item without saying what it costs. */
export const leavesCostOut = (
  row: Partial<Record<'action' | 'businessItemCostPrice', unknown>>,
): boolean => row.action === 'update' && cellText(row.businessItemCostPrice) === '';

const pricesOf = (row: ItemImportRow) => [row.businessItemSellingPrice, row.businessItemCostPrice];

/**
 * "1.575" may come of a calculation, but not in a file that has a "1.500" as well: no number ends in such a 0, so
 * there the point separates thousands.
 */
export function withCalculatedPrices(rows: readonly ItemImportRow[]): readonly ItemImportRow[] {
  const hasThousands = rows
    .flatMap(pricesOf)
    .some((price) => price.endsWith('0') && pricePointProblem(price));
  return hasThousands ? rows : rows.map((row) => ({ ...row, untypedPrices: pricesOf(row) }));
}

/**
 * An import sets the cost price of every item, where all other blank cells keep what it has. So the one that is
 * stored stands in a cell that the file leaves blank, and whoever wants it gone clears it there.
 */
export const withStoredCosts = (rows: readonly ItemImportRow[], items: ItemsById) =>
  rows.map((row) => {
    const item = row.action === 'update' ? items.get(Number(row.businessItemId)) : undefined;
    if (!item) return row;
    const cost = cellText(item.businessItemCostPrice);
    return {
      ...row,
      untypedPrices: [...row.untypedPrices, cellText(item.businessItemSellingPrice), cost],
      ...(leavesCostOut(row) && { businessItemCostPrice: cost }),
    };
  });

const withoutKey = (messages: Messages, key: string): Messages => {
  const { [key]: _mended, ...others } = messages;
  return others;
};

/** Changing a field mends what the service found wrong with it; the app's own rules judge it from now on. */
export const editImportRow = (
  row: ItemImportRow,
  field: ItemImportField,
  value: string,
): ItemImportRow => ({
  ...row,
  [field]: value,
  serverErrors: withoutKey(row.serverErrors, field),
});

/** When that leaves a single row with the removed one's Item Code, the code is no longer a repeat. */
export function removeImportRow(rows: readonly ItemImportRow[], rowId: string): ItemImportRow[] {
  const removed = rows.find((row) => row.rowId === rowId);
  const left = rows.filter((row) => row !== removed);
  const code = removed?.businessItemId.trim();
  const namesakes = code ? left.filter((row) => row.businessItemId.trim() === code) : [];
  const [namesake] = namesakes;
  if (namesakes.length !== 1 || !namesake?.serverErrors.businessItemId) return left;
  const mended = {
    ...namesake,
    serverErrors: withoutKey(namesake.serverErrors, 'businessItemId'),
  };
  return left.map((row) => (row === namesake ? mended : row));
}

export function changeImportRows(
  rows: ItemImportRow[],
  change: RowChange<ItemImportField>,
): ItemImportRow[] {
  if (change.field === undefined) return removeImportRow(rows, change.rowId);
  const { rowId, field, text } = change;
  return rows.map((row) =>
    rowId === undefined || row.rowId === rowId ? editImportRow(row, field, text) : row,
  );
}

const ALWAYS_SENT = [
  'businessItemName',
  'businessItemSellingPrice',
  'businessItemMeasurementUnit',
  'businessItemApplicableTax',
] as const;

const SENT_WHEN_FILLED = CELL_FIELDS.filter(
  (field) => field !== 'businessItemCostPrice' && !ALWAYS_SENT.some((always) => always === field),
);

/** The item as it is imported. A blank cell is left out, which keeps what an existing item has. */
export function toImportPayload(row: ItemImportRow, maySendCost = true): object {
  const code = row.businessItemId.trim();
  const filled = SENT_WHEN_FILLED.map((field) => [field, row[field].trim()]);
  return {
    ...(row.action === 'update' && code !== '' && { businessItemId: code }),
    ...Object.fromEntries(ALWAYS_SENT.map((field) => [field, row[field].trim()])),
    businessItemCostPrice: (maySendCost && row.businessItemCostPrice.trim()) || null,
    ...Object.fromEntries(filled.filter(([, text]) => text !== '')),
  };
}
