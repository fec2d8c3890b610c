import { offlineRef } from '../../offline/offlineSales';
import type { RecordId } from '../../state/ids';
import type { Purchase, PurchasesReturn, Sale, SalesReturn } from '../../state/records';
import { paddedId } from '../text/amounts';
import { returnReasonLabel } from '../text/returnReasons';
import { saleCustomerName, salePaymentLabel } from '../text/saleTexts';
import { nameSearch, searchText } from './nameSearch';

export const SEARCH_DELAY_MS = 300;

type MaybeId = RecordId | null | undefined;
export type IdOf<T> = (record: T) => MaybeId;
export type Matcher<T> = (record: T, term: string) => boolean;

/** What the typed text looks for: trimmed, single-spaced, in lower case. */
export const searchTerm = (text: string | null | undefined): string =>
  (text ?? '').trim().replace(/\s+/g, ' ').toLowerCase();

const hasId = (id: MaybeId): id is RecordId => id !== null && id !== undefined && id !== '';

/**
 * Looks for a term in the texts of a record, by the rule of every search. They are gathered once for each
 * record, so that a key typed over thousands of them costs one look into each.
 */
export const textMatcher = <T extends object>(
  textsOf: (record: T) => readonly (string | null | undefined)[],
): Matcher<T> => {
  const gathered = new WeakMap<T, string>();
  let latest = { term: '', finds: nameSearch('') };
  return (record, term) => {
    if (latest.term !== term) latest = { term, finds: nameSearch(term) };
    let texts = gathered.get(record);
    if (texts === undefined) {
      texts = searchText(textsOf(record).join('\n'));
      gathered.set(record, texts);
    }
    return latest.finds(texts);
  };
};

/** All forms of a number on one line: "sale sid 42 SID00042 000042". */
const numbered = (words: string, id: MaybeId, prefix = ''): string =>
  hasId(id) ? `${words} ${id} ${prefix}${paddedId(id)} ${String(id).padStart(6, '0')}` : '';

/** Matches by a number that the record is shown with, or by any of its texts. */
const recordMatcher = <T extends object>(
  numbersOf: (record: T) => string[],
  textsOf: (record: T) => (string | null | undefined)[],
): Matcher<T> => {
  const numberMatches = textMatcher(numbersOf);
  const textMatches = textMatcher(textsOf);
  return (record, term) =>
    term !== '' &&
    ((/\d/.test(term) && numberMatches(record, term.replace(/[#•]/g, ' '))) ||
      textMatches(record, term));
};

type Lines = readonly { businessItemName?: string }[] | null | undefined;

const productNames = (lines: Lines) =>
  Array.isArray(lines) ? lines.map((line) => line.businessItemName) : [];

/** Reasons are shown as "Wrong Item", and stored as "wrongProduct". */
const reasonForms = (reason: string | undefined) => [
  returnReasonLabel(reason),
  reason?.replace(/([a-z])([A-Z])/g, '$1 $2'),
];

export const saleIdOf: IdOf<Sale> = (sale) => sale.saleId;
export const salesReturnIdOf: IdOf<SalesReturn> = (salesReturn) => salesReturn.salesReturnId;
export const purchaseIdOf: IdOf<Purchase> = (purchase) => purchase.purchaseId;
export const purchasesReturnIdOf: IdOf<PurchasesReturn> = (purchasesReturn) =>
  purchasesReturn.purchasesReturnId;

const saleRecordMatches = recordMatcher(
  ({ saleId }) => [numbered('sale sid', saleId, 'SID')],
  (sale: Sale) => [
    sale.saleMadeByPerson,
    saleCustomerName(sale),
    salePaymentLabel(sale),
    ...productNames(sale.saleItems),
  ],
);

/** What a receipt names the sale by that was printed before the service's answer came. */
const referenceMatches = textMatcher(({ saleClientId }: Sale) =>
  saleClientId ? [offlineRef(saleClientId)] : [],
);
/** Fewer would find references by chance. */
const SIGNS_OF_A_REFERENCE = 5;

export const saleMatches: Matcher<Sale> = (sale, term) =>
  saleRecordMatches(sale, term) ||
  (term.length >= SIGNS_OF_A_REFERENCE && referenceMatches(sale, term));

export const salesReturnMatches = recordMatcher(
  ({ salesReturnId }) => [numbered('sales return', salesReturnId)],
  (salesReturn: SalesReturn) => [
    ...reasonForms(salesReturn.returnReason),
    salesReturn.returnMadeByPerson,
    ...productNames(salesReturn.salesReturnItems),
  ],
);

export const purchaseMatches = recordMatcher(
  ({ purchaseId }) => [numbered('purchase', purchaseId)],
  (purchase: Purchase) => [
    purchase.supplierName,
    purchase.purchaseMadeByPerson,
    ...productNames(purchase.purchaseItems),
  ],
);

export const purchasesReturnMatches = recordMatcher(
  ({ purchasesReturnId, purchaseId }) => [
    numbered('purchases return', purchasesReturnId),
    numbered('purchase', purchaseId),
  ],
  (purchasesReturn: PurchasesReturn) => [
    purchasesReturn.supplierName,
    ...reasonForms(purchasesReturn.returnReason),
    purchasesReturn.returnMadeByPerson,
    ...productNames(purchasesReturn.purchasesReturnItems),
  ],
);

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

/** What surely is in a name that the whole text finds, for a service that looks for plain parts of names. */
export const longestWord = (text: string): string =>
  text
    .split(/\s+/)
    .map((word) => word.replace(/[.,]+$/, ''))
    .reduce((longest, word) => (word.length > longest.length ? word : longest), '');

const NUMBER_FORMS = /^(?:sid|sales?|purchases?|returns?|[#• ])*0*(\d+)$/;

/** What the service is asked for a term: it may not know the forms in which the app writes numbers, either. */
export const serviceTerm = (term: string): string =>
  NUMBER_FORMS.exec(term)?.[1] ?? longestWord(term);

/** A service that can't search ignores the question and sends every record; only one that can repeats the term. */
export const serverSearchUsable = (data: unknown): boolean =>
  typeof data === 'object' && data !== null && 'search' in data && typeof data.search === 'string';

export const searchNote = (term: string, searching: boolean, offline: boolean): string | null => {
  if (term === '') return null;
  if (offline) return 'Offline: searching only what is on this phone.';
  return searching ? 'Searching products…' : null;
};
