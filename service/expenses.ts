/*
 * Answers every request for a store's expenses with an empty list.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';

export const expenseRoutes = new Hono<Env>().get('/store/:storeId/expenses', (c) =>
  done(c, { expenses: [] }),
);
