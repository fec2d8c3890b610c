/*
 * Turns a store's records into report tables, each made of a title, column headings, rows and, in
 * most cases, a last line of totals. REPORTS is the way in: it gives, for an address, the right to
 * ask for and the function that makes the table from a ReportRequest. Reports on sales and
 * purchases first cut the records down to the period and then to the lines the request is about,
 * so rows and totals come from the same cut copies. Reports on stock levels and debts read the
 * state of now and take no period. Cells stay raw numbers or text until cellText writes them out.
 */
import { movementsIn, primaryOf, stockIn } from '../../centers/centerStock';
import { owedBy } from '../../customers/customerDebts';
import { customersOf } from '../../customers/customers';
import { itemsOf } from '../../items/items';
import { countsStock } from '../../items/stock';
import { moneyText, quantityText, sum } from '../../money';
import type { Sale, StorageCenter, Store, World } from '../../records';
import { amount, costOf, profit, salesAndReturns, sold, taxIn } from '../../sales/saleFigures';
import { salesOf } from '../../sales/saleRecords';
import { expectedCash } from '../../shifts/shifts';
import type { Feature } from '../../stores/features';
import { expensesOf } from '../expenses';

/**
 * The type carries meaning: a number is set to the right and formatted by cellText, while text is
 * shown as it stands. A figure turned into text too early loses both.
 */
type Cell = string | number;

/** What a report file shows: numbers stand at the right of their column. */
export interface ReportTable {
  title: string;
  columns: string[];
  rows: Cell[][];
  /** The last line. */
  totals?: Cell[];
}

/**
 * Each report picks the fields it needs and ignores the rest, so setting an option has no effect
 * on a report that doesn't read it.
 */
interface ReportRequest {
  world: World;
  store: Store;
  /** The first and last moment, as the records write them; empty for a report of now. */
  from: string;
  to: string;
  /** Whose stock the report is about. */
  centers: StorageCenter[];
  /**
   * Read by the sales and purchases reports, which then use other columns and give one row for
   * each sale or each purchased line.
   */
  detailed: boolean;
  /**
   * Read by the stock reports, where it drops levels of zero and below.
   */
  onlyInStock: boolean;
  leaveOutUnmoved: boolean;
  /** Whether the report is about an item: the user may ask for those in the accounts, or for the others. */
  isAbout: (businessItemId: number) => boolean;
}

/**
 * Compares moments as text, which works because they are written from year down to second. Both
 * ends count as inside, so `to` has to be a full moment: a bare day would shut out that day's own
 * records, since a longer text sorts after its beginning.
 */
const within =
  ({ from, to }: ReportRequest) =>
  (moment: string): boolean =>
    moment >= from && moment <= to;

/**
 * The least a line must have for linesAbout, which lets sale lines and purchase lines share it and
 * keep their own types.
 */
type Line = { businessItemId: number; itemTotal: number };

/** The lines that the report is about, and what they come to; null for a document without any. */
const linesAbout = <T extends Line>({ isAbout }: ReportRequest, lines: T[], total: number) => {
  // With lines of 10 and 20 in a document of 30, keeping just the second gives a total of 20. When
  // all lines are kept, the document's own total stands, so anything it holds beyond the sum of
  // its lines is not lost.
  const kept = lines.filter((line) => isAbout(line.businessItemId));
  if (kept.length === 0) return null;
  return {
    kept,
    total: kept.length === lines.length ? total : sum(kept, (line) => line.itemTotal),
  };
};

/**
 * Gives the sales of the period with just the lines asked for. The reader can be swapped: the
 * profit report passes salesAndReturns so that returns count as well.
 */
const periodSales = (request: ReportRequest, read = salesOf): Sale[] => {
  const inPeriod = within(request);
  return read(request.world, request.store)
    .filter((sale) => inPeriod(sale.saleCreatedAt))
    .flatMap((sale) => {
      // A sale without a matching line vanishes, so it isn't counted as a sale either. The others
      // are spread into new objects, because the records themselves must keep all their lines and
      // their total.
      const about = linesAbout(request, sale.saleItems, sale.total);
      return about ? [{ ...sale, saleItems: about.kept, total: about.total }] : [];
    });
};

/**
 * Groups come out in the order in which their keys first appear, as a Map keeps insertion order,
 * and rows keep their order within a group. The order of the input therefore decides the order of
 * the report. Keys are compared as Map does, so they should be plain values, not objects.
 */
