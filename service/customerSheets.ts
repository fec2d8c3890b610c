/*
 * Exports customers to a spreadsheet and imports them from one, with a template and a check before
 * the import. Both the check and the import run each row through `problemsOf`, together with the
 * codes of all rows; the check only reports, while the import refuses the lot if a single row
 * fails. A row with a customer code updates that customer, and one without adds a new one. The
 * store's default customer stays out of the file and can't be reached by its code.
 */
import { type Context, Hono } from 'hono';
import { may, needs, ownerOnly } from './access';
import { done, type Env, Refusal } from './answers';
import { addCustomer, customerProblems, customersOf, detailsOf } from './customers';
import { type Body, idOf, readBody, textOf } from './input';
import type { Customer } from './records';
import { readPickedSheet, type SheetColumns, sendSheet } from './spreadsheets';

/**
 * Pairs of heading and field. The fields are the keys under which a row's cells are read below, so
 * `customerId` has to stay among them for updates to work.
 */
const COLUMNS: SheetColumns = [
  ['Customer Code', 'customerId'],
  ['Name', 'customerName'],
  ['Phone', 'customerPhone'],
  ['Email', 'customerEmail'],
  ['TPIN', 'customerTpin'],
  ['Address', 'customerAddress'],
];

/**
 * Leaves out the default customer, so a row with its code is told that no such customer exists.
 */
const customerNamedBy = (c: Context<Env>, code: unknown): Customer | undefined =>
  customersOf(c.get('world'), c.get('store')).find(
    (customer) => customer.customerId === idOf(code) && !customer.customerIsDefault,
  );

/** A row leaves out what the file didn't hold; an existing customer keeps that. */
const problemsOf = (c: Context<Env>, row: Body, codes: readonly string[]) => {
  const code = textOf(row.customerId);
  const customer = code ? customerNamedBy(c, code) : undefined;
  const problems = customerProblems({ ...customer, ...row });
  // A row gets one message about its code, and the missing right comes before the rest, so it is
  // the same whether or not the code exists.
  if (code && !may(c.get('member'), 'customer.update')) {
    problems.customerId =
      "You can't change existing customers. Remove this row, or ask the store owner.";
  } else if (code && !customer) problems.customerId = `No customer has the code ${code}.`;
  else if (code && codes.filter((other) => other === code).length > 1)
    problems.customerId = `The code ${code} is in the file more than once.`;
  return problems;
};

/**
 * Rows without a code give an empty text, keeping one entry for each row. `problemsOf` looks for
 * repeats only when a row has a code, so several new customers don't clash.
 */
const codesIn = (rows: readonly Body[]) => rows.map((row) => textOf(row.customerId));

export const customerSheetRoutes = new Hono<Env>()
  .get('/store/:storeId/customers/import-template', needs('customer.create'), (c) =>
    sendSheet(c, 'customers-template', COLUMNS),
  )
  .get('/store/:storeId/customers/export', ownerOnly, (c) => {
    const customers = customersOf(c.get('world'), c.get('store'));
    return sendSheet(
      c,
      'customers',
      COLUMNS,
      customers.filter((customer) => !customer.customerIsDefault),
    );
  })
  .post('/store/:storeId/customers/import/check', needs('customer.create'), async (c) => {
    const rows = await readPickedSheet(c, COLUMNS);
    const codes = codesIn(rows.map(({ cells }) => cells));
    // The action is only what the row asks for: one with an unknown code still says `update`, with
    // the reason in `errors`.
    return done(c, {
      rows: rows.map(({ row, cells }) => ({
        row,
        action: cells.customerId ? 'update' : 'create',
        ...cells,
        errors: problemsOf(c, cells, codes),
      })),
    });
  })
  .post('/store/:storeId/customers/import', needs('customer.create'), async (c) => {
    const { customers } = await readBody(c);
    // Anything but a list counts as no rows, which imports nothing and answers with two empty
    // lists.
    const rows: Body[] = Array.isArray(customers) ? customers : [];
    const codes = codesIn(rows);
    // One entry for each faulty field: a row with a bad phone and an unknown code gives two, both
    // with that row's index.
    const errors = rows.flatMap((row, index) =>
      Object.entries(problemsOf(c, row, codes)).map(([field, message]) => ({
        index,
        field,
        message,
      })),
    );
    if (errors.length > 0) {
      throw new Refusal(422, 'Some rows were rejected. Nothing was imported.', { errors });
    }
    const created: Customer[] = [];
    const updated: Customer[] = [];
    // Runs only once all rows have passed. An existing customer is changed in place, with fields
    // missing from the row filled from the record, so they keep their values; a new one is made
    // from the row alone.
    for (const row of rows) {
      const customer = customerNamedBy(c, row.customerId);
      if (customer) updated.push(Object.assign(customer, detailsOf({ ...customer, ...row })));
      else created.push(addCustomer(c.get('world'), c.get('store'), detailsOf(row)));
    }
    return done(c, { created, updated }, '');
  });
