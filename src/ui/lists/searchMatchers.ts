import type { RecordId } from '../../state/ids';
import type { Purchase, PurchasesReturn, Sale, SalesReturn } from '../../state/records';
import { saleCustomerName, salePaymentLabel } from '../text/saleTexts';

export const SEARCH_DELAY_MS = 300;

type MaybeId = RecordId | null | undefined;
export type IdOf<T> = (record: T) => MaybeId;
export type Matcher<T> = (record: T, term: string) => boolean;

/** What the typed text looks for: trimmed, single-spaced, in lower case. */
export const searchTerm = (text: string | null | undefined): string =>
  (text ?? '').trim().replace(/\s+/g, ' ').toLowerCase();

const textHas = (value: unknown, term: string): boolean =>
  term !== '' &&
  value !== null &&
  value !== undefined &&
  String(value).toLowerCase().includes(term);

const hasId = (id: MaybeId): id is RecordId => id !== null && id !== undefined && id !== '';

/** "#12" and "12" find 12 and 312; "007" finds 7, which lists show as 00007. */
const numberMatches = (id: MaybeId, term: string): boolean => {
  const digits = term.replace(/^#/, '');
  if (!/^\d+$/.test(digits) || !hasId(id)) return false;
  return String(id).padStart(6, '0').includes(digits);
};

type Lines = readonly { businessItemName?: string }[] | null | undefined;

const productNames = (lines: Lines) =>
  Array.isArray(lines) ? lines.map((line) => line.businessItemName) : [];

/** Reasons are stored as "wrongProduct" and typed as "wrong product". */
const reasonForms = (reason: string | undefined) => [
  reason,
  reason?.replace(/([a-z])([A-Z])/g, '$1 $2'),
];

/**
 * Matches by number, or by any of the record's texts. The texts are gathered once for each record, so that
 * a key typed over thousands of records costs one look into each. No term holds a line break: none can
 * match across two texts.
 */
const recordMatcher = <T extends object>(
  idOf: IdOf<T>,
  textsOf: (record: T) => unknown[],
): Matcher<T> => {
  const gathered = new WeakMap<T, string>();
  return (record, term) => {
    if (numberMatches(idOf(record), term)) return true;
    let texts = gathered.get(record);
    if (texts === undefined) {
      texts = textsOf(record).join('\n').toLowerCase();
      gathered.set(record, texts);
    }
    return textHas(texts, term);
  };
};

export const saleIdOf: IdOf<Sale> = (sale) => sale.saleId;
export const salesReturnIdOf: IdOf<SalesReturn> = (salesReturn) => salesReturn.salesReturnId;
export const purchaseIdOf: IdOf<Purchase> = (purchase) => purchase.purchaseId;
export const purchasesReturnIdOf: IdOf<PurchasesReturn> = (purchasesReturn) =>
  purchasesReturn.purchasesReturnId;

export const saleMatches = recordMatcher(saleIdOf, (sale) => [
  sale.saleMadeByPerson,
  saleCustomerName(sale),
  salePaymentLabel(sale),
  ...productNames(sale.saleItems),
]);

export const salesReturnMatches = recordMatcher(salesReturnIdOf, (salesReturn) => [
  ...reasonForms(salesReturn.returnReason),
  salesReturn.returnMadeByPerson,
  ...productNames(salesReturn.salesReturnItems),
]);

export const purchaseMatches = recordMatcher(purchaseIdOf, (purchase) => [
  purchase.supplierName,
  purchase.purchaseMadeByPerson,
  ...productNames(purchase.purchaseItems),
]);

export const purchasesReturnMatches = recordMatcher(purchasesReturnIdOf, (purchasesReturn) => [
  purchasesReturn.supplierName,
  ...reasonForms(purchasesReturn.returnReason),
  purchasesReturn.returnMadeByPerson,
  ...productNames(purchasesReturn.purchasesReturnItems),
]);

interface ServerMatches<T> {
  rows: T[];
  /** Every id the service returned, also of records that the phone has. */
  serverIds: ReadonlySet<string>;
}

/** Adds the service's records that the phone lacks behind the phone's own; the phone's copy wins. */
export const withServerMatches = <T>(
  phoneRows: readonly T[],
  serverRecords: readonly T[] | null | undefined,
  idOf: IdOf<T>,
): ServerMatches<T> => {
  const rows = [...phoneRows];
  const serverIds = new Set<string>();
  if (!serverRecords?.length) return { rows, serverIds };
  const known = new Set(phoneRows.map(idOf).filter(hasId).map(String));
  for (const record of serverRecords) {
    const id = idOf(record);
    if (!hasId(id)) continue;
    serverIds.add(String(id));
    if (known.has(String(id))) continue;
    known.add(String(id));
    rows.push(record);
  }
  return { rows, serverIds };
};

export const isSearchMatch = <T>(
  row: T,
  term: string,
  matches: Matcher<T>,
  serverIds: ReadonlySet<string>,
  idOf: IdOf<T>,
): boolean => term === '' || matches(row, term) || serverIds.has(String(idOf(row) ?? ''));

/** A service that can't search ignores the question and sends every record; only one that can repeats the term. */
export const serverSearchUsable = (data: unknown): boolean =>
  typeof data === 'object' && data !== null && 'search' in data && typeof data.search === 'string';

export const searchNote = (term: string, searching: boolean, offline: boolean): string | null => {
  if (term === '') return null;
  if (offline) return 'Offline: searching only what is on this phone.';
  return searching ? 'Searching products…' : null;
};
