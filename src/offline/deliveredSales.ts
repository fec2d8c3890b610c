import { asRecord } from '../server/envelope';
import type { Sale } from '../state/records';
import { readSavedStockLevels } from '../state/rules';
import type { DeliveredSale } from './database/deliveredTable';
import { type SoldLines, stockAfterSales, stockBeforeSales } from './waitingStock';

type BringUpToDate = (saved: unknown, delivered: DeliveredSale[]) => unknown;

const listed =
  <T>(change: (records: T[], delivered: DeliveredSale[]) => T[]): BringUpToDate =>
  (saved, delivered) =>
    Array.isArray(saved) ? change(saved, delivered) : saved;

/** The copies of a store that a sale changes, and how. */
const CHANGED_COPIES = new Map<string, BringUpToDate>([
  ['sales', listed(withSales)],
  ['businessItems', listed(stockAfterSales)],
  [
    'inventory',
    (saved, delivered) => {
      const { productsInventory, stockTotals } = readSavedStockLevels(saved);
      return { productsInventory: stockAfterSales(productsInventory, delivered), stockTotals };
    },
  ],
]);

const STORE_COPY = /^store:(\d+):(\w+)$/;

export const copiesChangedBySales = (storeId: number): string[] =>
  [...CHANGED_COPIES.keys()].map((list) => `store:${storeId}:${list}`);

/** The store whose sales change the copy of this name, or null. */
export function storeWhoseSalesChange(copyName: string): number | null {
  const [, storeId, list = ''] = STORE_COPY.exec(copyName) ?? [];
  return CHANGED_COPIES.has(list) ? Number(storeId) : null;
}

/** The copy with the sales that were delivered since; the very same value when there are none. */
export function withDelivered(
  copyName: string,
  { value, savedAt }: { value: unknown; savedAt: string },
  delivered: DeliveredSale[],
): unknown {
  const since = delivered.filter(({ deliveredAt }) => deliveredAt > savedAt);
  const [, , list = ''] = STORE_COPY.exec(copyName) ?? [];
  const bringUpToDate = CHANGED_COPIES.get(list);
  return bringUpToDate && since.length > 0 ? bringUpToDate(value, since) : value;
}

/** An answer with its stock as it was before the sales that were on their way with it; `known` holds those delivered. */
export function beforeSales(
  answer: unknown,
  known: unknown,
  delivered: SoldLines[],
  unsettled: SoldLines[],
): unknown {
  const rows = readSavedStockLevels(answer).productsInventory;
  const left = readSavedStockLevels(known).productsInventory;
  const productsInventory = stockBeforeSales(rows, left, delivered, unsettled);
  return Array.isArray(answer) ? productsInventory : { ...asRecord(answer), productsInventory };
}

/** The list comes newest first. It may hold a sale already whose answer was late. */
function withSales(sales: Sale[], delivered: DeliveredSale[]): Sale[] {
  const known = new Set(sales.flatMap(marksOf));
  const missing = delivered
    .map(({ sale }) => sale)
    .filter((sale) => !marksOf(sale).some((mark) => known.has(mark)));
  return missing.length > 0 ? [...missing, ...sales] : sales;
}

const marksOf = ({ saleId, saleClientId }: Sale): string[] =>
  saleClientId ? [`${saleId}`, saleClientId.toLowerCase()] : [`${saleId}`];
