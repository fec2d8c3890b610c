/*
 * Imports a long sheet with two bad rows, and adds stock to one item after a late answer about
 * another, checking the outcome on the screen or in the service's records. One bad row is caught
 * before sending and the other only by the service, so the import is pressed twice. The stock test
 * compares levels before and after by their place in the list, which needs the same order in both
 * readings.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import { button, chooseSheet, MINI_MART, openStore, practice } from './till';

async function openItems(page: Page) {
  await openStore(page, MINI_MART);
  await button(page, 'Menu').click();
  await page.getByRole('menuitem', { name: 'Items' }).click();
}

/**
 * The same label stands in row after row, so the value it holds tells which field is meant.
 */
const field = (page: Page, label: string, value: string) =>
  page.locator(`input[aria-label="${label}"][value="${value}"]`).last();

const stockOf = (page: Page, name: string) =>
  page.getByRole('button', { name }).filter({ hasText: 'Reorder' }).last();

test('a file with mistakes is mended on the screen and imported as a whole', async ({ page }) => {
  // By far the longest way through the app: on a busy machine it takes its time.
  test.slow();
  // The columns follow the order of titles, with code and barcode left empty: at = 0 gives Thing 1
  // at price 5 with a stock of 1.
  const rows = Array.from({ length: 300 }, (_, at) => `,Thing ${at + 1},${at + 5},U,A,,${at + 1}`);
  // Replaces a row, so the total stays 300. The quotes keep the comma inside one cell; bare, it
  // would shift the columns after it.
  rows[120] = ',Wrong price,"1,000",U,A,,7';
  // Only the service knows that a pen has this barcode already.
  rows[121] = ',Twin of a pen,9,U,A,6010000000331,8';
  const titles = 'Item Code,Name,Selling Price,Measurement Unit,Tax Type,Barcode,Stock Count';
  await openItems(page);
  await button(page, 'Import Products').click();
  await chooseSheet(page, [titles, ...rows]);
  await button(page, 'Review Items').click();
  // Only the price counts here; the barcode's clash comes to light when the import is sent.
  await expect(page.getByText('300 items · 1 needs attention')).toBeVisible();

  const nextMistake = page.getByRole('button', { name: /^Fix or remove/ });
  await nextMistake.click();
  await field(page, 'Selling Price *', '1,000').fill('1000');
  await button(page, 'Back').click();
  await button(page, 'Review Items').click();
  await expect(page.getByText('300 items · all good')).toBeVisible();
  await button(page, 'Import 300 items').click();
  await expect(page.getByText('Fix the rows marked in red and import again.')).toBeVisible();
  await button(page, 'Got it').click();
  await nextMistake.click();
  await expect(page.getByText('Ballpoint Pen has this barcode already')).toBeVisible();
  await field(page, 'Barcode', '6010000000331').fill('');
  await button(page, 'Import 300 items').click();
  await expect(page.getByText('Added 300 items.')).toBeVisible();
  await button(page, 'Okay').click();

  await page.getByPlaceholder('Search...').last().fill('Twin of a pen');
  await expect(stockOf(page, 'Twin of a pen')).toContainText('8 U');
});

test('stock goes to the item on screen, however late the last one is answered', async ({
  page,
  request,
}) => {
  const stockLevels = async () => {
    const items = await practice(request).records('items');
    return items.map((item: { stockLevel: string }) => Number(item.stockLevel));
  };
  await openItems(page);
  await stockOf(page, 'Ballpoint Pen').click();
  const slow = { path: '/store/1/business-items/33', kind: 'delay', ms: 3000 };
  await practice(request).fault(slow);
  // Set up before the press, so that the answer can't slip by unheard. It is awaited once the
  // other item is open, and the levels are read after that.
  const lateAnswer = page.waitForResponse((answer) => answer.url().endsWith('/business-items/33'));
  await button(page, 'Add Stock').click();
  await button(page, 'Cancel').click();
  await button(page, 'Back').click();
  await stockOf(page, 'Exercise Book').click();
  await expect(page.getByText('Product • 00032').last()).toBeVisible();
  await lateAnswer;

  const before = await stockLevels();
  await button(page, 'Add Stock').click();
  await page.getByLabel('Quantity').last().fill('5');
  // Above a low phone's keyboard, the button would seem to do nothing.
  await page.setViewportSize({ width: 360, height: 350 });
  await button(page, 'Add Stock').click();
  await expect(page.getByText('Reason is required')).toBeInViewport();
  await page.setViewportSize({ width: 412, height: 839 });
  await page.getByRole('combobox', { name: 'Reason for stock-in' }).click();
  await page.getByText('01 — Import').last().click();
  await button(page, 'Add Stock').click();
  await expect(page.getByText('Stock added successfully and Synced')).toBeVisible();
  const added = (await stockLevels()).map((level: number, at: number) => level - before[at]);
  // Items are numbered from 1 in the order of the list.
  expect(added.findIndex((quantity: number) => quantity !== 0)).toBe(32 - 1);
  // Index 31 is item 32, the Exercise Book. Had the 5 gone to item 33, opened first, the line
  // above would have found 32 and failed.
  expect(added[31]).toBe(5);
});
