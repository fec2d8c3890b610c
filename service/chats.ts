/*
 * Answers a store's request for all its chats with an empty list.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';

export const chatRoutes = new Hono<Env>().get('/store/:storeId/chats/all', (c) =>
  done(c, { chats: [] }),
);
