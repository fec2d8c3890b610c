/*
 * Builds the spreadsheet routes for one kind of contact from a description of its columns, checks
 * and ways to save. A picked file goes to the check route, which returns its rows with their
 * problems and saves nothing; the rows then come back as JSON to the import route, which checks
 * them again through the same `problemsIn`. A row with a code changes an existing contact, a row
 * without one adds a new one.
 */
import { type Context, Hono } from 'hono';
import { may, needs, ownerOnly } from './access';
import { done, type Env, Refusal } from './answers';
import { type Body, readBody, textOf } from './input';
import { readPickedSheet, type SheetColumns, sendSheet } from './spreadsheets';

interface ContactSheet<Contact extends object> {
  /** Its plural stands in the paths. */
  noun: 'customer' | 'supplier';
  /** The first column holds the code of an existing record. */
  columns: SheetColumns;
  /** Every record that a file can hold. */
  all: (c: Context<Env>) => Contact[];
  /** What is wrong with each field of a whole record; `current` is the one it changes. */
  problems: (c: Context<Env>, details: Body, current?: Contact) => Record<string, string>;
  add: (c: Context<Env>, details: Body) => Contact;
  /**
   * Gets the whole record, the contact's own fields with the row's laid over them, and has to
   * change `contact` in place, as that object is what the import returns.
   */
  change: (contact: Contact, details: Body) => void;
}

/** Template, export, check and import of customers or suppliers. Rows leave out what the file didn't hold. */
export const contactSheetRoutes = <Contact extends object>(sheet: ContactSheet<Contact>) => {
  const { noun, columns, all } = sheet;
  const plural = `${noun}s`;
  const path = `/store/:storeId/${plural}`;
  // The first column is the code, so the order of `columns` matters: another one in front would
  // change how rows find their contacts.
  const codeField = columns[0]?.[1] ?? '';
  const codeOf = (row: object) => textOf(Reflect.get(row, codeField));
  const named = (c: Context<Env>, row: Body): Contact | undefined =>
    all(c).find((contact) => codeOf(row) !== '' && codeOf(contact) === codeOf(row));

  // Takes all rows at once because a repeated code shows only against the rest of the file.
  const problemsIn = (c: Context<Env>, rows: readonly Body[]) => {
    const codes = rows.map(codeOf);
    return rows.map((row) => {
      const code = codeOf(row);
      const current = named(c, row);
      // The row is laid over the existing contact, so a column missing from the file is checked
      // with the value already on record, not as empty.
      const problems = sheet.problems(c, { ...current, ...row }, current);
      // The right comes first, so a member without it gets the same message whether or not the
      // code exists. A repeat shows when first and last index differ: in `7`, none, `7` they are 0
      // and 2, so both rows are marked, while the row without a code is passed over.
      if (code && !may(c.get('member'), `${noun}.update`)) {
        problems[codeField] =
          `You can't change existing ${plural}. Remove this row, or ask the store owner.`;
      } else if (code && !current) problems[codeField] = `No ${noun} has the code ${code}.`;
      else if (code && codes.indexOf(code) !== codes.lastIndexOf(code))
        problems[codeField] = `The code ${code} is in the file more than once.`;
      return problems;
    });
  };

  return new Hono<Env>()
    .get(`${path}/import-template`, needs(`${noun}.create`), (c) =>
      sendSheet(c, `${plural}-template`, columns),
    )
    .get(`${path}/export`, ownerOnly, (c) => sendSheet(c, plural, columns, all(c)))
    .post(`${path}/import/check`, needs(`${noun}.create`), async (c) => {
      const rows = await readPickedSheet(c, columns);
      const problems = problemsIn(
        c,
        rows.map(({ cells }) => cells),
      );
      return done(c, {
        rows: rows.map(({ row, cells }, index) => ({
          row,
          action: codeOf(cells) ? 'update' : 'create',
          ...cells,
          errors: problems[index],
        })),
      });
    })
    .post(`${path}/import`, needs(`${noun}.create`), async (c) => {
      const sent = (await readBody(c))[plural];
      const rows: Body[] = Array.isArray(sent) ? sent : [];
      // Checked again because these rows come from the request, not from the file that was read
      // earlier.
      const errors = problemsIn(c, rows).flatMap((problems, index) =>
        Object.entries(problems).map(([field, message]) => ({ index, field, message })),
      );
      // Thrown before the first change, so a file is taken whole or not at all.
      if (errors.length > 0) {
        throw new Refusal(422, 'Some rows were rejected. Nothing was imported.', { errors });
      }
      const created: Contact[] = [];
      const updated: Contact[] = [];
      for (const row of rows) {
        const contact = named(c, row);
        if (contact) {
          sheet.change(contact, { ...contact, ...row });
          updated.push(contact);
        } else created.push(sheet.add(c, row));
      }
      return done(c, { created, updated }, '');
    });
};
