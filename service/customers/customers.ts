/*
 * Finds a store's customers, checks their details and serves the routes that list, add, change and
 * delete them and show their sales. Requests that name a customer go through namedCustomer, which
 * holds them to the store of the request, and those that change one go through editable on top of
 * it. Debts are worked out when asked for, by owedBy or, for the list, in one pass over the sales.
 * The default customer is the one customerOf falls back on.
 */
import { type Context, Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal, refuseUnless } from '../answers';
import { timeText } from '../clock';
import { type Body, idOf, isEmail, isOn, readBody, textOf, textOrNull } from '../input';
import { moneyText, toCents } from '../money';
import type { Customer, Store, World } from '../records';
import { saleAnswer, salesOf } from '../sales/saleRecords';
import { owedBy, statsOf } from './customerDebts';

export const customersOf = (world: World, store: Store): Customer[] =>
  world.customers.where((customer) => customer.storeId === store.storeId);

/** The customer of that id in the store, else the walk-in customer. */
export const customerOf = (world: World, store: Store, id: number): Customer => {
  // An id from another store counts as unknown, so it ends at the walk-in customer too.
  const asked = world.customers.get(id);
  if (asked?.storeId === store.storeId) return asked;
  const walkIn = customersOf(world, store).find((customer) => customer.customerIsDefault);
  if (!walkIn) throw new Refusal(422, 'This store has no walk-in customer.');
  return walkIn;
};

/**
 * The opening balance is taken out so that the raw record doesn't go into the answer. statsOf
 * gives its figures as text.
 */
export const customerAnswer = ({ openingBalance, ...customer }: Customer, owes: number) => ({
  ...customer,
  owes: customer.customerIsDefault ? null : moneyText(owes),
});

export const namedCustomer = (c: Context<Env>): Customer => {
  const customer = c.get('world').customers.get(idOf(c.req.param('customerId')));
  // A missing customer has an undefined storeId here, so it gets the same 404 as one of another
  // store.
  if (customer?.storeId !== c.get('store').storeId)
    throw new Refusal(404, 'This customer is gone.');
  return customer;
};

/**
 * Use this rather than namedCustomer wherever the customer, the payments or the opening balance
 * change.
 */
export const editable = (c: Context<Env>): Customer => {
  const customer = namedCustomer(c);
  refuseUnless(!customer.customerIsDefault, 422, "The walk-in customer can't be changed.");
  return customer;
};

/** What is wrong with each detail of a customer. */
export const customerProblems = (body: Body): Record<string, string> => {
  // The email is optional and is checked only if one is given. A false or empty part spreads to
  // nothing, so good details give an empty object.
  const email = textOf(body.customerEmail);
  return {
    ...(!textOf(body.customerName) && { customerName: 'Customer name is required' }),
    ...(email && !isEmail(email) && { customerEmail: 'Email is not valid' }),
  };
};

export const detailsOf = (body: Body) => ({
  customerName: textOf(body.customerName),
  customerPhone: textOrNull(body.customerPhone),
  customerEmail: textOrNull(body.customerEmail),
  customerTpin: textOrNull(body.customerTpin),
  customerAddress: textOrNull(body.customerAddress),
});

const detailsFrom = (body: Body) => {
  // Tells the first problem only, the name before the email.
  const [problem] = Object.values(customerProblems(body));
  if (problem) throw new Refusal(422, problem);
  return detailsOf(body);
};

/**
 * Doesn't check the details itself, so the caller has to do that first.
 */
export const addCustomer = (
  world: World,
  store: Store,
  details: ReturnType<typeof detailsOf>,
): Customer =>
  world.customers.add((customerId) => ({
    ...details,
    customerId,
    storeId: store.storeId,
    customerIsDefault: false,
    customerCreatedAt: timeText(),
  }));

export const customerRoutes = new Hono<Env>()
  .get('/store/:storeId/customers', (c) => {
    const world = c.get('world');
    const term = c.req.query('search')?.trim().toLowerCase() ?? '';
    // Adds up the debts in one pass, where owedBy would search the sales again for each customer.
    // Sales owing 20 and 15 and an opening balance owing 5 give 40, the same as owedBy.
    const owed = new Map<number | null, number>();
    for (const sale of world.sales.where((row) => row.owes > 0)) {
      owed.set(sale.customerId, (owed.get(sale.customerId) ?? 0) + sale.owes);
    }
    // Name and phone are joined into one text, so a single term can match either.
    const customers = customersOf(world, c.get('store'))
      .filter((row) =>
        `${row.customerName} ${row.customerPhone ?? ''}`.toLowerCase().includes(term),
      )
      .map((row) =>
        customerAnswer(
          row,
          toCents((owed.get(row.customerId) ?? 0) + (row.openingBalance?.owes ?? 0)),
        ),
      );
    return done(c, { customers });
  })
  .post('/store/:storeId/customers/add', needs('customer.create'), async (c) => {
    const details = detailsFrom(await readBody(c));
    const customer = addCustomer(c.get('world'), c.get('store'), details);
    // A customer just added has no sales and no opening balance, so the debt is 0 without working
    // it out.
    return done(c, { customer: customerAnswer(customer, 0) }, 'Customer added');
  })
  .put('/store/:storeId/customers/update/:customerId', needs('customer.update'), async (c) => {
    // detailsFrom throws before anything is assigned, so bad details leave the customer as it was.
    const customer = Object.assign(editable(c), detailsFrom(await readBody(c)));
    return done(
      c,
      { customer: customerAnswer(customer, owedBy(c.get('world'), customer)) },
      'Customer updated',
    );
  })
  .delete('/store/:storeId/customers/delete/:customerId', needs('customer.delete'), (c) => {
    const customer = editable(c);
    // Counts the opening balance as well as the sales. The customer is removed, not marked as
    // deleted, so a debt left over would no longer belong to a customer record.
    refuseUnless(owedBy(c.get('world'), customer) === 0, 422, 'This customer still owes money.');
    c.get('world').customers.remove(customer.customerId);
    return done(c, {}, 'Customer deleted');
  })
  .get('/store/:storeId/customers/:customerId{\\d+}', (c) => {
    const world = c.get('world');
    const customer = namedCustomer(c);
    return done(c, {
      customer: customerAnswer(customer, owedBy(world, customer)),
      stats: statsOf(world, customer),
    });
  })
  .get('/store/:storeId/customers/:customerId{\\d+}/sales', (c) => {
    const world = c.get('world');
    const { customerId } = namedCustomer(c);
    // Falls back to page 1, and below to 10 rows, when idOf gives 0.
    const page = idOf(c.req.query('page')) || 1;
    const perPage = idOf(c.req.query('perPage')) || 10;
    const onlyOwing = isOn(c.req.query('owing'));
    const sales = salesOf(world, c.get('store')).filter(
      (sale) => sale.customerId === customerId && (!onlyOwing || sale.owes > 0),
    );
    // The oldest debt is the next to be paid.
    if (onlyOwing) sales.reverse();
    // Page 3 with 10 rows takes positions 20 to 29, and a page past the end is empty. The total in
    // the answer counts the matches before this cut.
    const shown = sales.slice((page - 1) * perPage, page * perPage);
    return done(c, {
      sales: shown.map((sale) => ({ ...saleAnswer(world, sale), total: moneyText(sale.total) })),
      total: sales.length,
    });
  });
