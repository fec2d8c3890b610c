/*
 * Turns a sale into a PDF receipt and answers with the address where it can be fetched. The work
 * has two stages: rowsOf decides what the receipt says as a plain list of rows, and receiptPdf
 * draws them one below the other without knowing about sales. The page is exactly as tall as the
 * rows need, so adding one takes no change to the layout.
 */
import { Hono } from 'hono';
import { may, refuseWithoutRight } from '../access';
import { done, type Env, Refusal } from '../answers';
import { idOf } from '../input';
import { moneyText, quantityText } from '../money';
import type { Sale, Store, World } from '../records';
import { fullAddress, keepFile } from '../uploads';
import { paidOf } from './saleRecords';

/** Receipt paper is 80 mm wide. */
const WIDTH = 227;
/**
 * These sizes are in PDF points, 72 to the inch: 80 mm / 25.4 * 72 is about 227.
 */
const MARGIN = 14;
const LINE = 14;

/**
 * Printed names of the payment codes stored on a sale. A code that is not listed here prints as
 * "Other".
 */
const METHODS: Record<string, string> = {
  '01': 'Cash',
  '02': 'Credit',
  '03': 'Cash/Credit',
  '06': 'Mobile Money',
  '08': 'Bank Transfer',
};

/**
 * One printed line. Left and right may share it, and a row without any text leaves a blank line.
 */
type Row = { left?: string; right?: string; middle?: string; bold?: boolean };

/**
 * Rows that would say nothing are left out: the TPIN of a store without one, a discount of 0, and
 * the lines on returns and debt where the amount is 0. A sale whose customer isn't found keeps its
 * customer row with an empty name.
 */
const rowsOf = (world: World, store: Store, sale: Sale): Row[] => {
  const customer = world.customers.get(sale.customerId ?? 0);
  const method = METHODS[sale.paymentMethod] ?? 'Other';
  return [
    { middle: store.storeName.toUpperCase(), bold: true },
    { middle: store.storeAddress },
    ...(store.storeTpin ? [{ middle: `TPIN ${store.storeTpin}` }] : []),
    {},
    {
      left: `Sale ${String(sale.saleId).padStart(5, '0')}`,
      right: sale.saleCreatedAt.slice(0, 16),
    },
    { left: 'Sold by', right: sale.saleMadeByPerson },
    { left: 'Customer', right: customer?.customerName ?? '' },
    {},
    ...sale.saleItems.flatMap((line): Row[] => [
      { left: line.businessItemName, bold: true },
      {
        left: `${quantityText(line.itemQuantity)} x ${moneyText(line.itemPrice)}`,
        right: moneyText(line.itemTotal),
      },
      ...(line.itemDiscount > 0 ? [{ left: `Discount ${moneyText(line.itemDiscount)}` }] : []),
    ]),
    {},
    { left: 'TOTAL', right: `${store.storeCurrency} ${moneyText(sale.total)}`, bold: true },
    { left: `Paid by ${method}`, right: moneyText(paidOf(sale)) },
    ...(sale.owedNoMore > 0
      ? [{ left: 'Off for returns', right: moneyText(sale.owedNoMore) }]
      : []),
    ...(sale.owes > 0 ? [{ left: 'Still owed', right: moneyText(sale.owes) }] : []),
    {},
    { middle: 'Thank you for your support!' },
  ];
};

const receiptPdf = async (rows: Row[]): Promise<Uint8Array<ArrayBuffer>> => {
  // Takes a moment to load, which the start of the service needn't wait for.
  const { default: PDFDocument } = await import('pdfkit');
  // The height follows from the number of rows: 20 rows need 14 * 2 + 20 * 14 = 308 points.
  const document = new PDFDocument({
    size: [WIDTH, MARGIN * 2 + rows.length * LINE],
    margin: 0,
    info: { Title: 'Receipt' },
  });
  const pieces: Buffer[] = [];
  // Both listeners have to be in place before the document is ended, or pieces and the end event
  // could be missed and the wait below would hang.
  document.on('data', (piece: Buffer) => pieces.push(piece));
  const finished = new Promise((ended) => document.on('end', ended));
  rows.forEach(({ left, right, middle, bold }, place) => {
    // Placed by row number and not by where the last text ended, so an empty row still takes up
    // its space: row 0 starts at 14, row 3 at 56.
    const y = MARGIN + place * LINE;
    document.font(bold ? 'Helvetica-Bold' : 'Helvetica').fontSize(9);
    const write = (text: string | undefined, align: 'left' | 'right' | 'center') => {
      if (!text) return;
      const width = WIDTH - MARGIN * 2;
      // The height of one line together with the ellipsis cuts a long name short; wrapped text
      // would run into the next row.
      document.text(text, MARGIN, y, { width, height: LINE, align, ellipsis: true });
    };
    write(left, 'left');
    write(right, 'right');
    write(middle, 'center');
  });
  // Flushes what is left; the pieces are complete only once the end event has come.
  document.end();
  await finished;
  return new Uint8Array(Buffer.concat(pieces));
};

export const receiptRoutes = new Hono<Env>().get(
  '/store/:storeId/sales/:saleId/receipt',
  async (c) => {
    const member = c.get('member');
    // Whoever may sell can also get a receipt, even without the right to list sales.
    refuseWithoutRight(may(member, 'sale.list') || may(member, 'sale.create'));
    const sale = c.get('world').sales.get(idOf(c.req.param('saleId')));
    // A sale that doesn't exist and one of another store get the same answer.
    if (sale?.storeId !== c.get('store').storeId) throw new Refusal(404, 'This sale is not here.');
    const pdf = await receiptPdf(rowsOf(c.get('world'), c.get('store'), sale));
    return done(c, { receiptUrl: fullAddress(c, keepFile(c, 'application/pdf', pdf)) });
  },
);
