/*
 * Turns a report table into the bytes of a PDF or an Excel file. Both makers take the same
 * columns, rows and optional totals. The PDF is drawn cell by cell at positions worked out here,
 * while the sheet gets the raw values, so that numbers stay numbers in it.
 */
import PDFDocument from 'pdfkit';
import writeXlsxFile from 'write-excel-file/node';
import { XLSX } from '../../spreadsheets';
import { cellText, type ReportTable } from './tables';

interface ReportFile {
  type: string;
  bytes: Uint8Array<ArrayBuffer>;
}

const MARGIN = 40;
const LINE = 18;

/** A plain printed list: title, period, and one line a row under headings that repeat on every page. */
export const pdfOf = async (table: ReportTable, subtitle: string): Promise<ReportFile> => {
  const document = new PDFDocument({ size: 'A4', margin: MARGIN });
  const pieces: Uint8Array[] = [];
  document.on('data', (piece: Uint8Array) => pieces.push(piece));
  // Has to be set up before document.end(), so that the event can't be missed.
  const finished = new Promise((done) => document.on('end', done));
  // The columns share the width evenly: A4 is about 595 points wide, so four columns get about 129
  // each.
  const width = (document.page.width - 2 * MARGIN) / table.columns.length;

  // The first row decides for the whole column, so headings and totals line up with the figures.
  // Without rows everything goes to the left.
  const isFigure = (place: number) => typeof table.rows[0]?.[place] === 'number';

  const line = (cells: readonly (string | number)[], font: string): void => {
    // Each text call moves document.y, so the starting height is kept for all cells and the next
    // line is set by hand.
    const { y } = document;
    document.font(font).fontSize(9);
    cells.forEach((cell, place) => {
      document.text(cellText(cell), MARGIN + place * width, y, {
        width: width - 6,
        height: LINE - 4,
        ellipsis: true,
        align: isFigure(place) ? 'right' : 'left',
      });
    });
    document.y = y + LINE;
  };
  const heading = () => line(table.columns, 'Helvetica-Bold');

  document.font('Helvetica-Bold').fontSize(16).text(table.title);
  document.font('Helvetica').fontSize(10).text(subtitle).moveDown();
  heading();
  for (const row of table.rows) {
    // Leaves room for two lines: this row and, after the last one, the totals. Text past the
    // bottom margin would make PDFKit start a page by itself, without the headings.
    if (document.y > document.page.height - MARGIN - 2 * LINE) {
      document.addPage();
      heading();
    }
    line(row, 'Helvetica');
  }
  if (table.rows.length === 0) line(['Nothing in this period.'], 'Helvetica');
  if (table.totals) line(table.totals, 'Helvetica-Bold');
  document.end();
  // The pieces are complete only once the end event has come.
  await finished;
  return { type: 'application/pdf', bytes: new Uint8Array(Buffer.concat(pieces)) };
};

export const sheetOf = async (table: ReportTable): Promise<ReportFile> => {
  const bold = (cells: readonly (string | number)[]) =>
    cells.map((value) => ({ value, fontWeight: 'bold' as const }));
  const rows = [
    bold(table.columns),
    ...table.rows.map((row) => row.map((value) => ({ value }))),
    ...(table.totals ? [bold(table.totals)] : []),
  ];
  const bytes = await writeXlsxFile(rows, {
    columns: table.columns.map(() => ({ width: 22 })),
  }).toBuffer();
  return {
    type: XLSX,
    bytes: new Uint8Array(bytes),
  };
};