const groupBy = <T, K>(rows: T[], keyOf: (row: T) => K): [K, T[]][] => {
  const groups = new Map<K, T[]>();
  for (const row of rows) groups.set(keyOf(row), [...(groups.get(keyOf(row)) ?? []), row]);
  return [...groups];
};

/**
 * The first ten characters of a moment are its day, which serves both as grouping key and as the
 * text shown.
 */
const dayOf = (sale: Sale): string => sale.saleCreatedAt.slice(0, 10);

const salesReport = (request: ReportRequest): ReportTable => {
  const sales = periodSales(request);
  // Three figures shared by both forms of the report. They fill the last three columns, so each
  // totals line puts its own cells before them: three in the detailed form, two in the daily one.
  const total = [sold(sales), taxIn(sales), amount(sales)];
  return request.detailed
    ? {
        title: 'Sales Report, detailed',
        columns: ['Sale', 'Sold at', 'Sold by', 'Items', 'Tax', 'Total'],
        rows: sales.map((sale) => [
          `SID${String(sale.saleId).padStart(5, '0')}`,
          sale.saleCreatedAt.slice(0, 16),
          sale.saleMadeByPerson,
          sold([sale]),
          taxIn([sale]),
          sale.total,
        ]),
        totals: ['Total', '', '', ...total],
      }
    : {
        title: 'Sales Report',
        columns: ['Day', 'Sales', 'Items', 'Tax', 'Total'],
        rows: groupBy(sales, dayOf).map(([day, rows]) => [
          day,
          rows.length,
          sold(rows),
          taxIn(rows),
          amount(rows),
        ]),
        totals: ['Total', sales.length, ...total],
      };
};

const profitReport = (request: ReportRequest): ReportTable => {
  const { world } = request;
  // Puts the newest first, and since groupBy keeps first appearances, the days run backwards too.
  // Sorting in place is harmless here because periodSales hands over a new array.
  const sales = periodSales(request, salesAndReturns).sort((a, b) =>
    b.saleCreatedAt.localeCompare(a.saleCreatedAt),
  );
  // Used for a single day and for the whole period alike, so the totals line is worked out from
  // all sales at once instead of adding up the daily figures. The order must match the last four
  // columns.
  const figures = (rows: Sale[]) => [
    amount(rows),
    taxIn(rows),
    costOf(world, rows),
    profit(world, rows),
  ];
  return {
    title: 'Profit Analysis Report',
    columns: ['Day', 'Sales after returns', 'Tax', 'Cost of goods', 'Profit'],
    rows: groupBy(sales, dayOf).map(([day, rows]) => [day, ...figures(rows)]),
    totals: ['Total', ...figures(sales)],
  };
};

const purchasesReport = (request: ReportRequest): ReportTable => {
  const inPeriod = within(request);
  const purchases = request.world.purchases
    .where((row) => row.storeId === request.store.storeId && inPeriod(row.purchaseCreatedAt))
    .flatMap((row) => {
      // The same cut as for sales, with the purchase's grand total in the part of the sale's
      // total. Purchases without a matching line drop out of both forms.
      const about = linesAbout(request, row.purchaseItems, row.grandTotal);
      return about ? [{ ...row, purchaseItems: about.kept, grandTotal: about.total }] : [];
    });
  // One row for each purchased line, with day and supplier repeated from its purchase.
  const lines = purchases.flatMap(({ purchaseCreatedAt, supplierName, purchaseItems }) =>
    purchaseItems.map((line) => [
      purchaseCreatedAt.slice(0, 10),
      supplierName,
      line.businessItemName,
      line.itemQuantity,
      line.itemTotal,
    ]),
  );
  // Taken from the purchases, not from the lines, so both forms of the report end in the same
  // total.
  const total = sum(purchases, (purchase) => purchase.grandTotal);
  return request.detailed
    ? {
        title: 'Purchases Report, detailed',
        columns: ['Day', 'Supplier', 'Item', 'Quantity', 'Total'],
        rows: lines,
        totals: ['Total', '', '', '', total],
      }
    : {
        title: 'Purchases Report',
        columns: ['Day', 'Supplier', 'Items', 'Total'],
        rows: purchases.map((purchase) => [
          purchase.purchaseCreatedAt.slice(0, 10),
          purchase.supplierName,
          purchase.purchaseItems.length,
          purchase.grandTotal,
        ]),
        totals: ['Total', '', '', total],
      };
};

