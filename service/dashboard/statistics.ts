/*
 * Works out the figures for a store's dashboard and for a few smaller statistics, anew from the
 * records on every request. Dates are handled as text: a day or month is matched by the beginning
 * of a sale's moment, and periods by comparing text. The routes take world and store from the
 * request context, and those for sections and manufacturing ask for a right first.
 */
import { Hono } from 'hono';
import { needs } from '../access';
import { done, type Env } from '../answers';
import { daysAgo, dayText, timeText } from '../clock';
import { itemsOf } from '../items/items';
import { runsLow } from '../items/stock';
import { moneyText, sum } from '../money';
import type { Item, Sale, Store, World } from '../records';
import { amount, profit, salesAndReturns, sold } from '../sales/saleFigures';
import { saleStatus, salesOf } from '../sales/saleRecords';
import { bakedToday, sectionSales } from './sections';

/** The stock an item had at the start of that day. */
const stockBefore = (world: World, item: Item, day: string): number =>
  Number(item.stockLevel) -
  sum(
    (world.stockMovements.get(item.businessItemId) ?? []).filter(
      ({ createdAt }) => createdAt >= day,
    ),
    ({ inventoryType, quantity }) => (inventoryType === 'IN' ? quantity : -quantity),
  );

/**
 * The keys are the values saleStatus gives back, so a new status there needs a label here.
 */
const STATUSES = { paid: 'Paid', part_paid: 'Partial', unpaid: 'Unpaid' };

const dashboardOf = (world: World, store: Store) => {
  const sales = salesOf(world, store);
  // One moment serves the whole answer, so a request around midnight can't mix two days.
  const now = new Date();
  const lastWeek = dayText(daysAgo(7, now));
  // Takes any beginning of a moment, so the same function picks the sales of a day or of a month.
  const during = (start: string, rows = sales) =>
    rows.filter((sale) => sale.saleCreatedAt.startsWith(start));
  // Sets today beside the single day a week earlier, not beside the week between. Profit passes
  // its own rows, as it counts returns too.
  const metric = (read: (rows: Sale[]) => number, rows = sales) => ({
    value: read(during(dayText(now), rows)),
    previous: read(during(lastWeek, rows)),
  });
  const items = itemsOf(world, store);
  // The twelve months up to this one, oldest first. Month numbers below zero roll into the year
  // before: in March, 2 - 11 = -9 is April of last year. Starting on day 1 avoids slipping into
  // the next month from a 31st.
  const months = Array.from(
    { length: 12 },
    (_, back) => new Date(now.getFullYear(), now.getMonth() - 11 + back, 1),
  );
  // Runs from 29 days ago to today, which makes 30 days with today included.
  const days = Array.from({ length: 30 }, (_, back) => daysAgo(29 - back, now));
  const thisMonth = dayText(now).slice(0, 7);
  // The active stores of the same owner, so salesByStore reaches beyond the store that was asked
  // for.
  const owned = world.stores.where(
    (row) => row.userId === store.userId && row.storeStatus === 'active',
  );
  return {
    stats: {
      todaySales: metric(amount),
      itemsSold: metric(sold),
      profit: metric((rows) => profit(world, rows), salesAndReturns(world, store)),
      lowStock: {
        value: items.filter((item) => runsLow(item)).length,
        previous: items.filter((item) => runsLow(item, stockBefore(world, item, lastWeek))).length,
      },
    },
    salesOverview: {
      monthly: months.map((month) => {
        const ym = dayText(month).slice(0, 7);
        return {
          label: month.toLocaleString('en', { month: 'short' }),
          ym,
          amount: amount(during(ym)),
        };
      }),
      daily30: days.map((day) => ({
        label: String(day.getDate()),
        date: dayText(day),
        amount: amount(during(dayText(day))),
      })),
    },
    salesByStore: owned.map(({ storeId, storeName }) => ({
      storeId,
      storeName,
      amount: amount(
        world.sales.where(
          (sale) => sale.storeId === storeId && sale.saleCreatedAt.startsWith(thisMonth),
        ),
      ),
    })),
    recentSales: sales.slice(0, 5).map((sale) => ({
      saleId: sale.saleId,
      receiptNo: String(sale.saleId).padStart(5, '0'),
      items: `${sale.saleItems.length} ${sale.saleItems.length === 1 ? 'item' : 'items'}`,
      method: sale.paymentMethod,
      status: STATUSES[saleStatus(sale)],
      createdAt: sale.saleCreatedAt,
      total: sale.total,
    })),
    generatedAt: timeText(now),
  };
};

/**
 * Days in a period, today included.
 */
const PERIOD_DAYS = new Map([
  ['today', 1],
  ['7days', 7],
  ['30days', 30],
]);

export const statisticsRoutes = new Hono<Env>()
  .get('/store/:storeId/statistics', (c) => {
    const world = c.get('world');
    const month = dayText(new Date()).slice(0, 7);
    const sales = salesOf(world, c.get('store')).filter((sale) =>
      sale.saleCreatedAt.startsWith(month),
    );
    return done(c, {
      storeStatistics: {
        totalSalesAmountThisMonth: moneyText(amount(sales)),
        totalSalesThisMonth: sales.length,
        totalProducts: itemsOf(world, c.get('store')).length,
      },
    });
  })
  .get('/store/:storeId/dashboard', (c) =>
    done(c, { dashboard: dashboardOf(c.get('world'), c.get('store')) }),
  )
  .get('/store/:storeId/sections/sales', needs('storeSection.list'), (c) => {
    const world = c.get('world');
    // Today is one of the days, hence the minus one: 7days starts 6 days ago. A missing or unknown
    // period falls back to 1, which is today alone.
    const since = dayText(daysAgo((PERIOD_DAYS.get(c.req.query('period') ?? '') ?? 1) - 1));
    const sales = salesAndReturns(world, c.get('store')).filter(
      (sale) => sale.saleCreatedAt >= since,
    );
    return done(c, { sections: sectionSales(world, sales) });
  })
  .get('/store/:storeId/manufacturing/made-today', needs('production.list'), (c) => {
    // Shows three products at most, and `runs` counts those shown.
    const products = bakedToday(c.get('world'), c.get('store')).slice(0, 3);
    return done(c, { date: dayText(new Date()), runs: products.length, products });
  });
