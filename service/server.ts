/*
 * Puts the routes of the practice service together into one app and runs it as an HTTP server. A
 * request passes through the shared middleware, then the open routes, then the sign-in and store
 * checks, and then the routes behind them; what is left goes to the website. Hono follows the
 * order of registration, so moving a line can open or close a route. Starting resolves once the
 * port is open and hands back the address and a way to stop.
 */
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { insideStore, signedIn } from './access';
import { accountRoutes } from './account/accounts';
import { deviceLinkRoutes } from './account/deviceLinks';
import { googleRoutes } from './account/google';
import { twoStepRoutes } from './account/twoStep';
import { done, type Env, Refusal } from './answers';
import { centerMoveRoutes } from './centers/centerMoves';
import { centerRoutes } from './centers/centers';
import { compressed } from './compressed';
import { customerPaymentRoutes } from './customers/customerPayments';
import { customerSheetRoutes } from './customers/customerSheets';
import { customerRoutes } from './customers/customers';
import { chatRoutes } from './dashboard/chats';
import { expenseRoutes } from './dashboard/expenses';
import { reportRoutes } from './dashboard/reports';
import { statisticsRoutes } from './dashboard/statistics';
import { itemSheetRoutes } from './items/itemSheets';
import { itemRoutes } from './items/items';
import { stockRoutes } from './items/stock';
import { mailRoutes } from './mail';
import { createPractice } from './practice';
import { providerRoutes } from './providers';
import { purchaseRoutes } from './purchasing/purchases';
import { purchasesReturnRoutes } from './purchasing/purchasesReturns';
import { supplierRoutes, supplierSheetRoutes } from './purchasing/suppliers';
import { receiptRoutes } from './sales/receipts';
import { saleRoutes } from './sales/sales';
import { salesReturnRoutes } from './sales/salesReturns';
import type { SampleName } from './samples';
import { drawerRoutes } from './shifts/drawer';
import { shiftRoutes } from './shifts/shifts';
import { assistantRoutes } from './stores/assistants';
import { navigationRoutes } from './stores/navigation';
import { storeAccessRoutes } from './stores/storeAccess';
import { storeRoutes } from './stores/stores';
import { integrationRoutes } from './tax/integrations';
import { taxRoutes } from './tax/tax';
import { transferRoutes } from './transfers/transfers';
import { uploadRoutes } from './uploads';
import { websiteRoutes } from './website';

/** Open to anyone, or with a sign-in rule of their own. */
const OPEN_ROUTES = [
  accountRoutes,
  twoStepRoutes,
  googleRoutes,
  deviceLinkRoutes,
  mailRoutes,
  uploadRoutes,
];

/** Behind /api/v3, for signed-in users; paths of one store also need a place in it. */
const SIGNED_IN_ROUTES = [
  storeRoutes,
  storeAccessRoutes,
  navigationRoutes,
  assistantRoutes,
  taxRoutes,
  itemSheetRoutes,
  itemRoutes,
  stockRoutes,
  saleRoutes,
  receiptRoutes,
  salesReturnRoutes,
  customerRoutes,
  customerPaymentRoutes,
  customerSheetRoutes,
  providerRoutes,
  shiftRoutes,
  drawerRoutes,
  statisticsRoutes,
  purchaseRoutes,
  purchasesReturnRoutes,
  supplierRoutes,
  supplierSheetRoutes,
  expenseRoutes,
  centerRoutes,
  centerMoveRoutes,
  transferRoutes,
  integrationRoutes,
  chatRoutes,
  reportRoutes,
];

/**
 * 10 MiB, or 10,485,760 bytes; larger bodies are turned down before a route handles them.
 */
const MAX_BODY = 10 * 1024 * 1024;

export interface ServiceOptions {
  /** Any free port when absent. */
  port?: number;
  host?: string;
  /** Directory of the built web app. */
  web?: string;
  /**
   * The lively one when absent.
   */
  sample?: SampleName;
  /** Prints no mails. */
  quiet?: boolean;
}