/**
 * Takes the title first and returns the maker, which lets two entries of REPORTS share it. The
 * levels are those of now, whatever period the request names.
 */
const stockReport =
  (title: string) =>
  ({ world, store, centers, onlyInStock }: ReportRequest): ReportTable => {
    const items = itemsOf(world, store).filter(countsStock);
    // Pairs every chosen center with every stock-counting item, so an item has one row per center.
    // No center means no rows and a total of 0.
    const rows = centers.flatMap((center) =>
      items
        .map((item) => ({ center, item, level: stockIn(center, item) }))
        .filter(({ level }) => !onlyInStock || level > 0),
    );
    // A level below zero is worth nothing instead of lowering the total: 4 in stock at 2.50 gives
    // 10, and -3 gives 0. An item without a cost price counts as 0 too.
    const worth = ({ item, level }: (typeof rows)[number]) =>
      Math.max(0, level) * Number(item.businessItemCostPrice ?? 0);
    return {
      title,
      columns: ['Storage center', 'SKU', 'Item', 'In stock', 'At cost'],
      rows: rows.map((row) => [
        row.center.storageCenterName,
        row.item.businessItemSku,
        row.item.businessItemName,
        row.level,
        worth(row),
      ]),
      totals: ['Total', '', '', '', sum(rows, worth)],
    };
  };

const movementReport = (request: ReportRequest): ReportTable => {
  const { world, store, centers, leaveOutUnmoved } = request;
  // Looks at one center, the first of those chosen, and falls back on the store's primary one when
  // the list is empty.
  const [center = primaryOf(world, store)] = centers;
  const movements = movementsIn(world, center);
  const inPeriod = within(request);
  const rows = itemsOf(world, store)
    .filter(countsStock)
    .map((item) => {
      const moves = (movements.get(item.businessItemId) ?? []).filter((move) =>
        inPeriod(move.createdAt),
      );
      // Adds up the quantities of one direction within the period. An item without movements gets
      // 0.
      const moved = (type: string) =>
        sum(
          moves.filter((move) => move.inventoryType === type),
          (move) => move.quantity,
        );
      // The last figure is the level at this moment, not at the end of the period, so it need not
      // agree with what came in and went out.
      return [item.businessItemName, moved('IN'), moved('OUT'), stockIn(center, item)];
    });
  return {
    title: 'Stock Movement Report',
    columns: ['Item', 'Came in', 'Went out', 'In stock now'],
    rows: leaveOutUnmoved
      ? rows.filter(([, ...figures]) => figures.some((figure) => figure !== 0))
      : rows,
  };
};

const expensesReport = (request: ReportRequest): ReportTable => {
  const inPeriod = within(request);
  // Amounts go through Number both in the rows and in the total, so that they end up as figures
  // and not as text.
  const expenses = expensesOf(request.world, request.store).filter((expense) =>
    inPeriod(expense.expenseCreatedAt),
  );
  return {
    title: 'Expenses Report',
    columns: ['Day', 'Expense', 'Description', 'Amount'],
    rows: expenses.map((expense) => [
      expense.expenseCreatedAt.slice(0, 10),
      expense.expenseName,
      expense.expenseDescription,
      Number(expense.expenseAmount),
    ]),
    totals: ['Total', '', '', sum(expenses, ({ expenseAmount }) => Number(expenseAmount))],
  };
};

const debtsReport = ({ world, store }: ReportRequest): ReportTable => {
  // Customers who owe nothing are left out, and so is a balance below zero, which therefore
  // doesn't reduce the total owed.
  const debts = customersOf(world, store)
    .map((customer) => ({ customer, owes: owedBy(world, customer) }))
    .filter(({ owes }) => owes > 0);
  return {
    title: 'Customer Debts Report',
    columns: ['Customer', 'Phone', 'Owes'],
    rows: debts.map(({ customer, owes }) => [
      customer.customerName,
      customer.customerPhone ?? '',
      owes,
    ]),
    totals: ['Total', '', sum(debts, ({ owes }) => owes)],
  };
};

