import { Hono } from 'hono';
import { done, type Env } from './answers';

/** Buying from suppliers. */
export const purchasingRoutes = new Hono<Env>()
  .get('/store/:storeId/purchases', (c) => done(c, { purchases: [] }))
  .get('/store/:storeId/purchases-returns', (c) => done(c, { purchasesReturns: [] }))
  .get('/store/:storeId/suppliers', (c) => done(c, { suppliers: [] }));
