/*
 * Serves the one route that makes a report and answers where to fetch it. The report must exist,
 * the member must hold its right, and the format and period must be valid before the table is
 * made. Then report.make builds the table, pdfOf or sheetOf turns it into bytes, and keepFile
 * takes them under a name made from the slug.
 */
import { type Context, Hono } from 'hono';
import { may, refuseWithoutRight } from '../../access';
import { done, type Env, Refusal, refuseUnless } from '../../answers';
import { centerFrom, centersOf } from '../../centers/centerStock';
import { idOf, isOn, readBody, textOf } from '../../input';
import type { StorageCenter } from '../../records';
import { fullAddress, keepFile } from '../../uploads';
import { REPORTS } from './tables';

/**
 * Moments of this fixed width sort as text in the order of time, which the from <= to check below
 * relies on.
 */
const MOMENT = /^\d{4}-\d{2}-\d{2} \d{2}:\d{2}:\d{2}$/;
const OF_NOW = 'storage-centers';

/** Without a choice a period report is about the primary center, and the report of now about all. */
const centersFor = (c: Context<Env>, id: unknown, ofNow: boolean): StorageCenter[] =>
  ofNow && !idOf(id) ? centersOf(c.get('world'), c.get('store')) : [centerFrom(c, id)];

/** Makes a file of a store's records and answers its address. */
export const reportRoutes = new Hono<Env>().post('/store/:storeId/reports/:slug', async (c) => {
  const slug = c.req.param('slug');
  // Counts the table's own keys only. A slug such as constructor would otherwise find something
  // inherited.
  const report = Object.hasOwn(REPORTS, slug) ? REPORTS[slug] : undefined;
  if (!report) throw new Refusal(404, 'There is no such report.');
  refuseWithoutRight(may(c.get('member'), report.right));

  const body = await readBody(c);
  const format = textOf(body.format);
  refuseUnless(['pdf', 'excel'].includes(format), 422, 'Choose PDF or Excel.');
  const [from, to] = [textOf(body.startDate), textOf(body.endDate)];
  // The report of now has no period, so its dates aren't checked.
  refuseUnless(
    slug === OF_NOW || (MOMENT.test(from) && MOMENT.test(to) && from <= to),
    422,
    'Choose the days of the report.',
  );

  const store = c.get('store');
  const world = c.get('world');
  // Gives 0 for not_synced, 1 for synced and -1 for anything else. isAbout compares the first two
  // with the item's own flag, and -1 lets every item through.
  const syncs = ['not_synced', 'synced'].indexOf(textOf(body.accountingSync));
  const table = report.make({
    world,
    store,
    from,
    to,
    centers: centersFor(c, body.storageCenterId, slug === OF_NOW),
    detailed: body.reportType === 'detailed',
    onlyInStock: isOn(body.onlyInStock),
    leaveOutUnmoved: isOn(body.leaveOutUnmoved),
    isAbout: (id) => syncs < 0 || world.items.get(id)?.businessItemAccountingSyncEnabled === syncs,
  });
  // A period from 2024-05-01 00:00:00 to 2024-05-31 23:59:59 reads 2024-05-01 to 2024-05-31.
  const days = slug === OF_NOW ? 'as it is now' : `${from.slice(0, 10)} to ${to.slice(0, 10)}`;
  // The libraries that write files are large, and most runs make no report.
  const { pdfOf, sheetOf } = await import('./files');
  // The format was checked above, so what isn't pdf here is excel.
  const file =
    format === 'pdf' ? await pdfOf(table, `${store.storeName}, ${days}`) : await sheetOf(table);
  return done(c, {
    reportUrl: fullAddress(
      c,
      keepFile(c, file.type, file.bytes, `${slug}.${format === 'pdf' ? 'pdf' : 'xlsx'}`),
    ),
  });
});
