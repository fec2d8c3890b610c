import { type RecordId, sameAsNumbers } from '../state/ids';
import type { SaleQueueRow, Store } from '../state/records';
import { takesStock } from './waitingStock';

export * from './cancelledSales/rules';
export * from './offlineChip';
export * from './saleTimes';
export * from './waitingStock';

/** The store menu's routes that work without the service. */
const OFFLINE_SCREENS = ['sales', 'businessItems'];

export function isOfflineScreen(route: string): boolean {
  return OFFLINE_SCREENS.includes(route);
}

/** The number an unsent sale is shown with: OFF-3F2A9C1E. */
export function offlineRef(clientSaleId: string): string {
  return `OFF-${clientSaleId.replaceAll('-', '').slice(0, 8).toUpperCase()}`;
}

/** Such a store reports every sale to the tax authority at once, so its sales are never queued. */
export function isZraStore(store: Pick<Store, 'storeZraStatus'> | null | undefined): boolean {
  return store?.storeZraStatus === 'approved';
}

/** Whether the row counts as an unsent sale. */
export function isOfflineSale(row: SaleQueueRow): boolean {
  return row.zra !== true && takesStock(row.status);
}

export const unsentSalesOf = (
  rows: readonly SaleQueueRow[],
  storeId: RecordId | undefined,
): SaleQueueRow[] =>
  rows.filter((row) => sameAsNumbers(row.storeId, storeId) && isOfflineSale(row));

/** Hands a row to the background sender, as a sale made offline at the time it was sold. */
export const queuedForLater = ({ body, soldAt }: SaleQueueRow) =>
  ({
    status: 'waiting',
    madeOffline: true,
    body: { ...body, madeOffline: true, soldAt },
  }) satisfies Partial<SaleQueueRow>;

/** What becomes of a row that the last run of the app left behind. */
export function recoveryAction(row: SaleQueueRow): 'cancel' | 'offline' | 'keep' {
  if (row.status === 'held') return 'cancel';
  if (row.status !== 'sending') return 'keep';
  return row.zra ? 'cancel' : 'offline';
}
