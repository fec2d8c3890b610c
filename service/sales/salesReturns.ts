/*
 * Takes sold goods back and lists the returns. The make route matches the posted lines to the
 * lines of the sale, and recordSalesReturn then prices them with worthOf, settles the customer's
 * debt before giving cash back, and moves the goods into stock. Earlier returns are read twice:
 * for how much may still come back, and for how much money is left on a line. The sale's own lines
 * stay as sold; only its `owes` and `owedNoMore` change.
 */
import { Hono } from 'hono';
import { may, needs } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { type Body, idOf, numberOf, readBody, textOf } from '../input';
import { countsStock, moveStock } from '../items/stock';
import { moneyText, quantityText, sum, toCents } from '../money';
import type { Sale, SaleLine, SalesReturn, SalesReturnLine, Store, User, World } from '../records';
import { cashLeftOf, shiftForSale } from '../shifts/shifts';

const REASONS = ['damaged', 'wrongProduct', 'refund', 'expired', 'other'];

const returnsOf = (world: World, store: Store): SalesReturn[] =>
  world.salesReturns.where((row) => row.storeId === store.storeId);

/** Halves up, as the phone rounds a return. */
const roundUp = (value: number): number => Math.round(value * 100) / 100;

type Worth = Pick<SalesReturnLine, 'itemDiscount' | 'itemTaxAmount' | 'itemTotal'>;

/** So much of a sold line, as the phone works it out. The last part is what earlier ones have left. */
const worthOf = (world: World, sold: SaleLine, quantity: number): Worth => {
  // The return being made is not among these, because worthOf runs while that row is still being
  // built.
  const before = world.salesReturns
    .where((row) => row.saleId === sold.saleId)
    .flatMap((row) => row.salesReturnItems)
    .filter((line) => line.saleItemId === sold.saleItemId);
  // What was sold less what earlier returns took, for one field of the line.
  const left = (field: keyof Worth | 'itemQuantity'): number =>
    toCents(sold[field] - sum(before, (line) => line[field]));
  const most: Worth = {
    itemDiscount: left('itemDiscount'),
    itemTaxAmount: left('itemTaxAmount'),
    itemTotal: left('itemTotal'),
  };
  // The last part takes the remainder, so the parts add up to the sold line exactly. Three at 10
  // less a discount of 1 total 29: the first two units give 9.67 each, the last one 9.66. A sold
  // quantity of zero also ends here, which keeps the division below from dividing by zero.
  if (quantity >= left('itemQuantity')) return most;
  const itemDiscount = roundUp((sold.itemDiscount * quantity) / sold.itemQuantity);
  // Rounding may push a part upwards, so it is held to what is left on the line.
  const itemTotal = Math.min(
    most.itemTotal,
    Math.max(0, roundUp(sold.itemPrice * quantity - itemDiscount)),
  );
  const tax = toCents((itemTotal * sold.itemTaxRate) / (1 + sold.itemTaxRate));
  return {
    itemDiscount: Math.min(most.itemDiscount, itemDiscount),
    itemTaxAmount: Math.min(most.itemTaxAmount, tax),
    itemTotal,
  };
};

/**
 * The lines must already belong to this sale and be within what can come back; recordSalesReturn
 * does not look again.
 */
interface CheckedReturn {
  store: Store;
  sale: Sale;
  maker: User;
  makerName: string;
  lines: { sold: SaleLine; quantity: number }[];
  reason: string;
  madeAt: string;
}

