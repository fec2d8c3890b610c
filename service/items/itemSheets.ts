/*
 * Moves items between the store and spreadsheets: an empty template, an export, and an import in
 * two steps. The check reads the picked file, turns words into codes and returns the rows with
 * their errors, without saving anything. The import then takes rows as JSON, tests them all again,
 * since items may have changed in between, and saves through createItem and updateItem. Counted
 * stock is set separately, on the chosen storage center.
 */
import { type Context, Hono } from 'hono';
import { needs, ownerOnly } from '../access';
import { done, type Env, Refusal } from '../answers';
import { centerFrom, stockIn } from '../centers/centerStock';
import { type Body, idOf, numberOf, readBody, textOf } from '../input';
import { quantityText } from '../money';
import type { Item, StorageCenter } from '../records';
import { readPickedSheet, type SheetColumns, type SheetRow, sendSheet } from '../spreadsheets';
import { MEASUREMENT_UNITS } from '../tax/taxReference';
import { createItem, itemProblems, itemsOf, updateItem } from './items';
import { countsStock, setCountedStock } from './stock';

/**
 * Pairs of heading and field, shared by template, export and check, so that an exported file can
 * be read back in.
 */
const COLUMNS: SheetColumns = [
  ['Item Code', 'businessItemId'],
  ['Name', 'businessItemName'],
  ['Selling Price', 'businessItemSellingPrice'],
  ['Cost Price', 'businessItemCostPrice'],
  ['Measurement Unit', 'businessItemMeasurementUnit'],
  ['Tax Type', 'businessItemApplicableTax'],
  ['Item Type', 'businessItemType'],
  ['Class Code', 'businessItemClassCode'],
  ['Barcode', 'businessItemBarcode'],
  ['Track Stock', 'businessItemStockTrackingEnabled'],
  ['Sync to Accounting', 'businessItemAccountingSyncEnabled'],
  ['Stock Count', 'stockLevel'],
  ['Low Stock Warning', 'businessItemStockLevelWarningQty'],
];

/**
 * The order matters: the code of a type is its place counted from 1, and the export looks the
 * label up by code - 1.
 */
const ITEM_TYPES = ['Raw Material', 'Finished Good', 'Service'];

/** People write words where the records hold codes; what is no such word stays as written. */
const codeFor = (words: Record<string, string>) => (text: string | null | undefined) =>
  (text && words[text.toLowerCase()]) ?? text ?? '';

const toFlag = codeFor({ yes: '1', no: '0' });
/**
 * "Finished Good" becomes "2" in any mix of cases, while a cell that already says "2" stays as it
 * is.
 */
const toType = codeFor(
  Object.fromEntries(ITEM_TYPES.map((label, at) => [label.toLowerCase(), String(at + 1)])),
);
const toUnit = codeFor(
  Object.fromEntries(MEASUREMENT_UNITS.map(({ code, codeName }) => [codeName.toLowerCase(), code])),
);

/**
 * Finds items of this store that aren't deleted. idOf turns the text of a cell into a number and
 * makes anything but a positive whole number 0.
 */
const itemNamedBy = (c: Context<Env>, code: unknown): Item | undefined =>
  itemsOf(c.get('world'), c.get('store')).find((item) => item.businessItemId === idOf(code));

function checkRow(
  c: Context<Env>,
  { row, cells }: SheetRow,
  codes: readonly unknown[],
  center: StorageCenter,
) {
  const { businessItemId: code, businessItemStockTrackingEnabled: tracking } = cells;
  // A row without a code is a new item; a code that leads nowhere is an error, not a new item.
  const item = code ? itemNamedBy(c, code) : undefined;
  const errors: Record<string, string[]> = {};
  if (code && !item) errors.businessItemId = [`No item has the code ${code}.`];
  // Every row that shares the code gets the error, as none can be told to be the right one. It
  // replaces the message about an unknown code.
  if (code && codes.filter((other) => other === code).length > 1) {
    errors.businessItemId = [`The code ${code} is in the file more than once.`];
  }
  // The cells are spread first so that the translated values below replace them. For an existing
  // item, a filled tracking cell shows the item's own setting, because an import can't change
  // that.
  return {
    row,
    action: code ? 'update' : 'create',
    ...cells,
    businessItemMeasurementUnit: toUnit(cells.businessItemMeasurementUnit),
    businessItemType: toType(cells.businessItemType),
    businessItemStockTrackingEnabled:
      item && tracking ? String(item.businessItemStockTrackingEnabled) : toFlag(tracking),
    businessItemAccountingSyncEnabled: toFlag(cells.businessItemAccountingSyncEnabled),
    currentStock: item && countsStock(item) ? quantityText(stockIn(center, item)) : null,
    errors,
  };
}

