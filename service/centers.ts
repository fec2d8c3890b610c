/*
 * Answers with one primary storage center built from the store record itself, using the store's id
 * and name, and with a fixed count of 0 incoming transfers.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';

/** Every store has its primary storage center; its stock is the store's stock. */
export const centerRoutes = new Hono<Env>()
  .get('/store/:storeId/storage-centers', (c) => {
    const { storeId, storeName } = c.get('store');
    const primary = {
      storageCenterId: storeId,
      storageCenterName: storeName,
      storageCenterLocation: null,
      storageCenterNotes: null,
      storageCenterIsPrimary: 1,
      storageCenterStatus: 'active',
    };
    // The one center is active, so a request for archived ones gets an empty list.
    return done(c, { storageCenters: c.req.query('status') === 'archived' ? [] : [primary] });
  })
  .get('/store/:storeId/inventory/transfers/incoming/count', (c) => done(c, { inTransit: 0 }));