export const recordSalesReturn = (world: World, checked: CheckedReturn): SalesReturn => {
  const { store, sale, maker, madeAt } = checked;
  const made = world.salesReturns.add((salesReturnId): SalesReturn => {
    const salesReturnItems = checked.lines.map(
      ({ sold, quantity }, place): SalesReturnLine => ({
        salesReturnItemId: salesReturnId * 100 + place + 1,
        salesReturnId,
        saleItemId: sold.saleItemId,
        businessItemId: sold.businessItemId,
        businessItemName: sold.businessItemName,
        businessItemMeasurementUnit: sold.businessItemMeasurementUnit,
        itemQuantity: quantity,
        itemPrice: sold.itemPrice,
        ...worthOf(world, sold, quantity),
        itemCreatedAt: madeAt,
        itemUpdatedAt: madeAt,
        itemDeletedAt: null,
      }),
    );
    const total = sum(salesReturnItems, (line) => line.itemTotal);
    // The debt is paid off first and only the rest is cash. With 30 owed on a sale of 100, a
    // return worth 50 puts 30 on the account and gives 20 back.
    const onAccount = Math.min(sale.owes, total);
    const cashBack = toCents(total - onAccount);
    // `drawerCashBack` is the part of the cash that cashLeftOf allows, so it can be lower than
    // `cashBack`.
    return {
      salesReturnId,
      storeId: store.storeId,
      saleId: sale.saleId,
      customerId: sale.customerId,
      returnMadeBy: maker.id,
      returnMadeByPerson: checked.makerName,
      returnReason: checked.reason,
      salesReturnItems,
      returnCreatedAt: madeAt,
      returnUpdatedAt: madeAt,
      returnDeletedAt: null,
      salesReturnOnAccount: moneyText(onAccount),
      cashBack: moneyText(cashBack),
      drawerCashBack: moneyText(Math.min(cashBack, cashLeftOf(world, sale))),
      shiftId: shiftForSale(world, store, maker, madeAt)?.shiftId ?? null,
    };
  });
  const onAccount = Number(made.salesReturnOnAccount);
  // The amount moves from `owes` to `owedNoMore`, so paidOf gives the same answer as before: 100 -
  // 30 - 0 and 100 - 0 - 30 are both 70.
  sale.owes = toCents(sale.owes - onAccount);
  sale.owedNoMore = toCents(sale.owedNoMore + onAccount);
  for (const { businessItemId, itemQuantity } of made.salesReturnItems) {
    const item = world.items.get(businessItemId);
    // The return stands even when the item record is gone or keeps no stock; only the movement is
    // skipped.
    if (!item || !countsStock(item) || itemQuantity === 0) continue;
    moveStock(world, item, '03', itemQuantity, {
      createdAt: madeAt,
      invRefDocId: made.salesReturnId,
    });
  }
  return made;
};

const returnedBefore = (world: World, sold: SaleLine): number =>
  sum(
    world.salesReturns.where((row) => row.saleId === sold.saleId),
    (row) =>
      sum(row.salesReturnItems, (line) =>
        line.saleItemId === sold.saleItemId ? line.itemQuantity : 0,
      ),
  );

const linesFrom = (world: World, sale: Sale, value: unknown): CheckedReturn['lines'] => {
  // Anything but a list counts as no lines and is refused at the end of this method.
  const lines = (Array.isArray(value) ? (value as Body[]) : []).map((line) => {
    // The request's `salesReturnItemId` carries the id of the sold line, not that of a return
    // line.
    const sold = sale.saleItems.find((row) => row.saleItemId === idOf(line?.salesReturnItemId));
    if (!sold) throw new Refusal(422, 'An item was not on this sale.');
    const quantity = numberOf(line.itemQuantity) ?? -1;
    const left = sold.itemQuantity - returnedBefore(world, sold);
    refuseUnless(quantity >= 0, 422, `Check the quantity of ${sold.businessItemName}.`);
    // The margin forgives floating-point error in fractional quantities.
    refuseUnless(
      quantity <= left + 1e-9,
      422,
      left > 0
        ? `Only ${quantityText(left)} of ${sold.businessItemName} can still come back.`
        : `${sold.businessItemName} has already come back.`,
    );
    return { sold, quantity };
  });
  // Single lines may be zero, but a return needs at least one line above it.
  refuseUnless(
    lines.some(({ quantity }) => quantity > 0),
    422,
    'Enter how much comes back.',
  );
  return lines;
};

/**
 * An empty term matches every row, so the route can filter without testing for a search.
 */
const mentions = (row: SalesReturn, term: string): boolean =>
  [
    String(row.salesReturnId).padStart(5, '0'),
    row.returnReason,
    row.returnMadeByPerson,
    ...row.salesReturnItems.map((line) => line.businessItemName),
  ].some((text) => text.toLowerCase().includes(term));

export const salesReturnRoutes = new Hono<Env>()
  .get('/store/:storeId/sales-returns', (c) => {
    const search = c.req.query('search');
    const term = search?.trim().toLowerCase() ?? '';
    const rows = may(c.get('member'), 'salesReturn.list')
      ? returnsOf(c.get('world'), c.get('store')).reverse()
      : [];
    return done(c, {
      salesReturns: rows.filter((row) => mentions(row, term)),
      ...(term && { search }),
    });
  })
  .post('/store/:storeId/sales-returns/make', needs('salesReturn.create'), async (c) => {
    const body = await readBody(c);
    const world = c.get('world');
    const store = c.get('store');
    const sale = world.sales.get(idOf(body.saleId));
    // A sale that does not exist and a sale of another store get the same answer.
    if (sale?.storeId !== store.storeId) throw new Refusal(422, 'This sale is not here.');
    const reason = textOf(body.returnReason);
    refuseUnless(REASONS.includes(reason), 422, 'Choose why the items come back.');
    // linesFrom runs while this argument is being built, so a refused line leaves nothing
    // recorded.
    const salesReturn = recordSalesReturn(world, {
      store,
      sale,
      maker: c.get('user'),
      makerName: c.get('member').name,
      lines: linesFrom(world, sale, body.salesReturnItems),
      reason,
      madeAt: timeText(),
    });
    return done(c, { salesReturn }, 'Sales return made');
  });