/**
 * A row leaves out what the file didn't hold; an existing item keeps that. Whether its stock is tracked can't be
 * changed by an import, whatever the file says.
 */
const bodyOf = (row: Body, item: Item | undefined): Body => ({
  businessItemStockTrackingEnabled: '1',
  ...item,
  ...row,
  ...(item && { businessItemStockTrackingEnabled: item.businessItemStockTrackingEnabled }),
});

function rowProblems(c: Context<Env>, rows: readonly Body[]) {
  // Here `index` is the place in the list that was sent, not the row number in the spreadsheet.
  return rows.flatMap((row, index) => {
    const item = itemNamedBy(c, row.businessItemId);
    // Tests the same merged body that the import saves, so a field missing from the row is judged
    // by the item's present value.
    const problems = Object.entries(itemProblems(c, bodyOf(row, item), item));
    const barcode = textOf(row.businessItemBarcode);
    // itemProblems compares with saved items only, so rows are compared with each other here. The
    // first with a barcode passes: if rows 0 and 3 share one, row 3 gets the error. Blank barcodes
    // don't count.
    if (barcode && rows.findIndex((other) => textOf(other.businessItemBarcode) === barcode) < index)
      problems.push(['businessItemBarcode', 'Another row has this barcode.']);
    // Happens, for example, when the item is deleted between check and import.
    if (row.businessItemId && !item) problems.push(['businessItemId', 'This item is gone.']);
    return problems.map(([field, message]) => ({ index, field, message }));
  });
}

export const itemSheetRoutes = new Hono<Env>()
  .get('/store/:storeId/business-items/import-template', needs('businessItem.create'), (c) =>
    sendSheet(c, 'items-template', COLUMNS),
  )
  .get('/store/:storeId/business-items/export', ownerOnly, (c) => {
    const center = centerFrom(c, c.req.query('storageCenterId'));
    const yesNo = (flag: number) => (flag ? 'Yes' : 'No');
    const items = itemsOf(c.get('world'), c.get('store')).map((item) => ({
      ...item,
      businessItemType: ITEM_TYPES[item.businessItemType - 1],
      businessItemStockTrackingEnabled: yesNo(item.businessItemStockTrackingEnabled),
      businessItemAccountingSyncEnabled: yesNo(item.businessItemAccountingSyncEnabled),
      currentStock: quantityText(stockIn(center, item)),
      // To be filled in by whoever counts; the file would otherwise undo the sales made since.
      stockLevel: '',
    }));
    // Current Stock is for information: it isn't in COLUMNS, which the check reads by.
    return sendSheet(c, 'items', [...COLUMNS, ['Current Stock', 'currentStock']], items);
  })
  .post('/store/:storeId/business-items/import/check', needs('businessItem.create'), async (c) => {
    const rows = await readPickedSheet(c, COLUMNS);
    // Collected from all rows beforehand, so that checkRow can spot a code used twice.
    const codes = rows.map(({ cells }) => cells.businessItemId);
    const { storageCenterId } = await c.req.parseBody();
    const center = centerFrom(c, storageCenterId);
    return done(c, { rows: rows.map((row) => checkRow(c, row, codes, center)) });
  })
  .post('/store/:storeId/business-items/import', needs('businessItem.create'), async (c) => {
    const { items, storageCenterId } = await readBody(c);
    const center = centerFrom(c, storageCenterId);
    const rows: Body[] = Array.isArray(items) ? items : [];
    const errors = rowProblems(c, rows);
    // All rows are tested before the first is saved. Items are changed in place, so stopping
    // halfway would leave part of the file imported.
    if (errors.length > 0) {
      throw new Refusal(422, 'Some rows were rejected. Nothing was imported.', { errors });
    }
    const isOwner = c.get('member').isOwner;
    let created = 0;
    let stockAdjusted = 0;
    for (const row of rows) {
      const known = itemNamedBy(c, row.businessItemId);
      const body = bodyOf(row, known);
      const counted = numberOf(row.stockLevel);
      // A new item starts at a stock of 0, as the blank level makes createItem do; its count is
      // set below, on the chosen center.
      const item = known ? updateItem(c, known, body) : createItem(c, { ...body, stockLevel: '' });
      if (!known) created += 1;
      // A blank count leaves the stock alone, while 0 is a real count. For existing items just the
      // owner's count is used, though the other fields are still saved.
      if (counted === null || (known && !isOwner)) continue;
      const changed = setCountedStock(c.get('world'), item, counted, center);
      // Counts existing items whose level really changed; the first stock of a new item isn't an
      // adjustment.
      if (known && changed) stockAdjusted += 1;
    }
    return done(c, { created, updated: rows.length - created, stockAdjusted }, 'Items imported');
  });
