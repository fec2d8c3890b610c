/*
 * Measures three heavy screens by walking through the app and handing the press that counts to the
 * stopwatch. Each function opens its screen from the menu, lets it come to rest, measures and
 * leaves by Back. The order matters, as all main-thread work during a measurement is counted. An
 * opening is timed until a text arrives; a key is timed until a row leaves or, in the review,
 * measured as work alone.
 */
import type { Page } from '@playwright/test';
import { button, chooseSheet, openMenuScreen } from '../journeys/till';
import { type Timing, timeAnswer, timeSearchKey, type Work, workOf } from './stopwatch';

const IMPORTED_ROWS = 2000;

/** A screen's first drawing, and a key typed into it. */
export interface ScreenTimes<Key extends Work = Work> {
  drawn: Timing;
  key: Key;
}

/**
 * The clock starts at the first click inside `open`, and only a text that is added or changed
 * after it stops the clock. A text that already stands on the screen is no answer.
 */
const timeOpening = (page: Page, text: string, open: () => Promise<unknown>) =>
  timeAnswer(page, { to: 'click', text }, open);

/** Times a customer's page and, with all of their sales in it, the way to the payments and back. */
export async function customerPage(page: Page): Promise<{ drawn: Timing; long: Timing }> {
  await openMenuScreen(page, 'Customers');
  const card = page.getByRole('button', { name: /Customer 001/ }).last();
  await page.getByPlaceholder('Search...').last().fill('Customer 001');
  const drawn = await timeOpening(page, 'Payments (', () => card.click());
  await page
    .getByText(/^All sales/)
    .last()
    .click();
  const more = page.getByRole('button', { name: 'Show more sales' });
  await page.waitForTimeout(1000);
  // `isVisible` answers at once instead of waiting, so without the pauses the loop could end while
  // more sales are still on their way.
  while (await more.isVisible()) {
    await more.click();
    await page.waitForTimeout(1000);
  }
  await page
    .getByText(/^Payments \(/)
    .last()
    .click();
  const long = await timeOpening(page, 'Paid', () =>
    page.getByText('Sales', { exact: true }).last().click(),
  );
  await button(page, 'Back').click();
  return { drawn, long };
}

/** Times the review of a file with thousands of items. */
export async function importReview(page: Page): Promise<ScreenTimes> {
  const titles = 'Name,Selling Price,Measurement Unit,Tax Type,Stock Count';
  const rows = Array.from({ length: IMPORTED_ROWS }, (_, at) => `Thing ${at},${at + 1},U,A,${at}`);
  await openMenuScreen(page, 'Items');
  await button(page, 'Import Products').click();
  await chooseSheet(page, [titles, ...rows]);
  const drawn = await timeOpening(page, `${IMPORTED_ROWS} items ·`, () =>
    button(page, 'Review Items').click(),
  );
  await page.waitForTimeout(1000);
  await page.getByLabel('Name *').first().focus();
  // The 300 ms after the key count too; the pause before it keeps the review's first drawing out
  // of the figure.
  const key = await workOf(page, () => page.keyboard.press('x'), 300);
  await button(page, 'Back').click();
  await button(page, 'Back').click();
  return { drawn, key };
}

/** Times the picker for a line of a transfer to another store. */
export async function transferPicker(page: Page): Promise<ScreenTimes<Timing>> {
  await openMenuScreen(page, 'Stock Transfer');
  await page.getByRole('radio', { name: 'Kafue Corner Shop' }).click();
  await button(page, 'Next').click();
  const drawn = await timeOpening(page, 'on hand', () =>
    page.getByRole('button', { name: /^Item to send/ }).click(),
  );
  await page.getByPlaceholder('Search by name or SKU').focus();
  await page.waitForTimeout(1000);
  const rows = await page.getByRole('button', { name: /on hand/ }).allInnerTexts();
  // The first line of a row is its title. At least one title must lack an "h", or `timeSearchKey`
  // finds no row that would leave and throws.
  const titles = rows.map((row) => row.split('\n')[0] ?? '');
  const key = await timeSearchKey(page, titles, 'h');
  await button(page, 'Close').click();
  await button(page, 'Back').click();
  return { drawn, key };
}
