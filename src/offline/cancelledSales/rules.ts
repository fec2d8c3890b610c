import type { Sale, SaleItem } from '../../state/records';
import { dayAndTime } from '../offlineChip';

/** A sale that was given up here while its request may have been on its way. */
export interface CancelledSale {
  clientSaleId: string;
  userId: number;
  storeId: number;
  itemNames: string[];
  cancelledMs: number;
  /** Nobody gave it up: the app ended before its answer had come. */
  leftBehind?: { soldAt: string; saleItems: SaleItem[] };
}

export type LeftBehindSale = CancelledSale & Required<Pick<CancelledSale, 'leftBehind'>>;

export const isLeftBehind = (sale: CancelledSale): sale is LeftBehindSale =>
  sale.leftBehind !== undefined;

const clientIdOf = (sale: Pick<Sale, 'saleClientId'>) =>
  String(sale.saleClientId ?? '').toLowerCase();

export const isSaleOf = (clientSaleId: string, sale: Sale): boolean =>
  clientSaleId.toLowerCase() === clientIdOf(sale);

/** Sales on the service that this phone had given up. */
export function cancelledThatWentThrough(sales: Sale[], cancelledIds: string[]): Sale[] {
  const cancelled = new Set(cancelledIds.map((id) => id.toLowerCase()));
  return sales.filter((sale) => clientIdOf(sale) !== '' && cancelled.has(clientIdOf(sale)));
}

export function withoutIdsOf(
  sales: Pick<Sale, 'saleClientId'>[],
  cancelledIds: string[],
): string[] {
  const found = new Set(sales.map(clientIdOf));
  return cancelledIds.filter((id) => !found.has(id.toLowerCase()));
}

function totalText(lines: SaleItem[] | undefined, currency: string): string {
  const total = (lines ?? []).reduce((sum, line) => sum + (Number(line.itemTotal) || 0), 0);
  return `${currency} ${total.toFixed(2)}`;
}

const recordedText = ({ saleItems, saleId }: Sale, currency: string): string =>
  `(${totalText(saleItems, currency)}, sale #${String(saleId).padStart(5, '0')})`;

export const cancelledNotice = (sale: Sale, currency: string): string =>
  `A sale you cancelled did go through ${recordedText(sale, currency)}. Please settle it with the customer.`;

const timeOf = ({ leftBehind }: LeftBehindSale): string => dayAndTime(leftBehind.soldAt);

/** "2 × Sugar, 1 × Bread". */
const itemsText = (lines: SaleItem[]): string =>
  lines.map((line) => `${Number(line.itemQuantity)} × ${line.businessItemName}`).join(', ');

const contentsOf = ({ leftBehind: { saleItems } }: LeftBehindSale, currency: string): string =>
  `${itemsText(saleItems)}, ${totalText(saleItems, currency)}`;

/** A sale that the service has or will get, though the app ended before anybody saw it say so. */
export interface SavedSale {
  clientSaleId: string;
  userId: number;
  soldAt: string;
  saleItems: SaleItem[];
}

export const savedNotice = ({ soldAt, saleItems }: SavedSale) => ({
  title: 'Your last sale is saved',
  text: `The sale of ${dayAndTime(soldAt)} is saved: ${itemsText(saleItems)}. Don't make it again.`,
});

/** What the cashier is told of a sale whose answer the app didn't live to see. */
export const leftBehindNotices = {
  recorded: (left: LeftBehindSale, sale: Sale, currency: string) => ({
    title: 'An earlier sale went through',
    text: `The sale of ${timeOf(left)} went through ${recordedText(sale, currency)}. Don't make it again. If you already have, please settle that with the customer.`,
  }),
  notRecorded: (left: LeftBehindSale, currency: string) => ({
    title: 'A sale was not recorded',
    text: `The sale of ${timeOf(left)} did not go through: ${contentsOf(left, currency)}. Please make it again, unless you already have.`,
  }),
  unknown: (left: LeftBehindSale, currency: string) => ({
    title: 'Was this sale recorded?',
    text: `The sale of ${timeOf(left)} got no answer: ${contentsOf(left, currency)}. Ask somebody who may see the sales before you make it again.`,
  }),
};
