/*
 * Plays the tax authority for registered stores: status, receipts, tax types, units and item
 * classifications. Everything hangs on storeZraStatus: only 'approved' brings a tax profile,
 * device details and a fiscal receipt. Receipts are derived from the sale on each request and not
 * stored, so asking again gives the same numbers.
 */
import { Hono } from 'hono';
import { done, type Env, Refusal } from './answers';
import { timeText } from './clock';
import { idOf } from './input';
import type { Sale, Store, World } from './records';
import { CLASSIFICATION_CODES, MEASUREMENT_UNITS } from './taxReference';

const PAGE_SIZE = 20;

/**
 * One profile serves all approved stores, and the tax-types route offers its allowed codes to
 * everyone.
 */
const TAX_PROFILE = {
  registration: 'vat',
  tourismLevy: false,
  insuranceLevy: false,
  excise: false,
  allowedTaxCodes: ['A', 'B', 'C1', 'C2', 'C3', 'D', 'E', 'RVAT'],
  defaultTaxCode: 'A',
};

/** Null for a store that isn't registered: it may use every tax type. */
export const taxProfileOf = (store: Store) =>
  store.storeZraStatus === 'approved' ? TAX_PROFILE : null;

/** What the tax authority would send back for a sale of a registered store. */
export const receiptOf = (world: World, store: Store, sale: Sale) => {
  // The receipt route turns this null into an answer that isn't fiscalised.
  if (store.storeZraStatus !== 'approved') return null;
  // Sale 42 becomes 000042. An id longer than six digits is kept whole, so numbers stay unique.
  const number = String(sale.saleId).padStart(6, '0');
  return {
    label: 'Tax Invoice',
    fiscalised: true,
    message: '',
    receiptComplete: true,
    warning: '',
    supplier: { tpin: store.storeTpin, bhfId: '000' },
    invoice: { rcptNo: number, cisInvoiceNo: `PRACTICE-${number}` },
    customer: { name: world.customers.get(sale.customerId ?? 0)?.customerName ?? '' },
    sdc: {
      sdcId: 'SDC0000001',
      mrcNo: 'PRACTICE01',
      vsdcDate: sale.saleCreatedAt,
      internalData: `INT${number}`,
      signature: `SIG${number}`,
    },
    qrData: `Practice receipt ${number}`,
  };
};

/** The tax authority's side: a store's registration, and the lists that every store shares. */
export const taxRoutes = new Hono<Env>()
  .get('/store/:storeId/zra/status', (c) => {
    const store = c.get('store');
    const approved = store.storeZraStatus === 'approved';
    // Each sale of an approved store counts as already sent, which is why pending and failed are
    // fixed at 0 below.
    const submitted = approved
      ? c.get('world').sales.where((sale) => sale.storeId === store.storeId).length
      : 0;
    // Months count from 0 in a Date, so the device reads as set up on 15 January of the current
    // year.
    return done(c, {
      status: store.storeZraStatus,
      syncedCount: submitted,
      pendingCount: 0,
      failedCount: 0,
      deviceInfo: approved
        ? {
            sdcId: 'SDC0000001',
            mrcNo: 'PRACTICE01',
            bhfId: '000',
            tpin: store.storeTpin,
            initializedAt: timeText(new Date(new Date().getFullYear(), 0, 15)),
          }
        : null,
      requestedAt: null,
      rejectionReason: null,
      taxProfile: taxProfileOf(store),
    });
  })
  .get('/store/:storeId/zra/sync-log', (c) => done(c, []))
  .get('/store/:storeId/zra/receipt/:saleId', (c) => {
    const world = c.get('world');
    const sale = world.sales.get(idOf(c.req.param('saleId')));
    // An unknown sale has no storeId and fails here too, so it gets the same 404 as a sale of
    // another store.
    if (sale?.storeId !== c.get('store').storeId)
      throw new Refusal(404, 'This sale is not in this store.');
    return done(
      c,
      receiptOf(world, c.get('store'), sale) ?? {
        label: 'Tax Invoice',
        fiscalised: false,
        message: 'This store is not registered for smart invoicing.',
      },
    );
  })
  .get('/store/:storeId/business-items/classification-options', (c) => {
    // A set, because many items can share a code. Filtering the reference list by it keeps that
    // list's order and gives each listed code once.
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
    done(c, { taxTypes: TAX_PROFILE.allowedTaxCodes.map((code) => ({ code, codeName: code })) }),
  )
  .get('/zra/classification-codes', (c) => {
    // Without a search the term is empty, and every row contains an empty text, so the whole list
    // is paged. The term is matched against code and name together, in lower case.
    const term = c.req.query('search')?.trim().toLowerCase() ?? '';
    const page = idOf(c.req.query('page')) || 1;
    const codes = CLASSIFICATION_CODES.filter((row) =>
      `${row.itemClsCd} ${row.itemClsNm}`.toLowerCase().includes(term),
    );
    // Page 2 takes places 20 to 39, and a page past the end is empty. The total counts all
    // matches, not just this page.
    return done(c, {
      codes: codes.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE),
      pagination: { total: codes.length, page, perPage: PAGE_SIZE },
    });
  });
