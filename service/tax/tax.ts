/*
 * Answers requests about a store's tax registration and its reported sales, and serves the shared
 * code lists. Handlers take the store and the world from the request context and leave most rules
 * to taxAccount and taxSubmissions; the switch between 'approved' and 'disabled' is decided here.
 * That status steers reporting, because submitSale passes a sale on only while it is 'approved'.
 */
import { Hono } from 'hono';
import { ownerOnly } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { idOf, readBody } from '../input';
import type { Store } from '../records';
import { changeTaxProfile, requestTaxAccount, taxProfileWithWarning } from './taxAccount';
import { CLASSIFICATION_CODES, MEASUREMENT_UNITS, TAX_CODES } from './taxReference';
import { retryPending, submissionsOf, taxInvoiceOf } from './taxSubmissions';

const PAGE_SIZE = 20;

/**
 * Pages count from 1: page 2 gives rows 20 to 39, and a page past the end gives an empty list.
 */
const pageOf = <T>(rows: readonly T[], page: number): T[] =>
  rows.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE);

/**
 * Moves the status only out of the state that the caller names, so a pending or rejected store
 * can't reach 'approved' this way and depends on the review in requestTaxAccount.
 */
const switchTo = (
  store: Store,
  from: Store['storeZraStatus'],
  to: Store['storeZraStatus'],
): void => {
  refuseUnless(
    store.storeZraStatus === from,
    422,
    'ZRA Smart Invoice cannot be changed in this state. Refresh and try again.',
  );
  store.storeZraStatus = to;
};

/** The tax authority's side: a store's registration, and the lists that every store shares. */
export const taxRoutes = new Hono<Env>()
  .get('/store/:storeId/zra/status', (c) => {
    const store = c.get('store');
    const { taxAccount } = store;
    const submissions = submissionsOf(c.get('world'), store);
    const count = (wanted: string) => submissions.filter(({ status }) => status === wanted).length;
    // Device details depend on activeSince, not on the status: they are null during a review and
    // after a rejection, but stay when an approved store is switched off.
    return done(c, {
      status: store.storeZraStatus,
      syncedCount: count('success'),
      pendingCount: count('pending'),
      failedCount: count('failed'),
      deviceInfo: taxAccount?.activeSince
        ? {
            sdcId: 'SDC0000001',
            mrcNo: 'PRACTICE01',
            bhfId: taxAccount.bhfId,
            tpin: taxAccount.tpin,
            initializedAt: taxAccount.activeSince,
          }
        : null,
      requestedAt: taxAccount?.requestedAt ?? null,
      rejectionReason: taxAccount?.rejectionReason ?? null,
      taxProfile: taxProfileWithWarning(c.get('world'), store),
    });
  })
  .post('/store/:storeId/zra/request', ownerOnly, async (c) => {
    requestTaxAccount(c.get('store'), await readBody(c));
    return done(c, {}, 'Request submitted');
  })
  .put('/store/:storeId/zra/tax-profile', ownerOnly, async (c) => {
    changeTaxProfile(c.get('store'), await readBody(c));
    const taxProfile = taxProfileWithWarning(c.get('world'), c.get('store'));
    return done(c, { taxProfile }, 'Tax profile saved.');
  })
  .post('/store/:storeId/zra/enable', ownerOnly, (c) => {
    switchTo(c.get('store'), 'disabled', 'approved');
    return done(c);
  })
  .post('/store/:storeId/zra/disable', ownerOnly, (c) => {
    // The tax account is kept, so switching on again needs no new review.
    switchTo(c.get('store'), 'approved', 'disabled');
    return done(c);
  })
  .post('/store/:storeId/zra/retry-pending', (c) => {
    // Only pending sales are checked again, against the tax codes allowed now; failed ones keep
    // their answer.
    retryPending(c.get('world'), c.get('store'));
    return done(c);
  })
  .get('/store/:storeId/zra/sync-log', (c) =>
    done(c, pageOf(submissionsOf(c.get('world'), c.get('store')), idOf(c.req.query('page')) || 1)),
  )
  .get('/store/:storeId/zra/receipt/:saleId', (c) => {
    const world = c.get('world');
    const sale = world.sales.get(idOf(c.req.param('saleId')));
    // An unknown sale gives undefined here, and so the same 404 as a sale of another store.
    if (sale?.storeId !== c.get('store').storeId)
      throw new Refusal(404, 'This sale is not in this store.');
    return done(c, taxInvoiceOf(world, c.get('store'), sale));
  })
  .get('/store/:storeId/business-items/classification-options', (c) => {
    // The reference list is filtered by this set, not the other way round: that keeps the list's
    // order and drops codes it doesn't know.
    const used = new Set(
      c
        .get('world')
        .items.where((item) => item.storeId === c.get('store').storeId)
        .map((item) => item.businessItemClassCode),
    );
    return done(c, {
      unspscs: CLASSIFICATION_CODES.filter(({ itemClsCd }) => used.has(itemClsCd)),
    });
  })
  .get('/zra/measurement-units', (c) => done(c, { units: MEASUREMENT_UNITS }))
  .get('/zra/tax-types', (c) =>
    done(c, { taxTypes: TAX_CODES.map((code) => ({ code, codeName: code })) }),
  )
  .get('/zra/classification-codes', (c) => {
    const term = c.req.query('search')?.trim().toLowerCase() ?? '';
    const page = idOf(c.req.query('page')) || 1;
    // Code and name are searched as one text: '5013' finds both milk and eggs. An empty term
    // matches every row.
    const codes = CLASSIFICATION_CODES.filter((row) =>
      `${row.itemClsCd} ${row.itemClsNm}`.toLowerCase().includes(term),
    );
    return done(c, {
      codes: pageOf(codes, page),
      pagination: { total: codes.length, page, perPage: PAGE_SIZE },
    });
  });
