/*
 * Judges one row of an item import field by field and words what is wrong with it.
 * validateImportRow runs small checks that return a message or undefined, leaves out the fields
 * without one and lays the service's own errors for the row on top. Cells arrive as text, so the
 * number checks read them through readTyped before comparing. stockChangeText stands apart from
 * the checks and describes the step from the current stock to a counted one.
 */
import { roundToHundredths, toHundredths } from '../../state/money';
import { isCutShort, type Messages } from '../../ui/sheetImport';
import { LARGEST_AMOUNT, pricePointProblem, readTyped } from '../../ui/text/typedNumbers';
import { BUSINESS_ITEM_TYPES } from '../businessItem';
import { getTaxLabel } from '../taxTypes';
import type { ItemImportRow } from './itemImportRow';

export const STOCK_COUNT_NOTE =
  "Stock counts set each item's stock to the number you counted. Sales made after the count and before you import are not taken off.";

const MAX_NAME = 100;
const MAX_BARCODE = 50;

/** What a row is checked against: what the store can use, and who is asking. */
export interface ImportLimits {
  /** Codes of the store's measurement units; while there are none, any unit passes. */
  units: ReadonlySet<string>;
  /** Tax codes that the store may use; while there are none, any known one passes. */
  taxCodes: ReadonlySet<string>;
  isOwner: boolean;
}

/** A blank cell passes, unless `missing` says what is wrong with it. */
function amountProblem(text: string, name: string, missing?: string): string | undefined {
  if (text.trim() === '') return missing;
  const value = readTyped.withExponent(text);
  if (value === null) return `${name} must be a number.`;
  return value < 0 ? `${name} can't be below 0.` : undefined;
}

/**
 * A price whose exact text is in the row's untypedPrices skips the price point check but must
 * still be a number of at least 0. The null it yields falls through ?? to amountProblem. For other
 * prices, a message from pricePointProblem comes first and ends the check.
 */
const priceProblem = (
  text: string,
  { untypedPrices }: ItemImportRow,
  name: string,
  missing?: string,
): string | undefined =>
  (untypedPrices.includes(text) ? null : pricePointProblem(text)) ??
  amountProblem(text, name, missing);

const longerThan = (text: string, most: number, name: string): string | undefined =>
  text.trim().length > most ? `${name} can be at most ${most} characters.` : undefined;

/**
 * A barcode that was cut short can be well under 50 characters, so the length check alone would
 * let it pass.
 */
const barcodeProblem = (text: string): string | undefined =>
  isCutShort(text)
    ? 'The spreadsheet cut this barcode short. Type it in full, or clear it.'
    : longerThan(text, MAX_BARCODE, 'Barcode');

/**
 * The caller works out isKnown even for a blank code, but blank is decided first. A blank optional
 * choice, with missing undefined, therefore passes although no list contains it.
 */
function choiceProblem(
  code: string,
  isKnown: boolean,
  missing: string | undefined,
  unknown: string,
): string | undefined {
  if (code.trim() === '') return missing;
  return isKnown ? undefined : unknown;
}

const isItemType = (code: string) => BUSINESS_ITEM_TYPES.some((type) => String(type.code) === code);
const isYesOrNo = (text: string) => text === '0' || text === '1';

/**
 * A blank count ends the check first, so someone who isn't the owner can still update an item's
 * other fields. The owner and tracking rules hold for updates only; rows with another action go
 * straight to the number checks.
 */
export function stockCountProblem(row: ItemImportRow, isOwner: boolean): string | undefined {
  const text = row.stockLevel.trim();
  if (text === '') return undefined;
  if (row.action === 'update') {
    if (!isOwner)
      return 'Only the store owner can change stock with a count. Leave Stock Count blank.';
    if (row.businessItemStockTrackingEnabled.trim() === '0') {
      return `Item ${row.businessItemId.trim()} doesn't track stock. Leave Stock Count blank.`;
    }
  }
  const count = readTyped.withExponent(text);
  if (count === null) return 'Stock Count must be a number.';
  if (count < 0) return "Stock Count can't be less than 0.";
  // A count that rounding would alter has too many decimals: 1.234 becomes 1.23 and is refused,
  // while 1.5 stays 1.5 and passes.
  if (count !== roundToHundredths(count)) return 'Stock Count can have at most 2 decimal places.';
  // The limit is written out in the message, so the text has to change together with
  // LARGEST_AMOUNT.
  return count > LARGEST_AMOUNT ? "Stock Count can't be more than 99,999,999.99." : undefined;
}

