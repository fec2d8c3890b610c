/*
 * Keeps the suppliers of a store, through single requests and through the contact sheet routes.
 * Both ways share supplierProblems for checking and supplierDetails for turning input into fields,
 * so a rule changed there holds for both. Names are unique within a store, whatever their
 * capitals. Purchases and returns use supplierOf to find the supplier they are booked under.
 */
import { type Context, Hono } from 'hono';
import { needs } from '../access';
import { done, type Env, Refusal } from '../answers';
import { timeText } from '../clock';
import { contactSheetRoutes } from '../contactSheets';
import { type Body, idOf, isEmail, readBody, textOf, textOrNull } from '../input';
import type { Store, Supplier, World } from '../records';

const suppliersOf = (world: World, store: Store): Supplier[] =>
  world.suppliers.where((supplier) => supplier.storeId === store.storeId);

/**
 * Gives null both for an unknown id and for a supplier of another store. The update route turns
 * that into a 404, while purchases and returns go on without a supplier.
 */
export const supplierOf = (world: World, store: Store, id: unknown): Supplier | null =>
  suppliersOf(world, store).find((supplier) => supplier.supplierId === idOf(id)) ?? null;

/**
 * The suppliers a name must differ from. The current one is left out by object identity, so it has
 * to be the record from the table and not a copy; with undefined nobody is left out.
 */
const othersThan = (c: Context<Env>, current: Supplier | undefined): Supplier[] =>
  suppliersOf(c.get('world'), c.get('store')).filter((supplier) => supplier !== current);

const sameName = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase();

/** What is wrong with each field of a supplier. */
const supplierProblems = (
  others: readonly Supplier[],
  details: Partial<Record<string, unknown>>,
): Record<string, string> => {
  const name = textOf(details.supplierName);
  const email = textOf(details.supplierEmail);
  const problems: Record<string, string> = {};
  if (!name) problems.supplierName = "Enter the supplier's name.";
  else if (others.some((other) => sameName(other.supplierName, name)))
    problems.supplierName = 'A supplier with this name already exists.';
  // Counts digits only, so spaces, brackets and the plus sign are free to use: "+12 (34) 5" has 5
  // digits and is refused.
  if (textOf(details.supplierPhone).replace(/\D/g, '').length < 6)
    problems.supplierPhone = 'Enter a valid phone number, with its country code.';
  // The email is optional, and only one that was filled in has to be valid.
  if (email && !isEmail(email)) problems.supplierEmail = 'Enter a valid email address.';
  return problems;
};

/**
 * Holds every field that a user can edit, so an update replaces them together: an address left out
 * of the body is not kept. Ids, store and creation time are absent, which is why assigning this
 * over a supplier leaves them as they were.
 */
const supplierDetails = (body: Body) => ({
  supplierName: textOf(body.supplierName),
  supplierPhone: textOf(body.supplierPhone),
  supplierEmail: textOrNull(body.supplierEmail),
  supplierAddress: textOrNull(body.supplierAddress),
  supplierCategory: textOrNull(body.supplierCategory),
  supplierUpdatedAt: timeText(),
});

const addSupplier = (world: World, store: Store, body: Body): Supplier =>
  world.suppliers.add((supplierId) => ({
    ...supplierDetails(body),
    supplierId,
    storeId: store.storeId,
    supplierCreatedAt: timeText(),
    supplierDeletedAt: null,
  }));

export const supplierSheetRoutes = contactSheetRoutes<Supplier>({
  noun: 'supplier',
  columns: [
    ['Supplier Code', 'supplierId'],
    ['Name', 'supplierName'],
    ['Phone', 'supplierPhone'],
    ['Email', 'supplierEmail'],
    ['Address', 'supplierAddress'],
    ['Category', 'supplierCategory'],
  ],
  all: (c) => suppliersOf(c.get('world'), c.get('store')),
  // Passing on the current supplier keeps a row that changes one from clashing with its own name.
  problems: (c, details, current) => supplierProblems(othersThan(c, current), details),
  add: (c, details) => addSupplier(c.get('world'), c.get('store'), details),
  // Changes the record in place, so whoever holds the supplier sees the new details.
  change: (supplier, details) => Object.assign(supplier, supplierDetails(details)),
});

/**
 * Reads and checks the body in one go, so that callers get only a body without problems. The
 * refusal carries the messages alone, without the names of their fields.
 */
const checkedBody = async (c: Context<Env>, current?: Supplier): Promise<Body> => {
  const body = await readBody(c);
  const errors = Object.values(supplierProblems(othersThan(c, current), body));
  if (errors.length > 0) throw new Refusal(422, 'Check the supplier', { errors });
  return body;
};

export const supplierRoutes = new Hono<Env>()
  .get('/store/:storeId/suppliers', (c) =>
    done(c, { suppliers: suppliersOf(c.get('world'), c.get('store')) }),
  )
  .post('/store/:storeId/suppliers/add', needs('supplier.create'), async (c) => {
    // The body is awaited before addSupplier is called, so a refused one adds nothing.
    const supplier = addSupplier(c.get('world'), c.get('store'), await checkedBody(c));
    return done(c, { supplier }, 'Supplier added');
  })
  .put('/store/:storeId/suppliers/update/:supplierId', needs('supplier.update'), async (c) => {
    const supplier = supplierOf(c.get('world'), c.get('store'), c.req.param('supplierId'));
    if (!supplier) throw new Refusal(404, 'This supplier is gone.');
    // Handing over the supplier lets it keep its own name, or change just the capitals in it.
    Object.assign(supplier, supplierDetails(await checkedBody(c, supplier)));
    return done(c, { supplier }, 'Supplier updated');
  });
