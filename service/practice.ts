/*
 * Holds the running state of the practice service and the routes that steer it. The world, the
 * faults and the request log live in the closure of createPractice, shared by its two middlewares
 * and its routes. A reset swaps in new ones, so code has to read these variables at the time of a
 * request rather than keep a copy.
 */
import { Hono } from 'hono';
import { createMiddleware } from 'hono/factory';
import { type Env, refuseUnless } from './answers';
import { type Fault, isFault, misbehave, pathMatches, takeFault } from './faults';
import { idOf } from './input';
import type { World } from './records';
import { isSampleName, SAMPLES, type SampleName } from './samples';

interface LoggedRequest {
  at: string;
  method: string;
  path: string;
  /** Null while it runs, and when no answer was sent. */
  status: number | null;
  fault: Fault['kind'] | null;
  deviceId: string | null;
}

/**
 * Keeps the log from growing without end in a long run; beyond this the oldest entry goes.
 */
const LOG_LENGTH = 20_000;

const recordsOf = (world: World, storeId: number) => {
  // A store id of 0 selects the rows of all stores.
  const ofStore = <T extends { storeId: number }>(row: T) => !storeId || row.storeId === storeId;
  return {
    stores: () => world.stores.where(ofStore),
    items: () => world.items.where(ofStore),
    customers: () => world.customers.where(ofStore),
    sales: () => world.sales.where(ofStore),
    salesReturns: () => world.salesReturns.where(ofStore),
    expenses: () => world.expenses.where(ofStore),
    shifts: () => world.shifts.where(ofStore),
    purchases: () => world.purchases.where(ofStore),
    purchasesReturns: () => world.purchasesReturns.where(ofStore),
    suppliers: () => world.suppliers.where(ofStore),
  };
};

/** What makes this a practice service: it can be reset, looked into and told to misbehave. */
export const createPractice = (firstSample: SampleName) => {
  let sample = firstSample;
  let world = SAMPLES[sample]();
  let faults: Fault[] = [];
  let requests: LoggedRequest[] = [];

  const provideWorld = createMiddleware<Env>(async (c, next) => {
    // A request keeps the world it began with, even if a reset replaces it before the answer is
    // ready.
    c.set('world', world);
    await next();
  });

  const logAndMisbehave = createMiddleware<Env>(async (c, next) => {
    const { pathname, search } = new URL(c.req.url);
    const path = `${pathname}${search}`;
    const fault = takeFault(faults, c.req.method, path);
    const entry: LoggedRequest = {
      at: new Date().toISOString(),
      method: c.req.method,
      path,
      status: null,
      fault: fault?.kind ?? null,
      deviceId: c.req.header('X-Device-Id') ?? null,
    };
    if (requests.length >= LOG_LENGTH) requests.shift();
    // Logged before the answer is made, so a request that hangs can already be seen, with status
    // null.
    requests.push(entry);
    const answer = await misbehave(c, next, fault);
    // When the connection is already closed, nobody got an answer and the status stays null.
    // Without an answer from misbehave, the status is that of the regular response.
    if (!c.env.outgoing.destroyed) entry.status = (answer ?? c.res).status;
    return answer;
  });

  const routes = new Hono<Env>()
    .post('/practice/reset', async (c) => {
      // A missing or unreadable body counts as an empty one, so a reset needs no body.
      const asked: unknown = (await c.req.json().catch(() => ({})))?.sample;
      // A valid name is remembered for later resets; anything else keeps the current sample.
      if (isSampleName(asked)) sample = asked;
      world = SAMPLES[sample]();
      faults = [];
      // A request still under way holds its entry from the old list, so it does not turn up in the
      // new log.
      requests = [];
      return c.json({ sample });
    })
    .get('/practice/faults', (c) => c.json({ faults }))
    .post('/practice/faults', async (c) => {
      const fault: unknown = await c.req.json().catch(() => null);
      refuseUnless(isFault(fault), 422, 'A fault needs a path and a kind.');
      faults.push(fault as Fault);
      return c.json({ faults });
    })
    .delete('/practice/faults', (c) => {
      faults = [];
      return c.json({ faults });
    })
    .get('/practice/requests', (c) => {
      const { method, path } = c.req.query();
      const found = requests.filter(
        (entry) =>
          (!method || entry.method === method.toUpperCase()) &&
          (!path || pathMatches(path, entry.path)),
      );
      return c.json({ count: found.length, requests: found });
    })
    .delete('/practice/requests', (c) => {
      requests = [];
      return c.json({ count: 0 });
    })
    .get('/practice/state', (c) => {
      const records = recordsOf(world, idOf(c.req.query('storeId')));
      // Runs each reader, while the route for a single kind runs just the one asked for.
      return c.json(
        Object.fromEntries(Object.entries(records).map(([kind, read]) => [kind, read()])),
      );
    })
    .get('/practice/:kind', (c, next) => {
      const kind = c.req.param('kind');
      // A Map finds only the listed kinds; a plain object would also answer to inherited names
      // such as "constructor".
      const read = new Map(Object.entries(recordsOf(world, idOf(c.req.query('storeId'))))).get(
        kind,
      );
      // An unknown kind is passed on, so that this pattern does not swallow other pages under
      // /practice, such as the mail page.
      return read ? Promise.resolve(c.json({ [kind]: read() })) : next();
    });

  return { provideWorld, logAndMisbehave, routes };
};