/** What keeps a row from being imported, by field. What the service found counts over the app's own rules. */
export function validateImportRow(row: ItemImportRow, limits: ImportLimits): Messages {
  const { units, taxCodes, isOwner } = limits;
  // Trimmed here because the set lookups and the Yes/No test compare exact text: " 1 " would
  // otherwise count as neither Yes nor No.
  const unit = row.businessItemMeasurementUnit.trim();
  const tax = row.businessItemApplicableTax.trim();
  const type = row.businessItemType.trim();
  const tracking = row.businessItemStockTrackingEnabled.trim();
  const sync = row.businessItemAccountingSyncEnabled.trim();
  const found: Record<string, string | undefined> = {
    businessItemName:
      row.businessItemName.trim() === ''
        ? 'Name is required.'
        : longerThan(row.businessItemName, MAX_NAME, 'Name'),
    businessItemSellingPrice: priceProblem(
      row.businessItemSellingPrice,
      row,
      'Selling price',
      'Selling price is required.',
    ),
    businessItemCostPrice: isOwner
      ? priceProblem(row.businessItemCostPrice, row, 'Cost price')
      : undefined,
    businessItemMeasurementUnit: choiceProblem(
      unit,
      units.size === 0 || units.has(unit),
      'Measurement unit is required.',
      'Use a valid ZRA measurement unit.',
    ),
    businessItemApplicableTax: choiceProblem(
      tax,
      taxCodes.size > 0 ? taxCodes.has(tax) : getTaxLabel(tax) !== '',
      'Tax type is required.',
      'Pick a tax type from the list.',
    ),
    businessItemType: choiceProblem(
      type,
      isItemType(type),
      undefined,
      'Pick an item type from the list.',
    ),
    businessItemBarcode: barcodeProblem(row.businessItemBarcode),
    businessItemStockTrackingEnabled: choiceProblem(
      tracking,
      isYesOrNo(tracking),
      undefined,
      'Track stock must be Yes or No.',
    ),
    businessItemAccountingSyncEnabled: choiceProblem(
      sync,
      isYesOrNo(sync),
      undefined,
      'Sync to accounting must be Yes or No.',
    ),
    stockLevel: stockCountProblem(row, isOwner),
    businessItemStockLevelWarningQty: amountProblem(
      row.businessItemStockLevelWarningQty,
      'Low stock warning',
    ),
  };
  const messages: Messages = {};
  // Only fields with a message become keys, so a row without problems or service errors gives an
  // empty object.
  for (const [field, text] of Object.entries(found)) if (text) messages[field] = text;
  // A service error stays for as long as the row carries it, even after the field's new text
  // passes the checks above.
  return { ...messages, ...row.serverErrors };
}

/** "12 → 10 (−2)": what a count does to an existing item's stock. */
export function stockChangeText(current: string | null, counted: string): string | null {
  const before = readTyped.withExponent(current);
  const after = readTyped.withExponent(counted);
  if (before === null || after === null) return null;
  // Subtracting hundredths keeps binary fractions out of the text: from 0.1 to 0.3 is 30 − 10 =
  // 20, shown as +0.2, where 0.3 − 0.1 would give 0.19999999999999998.
  const hundredths = toHundredths(after) - toHundredths(before);
  const size = Math.abs(hundredths) / 100;
  const change = hundredths === 0 ? 'no change' : `${hundredths > 0 ? '+' : '−'}${size}`;
  return `${before} → ${after} (${change})`;
}
