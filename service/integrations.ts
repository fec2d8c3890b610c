/*
 * Answers that a store has no integrations and no events for them.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';

export const integrationRoutes = new Hono<Env>()
  .get('/store/:storeId/integrations', (c) => done(c, { integrations: [] }))
  .get('/store/:storeId/integrations/events', (c) => done(c, { events: {} }));
