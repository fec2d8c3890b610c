/*
 * Answers the count of incoming transfers with a fixed zero.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';

export const transferRoutes = new Hono<Env>().get(
  '/store/:storeId/inventory/transfers/incoming/count',
  (c) => done(c, { inTransit: 0 }),
);
