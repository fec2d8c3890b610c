import type { SqlConnection } from '../../platform/sqlite';
import type { Sale, SaleQueueRow } from '../../state/records';

/** A sale that the service has taken in, and that the store's saved copies may still lack. */
export interface DeliveredSale
  extends Pick<SaleQueueRow, 'clientSaleId' | 'userId' | 'storeId' | 'body'> {
  sale: Sale;
  /** When it was sold; sales noted by an older version lack it. */
  createdAt?: string;
  /** ISO 8601 in UTC. */
  deliveredAt: string;
}

/** In a store whose copies no reload renews, they would grow for ever. */
const MOST_IN_A_STORE = 500;

const OF_STORE = "user_id = ? AND status = 'sent' AND json_extract(row, '$.storeId') = ?";

/**
 * Delivered sales stay where they waited, under a status of their own: one statement takes a sale out of
 * the outbox and notes it, so that an app that ends at any moment finds it either here or there.
 */
export const deliveredTable = (db: SqlConnection) => ({
  deliveredPut: (sale: DeliveredSale): Promise<void> =>
    db.run(
      "UPDATE sale_queue SET status = 'sent', created_at = ?, row = ? WHERE client_sale_id = ?",
      [sale.deliveredAt, JSON.stringify(sale), sale.clientSaleId],
    ),

  /** Newest first. A sale of later than `now` is from before the phone's clock was set back. */
  async deliveredIn(userId: number, storeId: number, now: string): Promise<DeliveredSale[]> {
    const found = await db.all<{ row: string }>(
      `SELECT row FROM sale_queue WHERE ${OF_STORE} AND created_at <= ? ORDER BY created_at DESC`,
      [userId, storeId, now],
    );
    return found.map(({ row }) => JSON.parse(row));
  },

  /** Forgets what each of these copies has been renewed after. Only what is on the disk counts. */
  deliveredForget: (userId: number, storeId: number, copyKeys: string[]): Promise<void> =>
    db.run(
      `DELETE FROM sale_queue WHERE ${OF_STORE} AND (
        created_at <= (SELECT min(saved_at) FROM offline_cache WHERE key IN (${copyKeys.map(() => '?')}))
        OR created_at <= (SELECT created_at FROM sale_queue WHERE ${OF_STORE}
          ORDER BY created_at DESC LIMIT 1 OFFSET ${MOST_IN_A_STORE}))`,
      [userId, storeId, ...copyKeys, userId, storeId],
    ),

  deliveredClear: (userId: number): Promise<void> =>
    db.run("DELETE FROM sale_queue WHERE user_id = ? AND status = 'sent'", [userId]),
});
