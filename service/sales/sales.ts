/*
 * Makes sales and lists them. A posted sale goes through checkSale, which throws a refusal when
 * the input does not fit and otherwise hands a CheckedSale to recordSale. That one adds the sale,
 * then moves the stock, then remembers the client's id, so that a repeated request finds the first
 * sale. The sample builder calls recordSale directly, which is why the checks live outside it.
 * Both routes shape a sale with saleAnswer.
 */
import { type Context, Hono } from 'hono';
import { may, needs } from '../access';
import { done, type Env, type Member, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { owedBy } from '../customers/customerDebts';
import { customerOf } from '../customers/customers';
import { type Body, idOf, isOn, numberOf, readBody, textOf } from '../input';
import { countsStock, moveStock } from '../items/stock';
import { moneyText, quantityText, sum, toCents } from '../money';
import { PROVIDERS } from '../providers';
import type {
  Customer,
  Item,
  MobileMoneyProvider,
  Sale,
  SaleLine,
  Store,
  User,
  World,
} from '../records';
import { mustOpenShift, shiftForSale } from '../shifts/shifts';
import { receiptOf, submitSale } from '../tax/taxSubmissions';
import { saleAnswer, salesOf } from './saleRecords';

/**
 * These two methods may leave a debt: recordSale sets `owes` for them alone, and checkSale refuses
 * both for the default customer.
 */
const CREDIT = '02';
const PART_CREDIT = '03';
const METHODS = ['01', CREDIT, PART_CREDIT, '04', '05', '06', '07', '08'];

/** A sale that has passed every check and only needs writing down. */
export interface CheckedSale {
  store: Store;
  seller: User;
  sellerName: string;
  customer: Customer;
  lines: {
    item: Item;
    quantity: number;
    /**
     * For one unit, with the tax already in it.
     */
    price: number;
    /**
     * Taken off the whole line, not off each unit.
     */
    discount: number;
    taxCode: string;
    /**
     * A fraction, such as 0.16.
     */
    taxRate: number;
  }[];
  method: string;
  /**
   * May be more than the total; recordSale then leaves nothing owed.
   */
  paid: number;
  provider: MobileMoneyProvider | null;
  soldAt: string;
  /**
   * Null when the client sent none; such a sale is not kept for retries.
   */
  clientId: string | null;
  madeOffline: boolean;
  shiftId: number | null;
}

/**
 * The store is part of the key, so two stores can use the same client id, and letter case makes no
 * difference: store 7 with "AB-1" gives "7:ab-1".
 */
const clientKey = (store: Store, clientId: string): string =>
  `${store.storeId}:${clientId.toLowerCase()}`;

/**
 * Checks nothing itself, so callers must pass values that already fit. The sale is added first
 * because its line ids and the stock movements are built on the new sale id.
 */
export const recordSale = (world: World, sale: CheckedSale): Sale => {
  const { store, customer } = sale;
  const made = world.sales.add((saleId): Sale => {
    const saleItems = sale.lines.map(
      ({ item, quantity, price, discount, taxCode, taxRate }, place): SaleLine => {
        // A discount larger than the line brings it to zero, never below: 3 at 10 less 5 is 25,
        // less 40 is 0.
        const itemTotal = toCents(Math.max(0, price * quantity - discount));
        // Line ids follow from the sale id, so the second line of sale 12 is 1202, which leaves
        // room for 100 lines a sale. The tax is taken out of the line total, not added to it: 116
        // at 0.16 holds 116 × 0.16 / 1.16 = 16.
        return {
          saleItemId: saleId * 100 + place + 1,
          saleId,
          businessItemId: item.businessItemId,
          businessItemName: item.businessItemName,
          businessItemMeasurementUnit: item.businessItemMeasurementUnit,
          itemQuantity: quantity,
          itemPrice: price,
          itemDiscount: discount,
          itemTaxCode: taxCode,
          itemTaxRate: taxRate,
          itemTaxAmount: toCents((itemTotal * taxRate) / (1 + taxRate)),
          itemTotal,
        };
      },
    );
    const total = sum(saleItems, (line) => line.itemTotal);
    // On credit the unpaid rest is owed: a total of 100 with 30 paid owes 70. With other methods
    // `owes` is 0 whatever was paid.
    const onCredit = sale.method === CREDIT || sale.method === PART_CREDIT;
    return {
      saleId,
      storeId: store.storeId,
      saleType: 'physical',
      paymentMethod: sale.method,
      amountPaid: moneyText(sale.paid),
      amountPaidAt: sale.soldAt,
      saleItems,
      saleMadeBy: sale.seller.id,
      saleMadeByPerson: sale.sellerName,
      saleCreatedAt: sale.soldAt,
      saleUpdatedAt: sale.soldAt,
      saleDeletedAt: '',
      saleClientId: sale.clientId,
      saleMadeOffline: sale.madeOffline ? 1 : 0,
      saleStockShortOnSync: 0,
      saleMobileMoneyProvider: sale.provider?.providerName ?? null,
      customerId: customer.customerId,
      shiftId: sale.shiftId,
      total,
      owes: onCredit ? toCents(Math.max(0, total - sale.paid)) : 0,
      owedNoMore: 0,
      taxSubmission: submitSale(store, sale.soldAt, saleItems),
    };
  });
  for (const { item, quantity } of sale.lines) {
    if (!countsStock(item) || quantity === 0) continue;
    moveStock(world, item, '11', quantity, { createdAt: sale.soldAt, invRefDocId: made.saleId });
    // Read after the movement, so this line's quantity is already counted. An offline sale skips
    // the stock check and is flagged here instead of refused.
    if (sale.madeOffline && Number(item.stockLevel) < 0) made.saleStockShortOnSync = 1;
  }
  // The sale route looks here before making a sale; without this entry a retry would make a second
  // one.
  if (sale.clientId) world.salesByClientId.set(clientKey(store, sale.clientId), made);
  return made;
};

const linesFrom = (
  world: World,
  store: Store,
  value: unknown,
  madeOffline: boolean,
): CheckedSale['lines'] => {
  refuseUnless(Array.isArray(value) && value.length > 0, 422, 'Add an item to the sale.');
  return (value as Body[]).map((line) => {
    const item = world.items.get(idOf(line?.businessItemId));
    // A sale made offline has happened: an item deleted since must not undo it.
    if (item?.storeId !== store.storeId || (item.businessItemDeletedAt !== null && !madeOffline)) {
      // An unknown id and an item of another store both end here. There may be no item record to
      // name, so the name comes from the request.
      throw new Refusal(
        422,
        `${textOf(line?.businessItemName) || 'An item'} is no longer in this store.`,
      );
    }
    // A quantity or price that cannot be read becomes -1 and fails the check below, while a
    // missing discount or tax rate counts as 0. A quantity of zero passes.
    const quantity = numberOf(line.itemQuantity) ?? -1;
    const price = numberOf(line.itemPrice) ?? -1;
    const discount = numberOf(line.itemDiscount) ?? 0;
    const taxRate = numberOf(line.itemTaxRate) ?? 0;
    refuseUnless(
      quantity >= 0 && price >= 0 && discount >= 0 && taxRate >= 0,
      422,
      `Check the quantity and price of ${item.businessItemName}.`,
    );
    return { item, quantity, price, discount, taxCode: textOf(line.itemTaxCode), taxRate };
  });
};

/**
 * Adds up the lines per item first: two lines of 3 with 5 in stock are short, though each alone
 * would fit. Short items are gathered into one refusal, so the seller sees them together.
 */
const refuseShortStock = (lines: CheckedSale['lines']): void => {
  const wanted = new Map<Item, number>();
  for (const { item, quantity } of lines) wanted.set(item, (wanted.get(item) ?? 0) + quantity);
  // The small margin absorbs floating-point error: three lines of 0.1 add up to
  // 0.30000000000000004 and must still fit a stock of 0.3.
  const errors = [...wanted]
    .filter(([item, quantity]) => countsStock(item) && quantity > Number(item.stockLevel) + 1e-9)
    .map(([item]) =>
      Number(item.stockLevel) > 0
        ? `Only ${quantityText(Number(item.stockLevel))} of ${item.businessItemName} in stock.`
        : `${item.businessItemName} is out of stock.`,
    );
  if (errors.length > 0) throw new Refusal(422, 'Not enough stock', { errors });
};

/**
 * Keeps the clock time as written and drops fractions and zone, so "T14:20:05.120+02:00" becomes
 * 14:20:05 with no conversion. Anything of another shape becomes the present moment.
 */
const soldAtFrom = (value: unknown): string => {
  const wallClock = /^(\d{4}-\d\d-\d\d)T(\d\d:\d\d:\d\d)/.exec(textOf(value));
  return wallClock ? `${wallClock[1]} ${wallClock[2]}` : timeText();
};

const checkSale = (
  world: World,
  store: Store,
  member: Member,
  seller: User,
  body: Body,
): CheckedSale => {
  const madeOffline = isOn(body.madeOffline);
  const soldAt = soldAtFrom(body.soldAt);
  // An offline sale is matched to a shift by its own time, because it may arrive long after it was
  // made.
  const shift = shiftForSale(world, store, seller, madeOffline ? soldAt : null);
  refuseUnless(shift || !mustOpenShift(store, member), 422, 'Open a shift before making a sale');

  const lines = linesFrom(world, store, body.saleItems, madeOffline);
  if (store.storeAllowNegativeStock === 0 && !madeOffline) refuseShortStock(lines);

  const method = textOf(body.paymentMethod);
  refuseUnless(METHODS.includes(method), 422, 'Choose how the customer paid.');
  const paid = numberOf(body.amountPaid) ?? 0;
  refuseUnless(paid >= 0, 422, 'Check the amount paid.');
  const customer = customerOf(world, store, idOf(body.customerId));
  refuseUnless(
    !customer.customerIsDefault || (method !== CREDIT && method !== PART_CREDIT),
    422,
    "Pick a customer to sell on credit. The walk-in customer can't owe money.",
  );
  // An unknown provider is stored as null and does not stop the sale.
  const providerId = idOf(body.mobileMoneyProviderId);
  return {
    store,
    seller,
    sellerName: member.name,
    customer,
    lines,
    method,
    paid,
    provider: PROVIDERS.find((row) => row.mobileMoneyProviderId === providerId) ?? null,
    soldAt,
    clientId: textOf(body.clientSaleId) || null,
    madeOffline,
    shiftId: shift?.shiftId ?? null,
  };
};

/**
 * The debt is worked out after the sale is stored, so it includes this sale. It is null for the
 * default customer, who cannot owe.
 */
const madeAnswer = (c: Context<Env>, sale: Sale) => {
  const world = c.get('world');
  const customer = world.customers.get(sale.customerId ?? 0);
  return done(
    c,
    {
      sale: { ...saleAnswer(world, sale), zraReceipt: receiptOf(world, c.get('store'), sale) },
      customerOwes:
        !customer || customer.customerIsDefault ? null : moneyText(owedBy(world, customer)),
    },
    'Sale made',
  );
};

/**
 * The term must already be in lower case. Sale 42 is found by "00042" as well as by "42".
 */
const mentions = (world: World, sale: Sale, term: string): boolean =>
  [
    String(sale.saleId).padStart(5, '0'),
    world.customers.get(sale.customerId ?? 0)?.customerName ?? '',
    ...sale.saleItems.map((line) => line.businessItemName),
  ].some((text) => text.toLowerCase().includes(term));

export const saleRoutes = new Hono<Env>()
  .post('/store/:storeId/sales/make', needs('sale.create'), async (c) => {
    const body = await readBody(c);
    const world = c.get('world');
    const store = c.get('store');
    // A repeated id is a retry whose first answer was lost: give that sale back, make no second one.
    const before = world.salesByClientId.get(clientKey(store, textOf(body.clientSaleId)));
    // Nothing is awaited between the lookup and recordSale, so two requests with the same id
    // cannot both find it unused.
    return madeAnswer(
      c,
      before ?? recordSale(world, checkSale(world, store, c.get('member'), c.get('user'), body)),
    );
  })
  .get('/store/:storeId/sales', (c) => {
    const world = c.get('world');
    const search = c.req.query('search');
    const term = search?.trim().toLowerCase();
    // A member without this right gets an empty list, not a refusal.
    const sales = may(c.get('member'), 'sale.list') ? salesOf(world, c.get('store')) : [];
    const found = term ? sales.filter((sale) => mentions(world, sale, term)) : sales;
    return done(c, {
      sales: found.map((sale) => saleAnswer(world, sale)),
      ...(term && { search }),
    });
  });
