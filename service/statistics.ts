/*
 * Works out the sales figures of a store: this month's totals, a dashboard, and net sales with
 * profit for a period. Nothing is stored; each request filters the sales anew and adds them up
 * with the same few helpers. Periods are picked by comparing dates as text, so the sale times and
 * dayText must keep the same form, with the year first.
 */
import { Hono } from 'hono';
import { done, type Env } from './answers';
import { daysAgo, dayText, timeText } from './clock';
import { itemsOf } from './items';
import { moneyText, sum, toCents } from './money';
import type { Sale, Store, World } from './records';
import { salesOf } from './saleRecords';
import { countsStock } from './stock';

const amount = (sales: Sale[]): number => sum(sales, (sale) => sale.total);

const sold = (sales: Sale[]): number =>
  sum(sales, (sale) => sum(sale.saleItems, (line) => line.itemQuantity));

/**
 * A line that came to 116 with 16 tax, for 2 pieces that cost 30 each, brings 116 - 16 - 60 = 40.
 * The cost price is the one the item has now, so changing it also changes the profit of past
 * sales; an item that isn't found counts as costing 0.
 */
const profit = (world: World, sales: Sale[]): number =>
  sum(sales, (sale) =>
    sum(
      sale.saleItems,
      (line) =>
        line.itemTotal -
        line.itemTaxAmount -
        line.itemQuantity *
          Number(world.items.get(line.businessItemId)?.businessItemCostPrice ?? 0),
    ),
  );

/**
 * A warning level of 0 turns the warning off. Reaching the level is enough: with a level of 5, a
 * stock of 5 is low and 6 is not.
 */
const isLow = (stock: number, warning: number): boolean => warning > 0 && stock <= warning;

const dashboardOf = (world: World, store: Store) => {
  const sales = salesOf(world, store);
  const now = new Date();
  // The length of the start decides the period: a full date picks one day, and a year with month
  // picks the whole month.
  const during = (start: string) => sales.filter((sale) => sale.saleCreatedAt.startsWith(start));
  const today = during(dayText(now));
  // Today so far is set against the whole of the same weekday last week.
  const weekAgo = during(dayText(daysAgo(7, now)));
  const metric = (read: (rows: Sale[]) => number) => ({
    value: read(today),
    previous: read(weekAgo),
  });
  const low = itemsOf(world, store).filter(
    (item) =>
      countsStock(item) &&
      isLow(Number(item.stockLevel), Number(item.businessItemStockLevelWarningQty)),
  );
  // Eleven months back up to this one, oldest first. A month below 0 rolls into the year before:
  // in March, 2 - 11 = -9 gives April of last year. Day 1 keeps the 31st from spilling over into
  // the next month.
  const months = Array.from(
    { length: 12 },
    (_, back) => new Date(now.getFullYear(), now.getMonth() - 11 + back, 1),
  );
  const days = Array.from({ length: 30 }, (_, back) => daysAgo(29 - back, now));
  // The active stores of the same owner. Their amounts cover all time, unlike the other sums on
  // the dashboard.
  const owned = world.stores.where(
    (row) => row.userId === store.userId && row.storeStatus === 'active',
  );
  return {
    stats: {
      todaySales: metric(amount),
      itemsSold: metric(sold),
      profit: metric((rows) => profit(world, rows)),
      lowStock: { value: low.length, previous: null },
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
      amount: amount(world.sales.where((sale) => sale.storeId === storeId)),
    })),
    recentSales: sales.slice(0, 5).map((sale) => ({
      saleId: sale.saleId,
      receiptNo: `#${String(sale.saleId).padStart(5, '0')}`,
      items: `${sale.saleItems.length} ${sale.saleItems.length === 1 ? 'item' : 'items'}`,
      method: sale.paymentMethod,
      status: sale.owes === 0 ? 'Paid' : sale.owes < sale.total ? 'Partial' : 'Unpaid',
      createdAt: sale.saleCreatedAt,
      total: sale.total,
    })),
    generatedAt: timeText(now),
  };
};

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
  .get('/store/:storeId/sections/sales', (c) => {
    const world = c.get('world');
    // Today is one of the days, so "7days" starts 7 - 1 = 6 days ago. A missing or unknown period
    // means today alone.
    const since = dayText(daysAgo((PERIOD_DAYS.get(c.req.query('period') ?? '') ?? 1) - 1));
    const sales = salesOf(world, c.get('store')).filter((sale) => sale.saleCreatedAt >= since);
    const netSales = toCents(
      amount(sales) - sum(sales, (sale) => sum(sale.saleItems, (line) => line.itemTaxAmount)),
    );
    // All sales go into one row that belongs to no section; a period without sales gives an empty
    // list, not a row of zeros.
    const outsideSections = { storeSectionId: null, storeSectionName: '', deleted: 0 };
    return done(c, {
      sections:
        sales.length > 0 ? [{ ...outsideSections, netSales, profit: profit(world, sales) }] : [],
    });
  })
  .get('/store/:storeId/manufacturing/made-today', (c) =>
    done(c, { date: dayText(new Date()), runs: 0, products: [] }),
  );