const createApp = ({ web, sample = 'lively', quiet }: ServiceOptions): Hono<Env> => {
  // Made anew for each app, so two services started in one process each get a practice of their
  // own.
  const practice = createPractice(sample);
  const app = new Hono<Env>();

  // Registered first, so the world is there for whatever handles the request later.
  app.use('*', practice.provideWorld, async (c, next) => {
    c.set('announce', quiet ? () => undefined : (line) => console.log(line));
    // The headers are set after this, on the finished response. Hono has turned thrown errors into
    // a response by then, so those carry them too.
    await next();
    // The browser's SQLite needs shared memory, which browsers give to isolated pages only.
    c.header('Cross-Origin-Opener-Policy', 'same-origin');
    // Isolation takes both headers. This value still lets a page load things from other origins,
    // but without sending cookies along.
    c.header('Cross-Origin-Embedder-Policy', 'credentialless');
    c.header('X-Content-Type-Options', 'nosniff');
  });
  // Wraps the API middleware and routes registered below, so it sees their answers on the way out.
  app.use('/api/*', compressed);
  app.use('/api/*', practice.logAndMisbehave, bodyLimit({ maxSize: MAX_BODY }));

  app.route('/', practice.routes);
  // These come before the sign-in check: a route that answers ends the chain, so the check never
  // runs for it.
  for (const routes of OPEN_ROUTES) app.route('/', routes);
  // Stands before the check as well, so the clock can be read without signing in.
  app.get('/api/v3/server-time', (c) => done(c, { epochMs: Date.now() }));
  app.use('/api/v3/*', signedIn);
  // Runs after signedIn, so the user is settled before the place in the store is looked at.
  app.use('/api/v3/store/:storeId/*', insideStore);
  for (const routes of SIGNED_IN_ROUTES) app.route('/api/v3', routes);
  // Catches any path under /api that no route took, so a wrong call gets a JSON 404 and not a page
  // of the website. Under /api/v3 the sign-in check comes first.
  app.all('/api/*', () => {
    throw new Refusal(404, 'The practice service does not answer this yet.');
  });
  // Last, since it takes what the API left over. A relative directory is resolved against the
  // working directory.
  app.route('/', websiteRoutes(web && resolve(web)));

  // A Refusal is an expected answer with its own status. Anything else is logged here, and the
  // caller gets a plain 500 in the same JSON form without the details.
  app.onError((error, c) => {
    if (error instanceof Refusal) return c.json(error.answer(), error.status);
    console.error(error);
    return c.json({ success: false, message: 'Server Error', data: null, errors: [] }, 500);
  });
  return app;
};

export interface Service {
  url: string;
  port: number;
  stop(): Promise<void>;
}

export const startService = async (options: ServiceOptions = {}): Promise<Service> => {
  // Port 0 lets the system pick a free one.
  const { port = 0, host = '127.0.0.1' } = options;
  const server = createAdaptorServer({ fetch: createApp(options).fetch });
  // Browsers quietly resend a request, even a POST, when a connection they used before is cut.
  // A fresh connection each time makes a lost answer stay lost.
  if ('maxRequestsPerSocket' in server) server.maxRequestsPerSocket = 1;
  // listen reports through events, so they are turned into a promise: a port already in use
  // rejects the start instead of leaving the caller waiting.
  await new Promise<void>((listening, failed) => {
    server.once('error', failed);
    server.listen(port, host, listening);
  });
  // Read only after listening, because with port 0 the real number isn't known before.
  const opened = (server.address() as AddressInfo).port;
  return {
    port: opened,
    url: `http://${host === '0.0.0.0' ? '127.0.0.1' : host}:${opened}`,
    stop: () =>
      new Promise((stopped) => {
        // close takes no new connections but waits for the open ones. Cutting those right after
        // lets its callback come at once, even while a browser still holds a connection.
        server.close(() => stopped());
        if ('closeAllConnections' in server) server.closeAllConnections();
      }),
  };
};
