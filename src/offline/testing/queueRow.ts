import type { SaleQueueRow } from '../../state/records';

/** An outbox row of one line; what a test doesn't name is a plausible ordinary sale. */
export function queueRow(clientSaleId: string, changes: Partial<SaleQueueRow> = {}): SaleQueueRow {
  const line = { businessItemId: 1, itemQuantity: 2, itemTotal: 20 };
  return {
    clientSaleId,
    userId: 5,
    storeId: 3,
    zra: false,
    body: { clientSaleId, saleItems: [line] } as unknown as SaleQueueRow['body'],
    soldAt: '2026-03-05T16:07:09+02:00',
    madeOffline: false,
    status: 'waiting',
    lastError: null,
    attempts: 0,
    createdAt: '2026-03-05T14:07:09.123Z',
    localSale: { saleId: `OFF-${clientSaleId}` } as SaleQueueRow['localSale'],
    ...changes,
  };
}