const customerSalesReport = (request: ReportRequest): ReportTable => {
  // Grouped by customer id, not by name, so two customers with the same name keep separate rows. A
  // sale without a customer is looked up under id 0, and where no record is found the row reads
  // Walk-in Customer.
  const sales = periodSales(request);
  return {
    title: 'Customer Sales Report',
    columns: ['Customer', 'Sales', 'Total'],
    rows: groupBy(sales, (sale) => sale.customerId).map(([id, rows]) => [
      request.world.customers.get(id ?? 0)?.customerName ?? 'Walk-in Customer',
      rows.length,
      amount(rows),
    ]),
    totals: ['Total', sales.length, amount(sales)],
  };
};

const taxReport = (request: ReportRequest): ReportTable => {
  // Sales without a tax submission stay out of the rows and of the totals. The rows then regroup
  // the remaining lines by tax code, so one sale can add to several rows.
  const sales = periodSales(request).filter(({ taxSubmission }) => taxSubmission);
  const lines = sales.flatMap((sale) => sale.saleItems);
  return {
    title: 'Taxation Report',
    columns: ['Tax type', 'Sales with tax', 'Tax'],
    rows: groupBy(lines, (line) => line.itemTaxCode).map(([code, rows]) => [
      code,
      sum(rows, (line) => line.itemTotal),
      sum(rows, (line) => line.itemTaxAmount),
    ]),
    totals: ['Total', amount(sales), taxIn(sales)],
  };
};

/**
 * With onlyDifferences set, shifts whose cash was right are dropped. A shift belongs to the period
 * in which it was opened, even if it closed later.
 */
const shiftReport =
  (title: string, onlyDifferences: boolean) =>
  (request: ReportRequest): ReportTable => {
    const { world, store } = request;
    const inPeriod = within(request);
    const rows = world.shifts
      .where((shift) => shift.storeId === store.storeId && inPeriod(shift.shiftOpenedAt))
      .map((shift) => {
        const expected = expectedCash(world, shift);
        // Counted cash less expected cash: 480 against 500 gives -20, which is short, and 510
        // gives 10, which is over. A shift that is still open has no closing cash and gets 0, so
        // the variance report leaves it out. In the total, over and short cancel out: these two
        // make -10.
        const difference =
          shift.shiftClosingCash === null ? 0 : sum([shift.shiftClosingCash, -expected], Number);
        // The const assertion fixes the row as a tuple, so the filter and the total can take the
        // fourth place as a number.
        return [shift.shiftOpenedAt, shift.cashierName, expected, difference] as const;
      })
      .filter(([, , , difference]) => !onlyDifferences || difference !== 0);
    return {
      title,
      columns: ['Opened', 'Cashier', 'Cash expected', 'Over or short'],
      rows: rows.map((row) => [...row]),
      totals: ['Total', '', '', sum(rows, ([, , , difference]) => difference)],
    };
  };

/** Every report by its address, with the right it asks for. */
export const REPORTS: Readonly<
  Record<string, { right: Feature; make: (request: ReportRequest) => ReportTable }>
> = {
  sales: { right: 'reports.sales', make: salesReport },
  'profit-analysis': { right: 'reports.profit_analysis', make: profitReport },
  purchases: { right: 'reports.purchases', make: purchasesReport },
  inventory: { right: 'reports.inventory', make: stockReport('Inventory Report') },
  'stock-movement': { right: 'reports.stock_movement', make: movementReport },
  expenses: { right: 'reports.expenses', make: expensesReport },
  'customer-debts': { right: 'reports.customer_debts', make: debtsReport },
  'customer-sales': { right: 'reports.customer_sales', make: customerSalesReport },
  taxation: { right: 'reports.taxation', make: taxReport },
  shifts: { right: 'reports.shifts', make: shiftReport('Shifts Report', false) },
  'shift-variance': {
    right: 'reports.shift_variance',
    make: shiftReport('Shift Variance Report', true),
  },
  'storage-centers': {
    right: 'reports.storage_centers',
    make: stockReport('Storage Centers Report'),
  },
};

/** A figure as the printed report writes it: money and amounts with cents, counts without. */
export const cellText = (cell: Cell): string => {
  // Text passes unchanged, including the blank cells that fill up a totals line.
  if (typeof cell === 'string') return cell;
  return Number.isInteger(cell) ? quantityText(cell) : moneyText(cell);
};
