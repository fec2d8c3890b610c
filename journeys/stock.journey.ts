/*
 * Drives the app in a browser and checks what the screens claim against the stock that the
 * practice service holds. The first test moves stock within one store and then sells, while a
 * moves screen opened early on has to keep up. The second sends a transfer between two stores
 * through lost answers and a reload, after which another person accepts part of it. Both read the
 * stock first and compare later figures with that reading, not with fixed numbers.
 */
import { expect, test } from './journey';
import {
  addItem,
  addToMove,
  button,
  chooseStore,
  complete,
  finish,
  HARDWARE,
  MINI_MART,
  nextSale,
  openMenuScreen,
  openStore,
  practice,
  startSelling,
} from './till';

// Two people sign in one after the other, and a busy machine is slow at that.
test.describe.configure({ timeout: 180_000 });

test('stock moves into a new storage center, and the store sells what is left', async ({
  page,
  request,
}) => {
  const service = practice(request);
  const stock = () => service.stock(1, 'Toothpaste 100 ml');
  const before = await stock();
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Storage Moves');
  // Waits until the form is up before Kiosk exists. Without this, the form could make its first
  // read after the center was added, and finding Kiosk in it would prove nothing.
  await expect(page.getByRole('combobox', { name: 'From' })).toBeVisible();
  await openMenuScreen(page, 'Storage Centers');
  await button(page, 'New storage center').click();
  await page.getByLabel('Name', { exact: true }).last().fill('Kiosk');
  await button(page, 'Add storage center').click();
  await expect(page.getByText('Kiosk added.')).toBeVisible();

  // The moves screen has read its centers before this one was made.
  await button(page, 'Kiosk').click();
  await button(page, 'Move stock').click();
  await expect(page.getByRole('combobox', { name: 'From' })).toContainText('Kiosk');
  await openMenuScreen(page, 'Storage Centers');

  await button(page, MINI_MART).click();
  await button(page, 'Move stock').click();
  await page.getByRole('combobox', { name: 'To' }).click();
  await page.getByRole('option', { name: 'Kiosk' }).click();
  await addToMove(page, '5');
  await button(page, 'Move stock').click();
  await expect(page.getByText(`Moved 1 item from ${MINI_MART} to Kiosk.`)).toBeVisible();
  // With 40 at the start, the service must say 35 here and 34 after the sale below: what has gone
  // to Kiosk no longer counts in this figure.
  expect(await stock()).toBe(before - 5);

  await openMenuScreen(page, 'Sales');
  await startSelling(page);
  await addItem(page, 'Toothpaste');
  await finish(page);
  await complete(page);
  await expect(page.getByText('Sale complete')).toBeVisible();
  expect(await stock()).toBe(before - 6);

  // The moves screen has stayed open under all this, and tells what is there by now.
  await nextSale(page);
  await button(page, 'Back').click();
  await openMenuScreen(page, 'Storage Moves');
  await button(page, 'Add item').click();
  await page.getByPlaceholder('Search by name or SKU').fill('toothpaste');
  await expect(page.getByText(`${before - 6} there`)).toBeVisible();
});

test('a transfer of all there is, its answer lost, is sent once, also after a restart, and received short', async ({
  page,
  request,
  browser,
  baseURL,
}) => {
  const service = practice(request);
  const stock = () =>
    Promise.all([service.stock(2, 'LED Bulb 9 W'), service.stock(1, 'LED Bulb 9 W')]);
  const [sent = 0, arrived = 0] = await stock();
  await openStore(page, HARDWARE);
  await openMenuScreen(page, 'Stock Transfer');
  await page.getByRole('radio', { name: MINI_MART }).click();
  await button(page, 'Next').click();
  await page.getByRole('button', { name: /^Item to send/ }).click();
  await page
    .getByRole('button', { name: /^LED Bulb/ })
    .last()
    .click();
  await page.getByLabel(/^Quantity/).fill(String(sent));
  await button(page, 'Next').click();

  // Has to be in place before the first press of Send. It covers two sends, one on each side of
  // the reload, so the third press is the first to get its answer.
  await service.fault({
    method: 'POST',
    path: '/store/2/inventory/transfers',
    kind: 'answer-lost',
    times: 2,
  });
  const lost = page.getByText(/it will not send the stock twice/);
  await button(page, 'Send').click();
  await expect(lost).toBeVisible();
  await page.reload();
  await chooseStore(page, HARDWARE);
  await openMenuScreen(page, 'Stock Transfer');
  await expect(page.getByText(/You tried to send this transfer before/)).toBeVisible();
  // Nothing is filled in again here: the store, item and quantity must have outlived the reload.
  await button(page, 'Next').click();
  await button(page, 'Next').click();
  await button(page, 'Send').click();
  await expect(lost).toBeVisible();
  await button(page, 'Send').click();
  const confirmation = page.getByText(/^Transfer TR-\d+\. It's on its way/);
  await expect(confirmation).toBeVisible();
  await expect(lost).toBeHidden();
  // "Transfer TR-12. It's on its way" gives TR-12, by which the receiver picks out this transfer.
  const [reference = ''] = /TR-\d+/.exec((await confirmation.textContent()) ?? '') ?? [];
  // Three presses took the stock once, and the receiving store gains nothing until someone there
  // accepts.
  expect(await stock()).toEqual([0, arrived]);
  await page.goBack();
  // What was sent can't be sent again: the next transfer starts with no store chosen.
  await expect(page.getByText('Pick a store')).toBeVisible();

  // A context of its own keeps this sign-in apart from the owner's. openHome goes to '/', which
  // needs the baseURL.
  const keeper = await (await browser.newContext({ baseURL })).newPage();
  await openStore(keeper, 'Other Stores', 'joseph@pembra.test');
  await keeper.getByText(MINI_MART).first().click();
  await openMenuScreen(keeper, 'Stock Transfer');
  await keeper.getByRole('button', { name: new RegExp(reference) }).click();
  await keeper.getByLabel('Received').fill('5');
  await keeper.getByRole('button', { name: /^Why didn't it all arrive/ }).click();
  await button(keeper, 'Missing').click();
  await button(keeper, 'Accept').click();
  await expect(keeper.getByText(`Transfer ${reference} received.`)).toBeVisible();
  // Only the 5 accepted are added: 12 before makes 17, and the missing ones don't go back to the
  // sender.
  expect(await stock()).toEqual([0, arrived + 5]);
});
