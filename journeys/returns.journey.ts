/*
 * Follows goods that come back from a sale: the money given back in cash or taken off a debt, and
 * returns whose saving the app could not confirm. A test makes or picks a sale through the till
 * helpers, opens its detail and returns items from there. sellTwo sets up a sale of two and hands
 * out closures that share one count of earlier returns, so the tests with lost or late answers can
 * hold the service's records against what the screen says. Each fault is laid before the press
 * that has to meet it.
 */
import { readFile } from 'node:fs/promises';
import type { APIRequestContext, Page } from '@playwright/test';
import { expect, test } from './journey';
import {
  addItem,
  button,
  chooseStore,
  complete,
  finish,
  MINI_MART,
  networkIsBack,
  nextSale,
  openMenuScreen,
  openTill,
} from './till';

// A sale and its return are many presses, and a busy machine is slow at them.
test.describe.configure({ timeout: 120_000 });

/** From the new-sale screen to the newest sale's detail. */
async function openNewestSale(page: Page) {
  await button(page, 'Back').click();
  await openMenuScreen(page, 'Sales');
  // The pattern is anchored at both ends, so only a text that is a sale's title and nothing more
  // matches.
  await page
    .getByText(/^Sale • \d+$/)
    .first()
    .click();
}

/** From a new phone to the detail of a sale of two, with the way to return one of them. */
async function sellTwo(page: Page, request: APIRequestContext) {
  const { service } = await openTill(page, request);
  // Asks the service anew on each call, so it can be polled.
  const returned = async () => (await service.records('salesReturns')).length;
  // Returns may be on record already, so later checks add to this number instead of counting from
  // zero.
  const before = await returned();
  await addItem(page, 'Toothpaste');
  await addItem(page, 'Toothpaste');
  await finish(page);
  await complete(page);
  await nextSale(page);
  await openNewestSale(page);
  // Has to start on the sale's detail. The label's maximum is left open, so this works whatever
  // number the form shows.
  const returnOne = async () => {
    await button(page, 'Return Items').click();
    await page
      .getByLabel(/^Qty \(max/)
      .last()
      .fill('1');
    await completeReturn(page, 'Refund');
  };
  /** The second try tells of the first. The customer did bring another one, which the next press returns. */
  const expectOneThenAnother = async () => {
    await expect(
      page.getByText(/^An earlier return from sale \d+ was saved\. Give back ZMW 29\.00 in cash\./),
    ).toBeVisible();
    // Only one more so far: the second try brought up the notice and saved nothing. The press
    // after OK takes the count to before + 2.
    expect(await returned()).toBe(before + 1);
    await button(page, 'OK').click();
    await button(page, 'Complete Sales Return').click();
    // Exact, because the notice about the earlier return has the same words inside a longer text.
    await expect(page.getByText('Give back ZMW 29.00 in cash.', { exact: true })).toBeVisible();
    expect(await returned()).toBe(before + 2);
  };
  return { service, returned, before, returnOne, expectOneThenAnother };
}

async function completeReturn(page: Page, reason: string) {
  await finish(page);
  await page.getByRole('radio', { name: reason }).click();
  await button(page, 'Complete Sales Return').click();
}

test('the receipt of a discounted sale, and the money for a part of it', async ({
  page,
  request,
}) => {
  await openTill(page, request);
  await addItem(page, 'Washing Powder');
  await addItem(page, 'Washing Powder');
  await page.getByLabel('Discount').fill('8');
  await finish(page);
  await page.getByLabel('Amount paid').last().fill('100');
  await complete(page);
  await nextSale(page);
  await openNewestSale(page);

  // The wait begins before the press and is awaited after it. Begun later, it could miss the
  // download.
  const download = page.waitForEvent('download');
  await button(page, 'Share PDF').click();
  // Latin-1 turns each byte into one character, so the binary file can be matched as text.
  const file = await readFile(await (await download).path(), 'latin1');
  expect(file).toMatch(/^%PDF-/);
  await expect(page.getByText('Receipt shared successfully!')).toBeVisible();

  await button(page, 'Return Items').click();
  await page.getByLabel('Qty (max 2)').fill('7');
  await expect(page.getByLabel('Qty (max 2)')).toHaveValue('2');
  await page.getByLabel('Qty (max 2)').fill('1');
  await completeReturn(page, 'Damaged');
  // The two came to 100.00 after the discount, so one of them is worth 50.00 back and not its full
  // price.
  await expect(page.getByText('Give back ZMW 50.00 in cash.')).toBeVisible();
  await button(page, 'OK').click();
  await expect(button(page, 'Return Items')).toBeVisible();
  // The two screens that the return closed are gone from the browser's history too.
  await page.goBack();
  await expect(button(page, 'Return Items')).toBeHidden();
});

test('goods sold on credit lower the debt first, also when the first answer is lost', async ({
  page,
  request,
}) => {
  const { service } = await openTill(page, request);
  await addItem(page, 'Toothpaste');
  await finish(page);
  await page.getByRole('radio', { name: 'Credit' }).click();
  await page.getByText('Change', { exact: true }).click();
  await page.getByPlaceholder('Search name, phone, email or TPIN').fill('Tembo');
  await page.getByRole('button', { name: 'Agnes Tembo' }).last().click();
  await page.getByLabel('Paid now (cash, optional)').last().fill('9');
  await complete(page);
  await nextSale(page);
  await openNewestSale(page);

  // No quantity is typed here; the amounts below are those of the whole sale.
  await button(page, 'Return Items').click();
  await service.fault({ path: '/store/*/sales-returns/make', kind: 'answer-lost' });
  await completeReturn(page, 'Refund');
  // Of the 29.00 only 9.00 was paid, which left 20.00 owed. The return clears that 20.00 first,
  // and the other 9.00 goes back in cash.
  await expect(
    page.getByText('Give back ZMW 9.00 in cash; ZMW 20.00 comes off what Agnes Tembo owes.'),
  ).toBeVisible();
});

test('a return that nobody saw being saved is told of before the next one from its sale', async ({
  page,
  request,
}) => {
  const { service, returnOne, expectOneThenAnother } = await sellTwo(page, request);
  await service.fault({ path: '/store/*/sales-returns/make', kind: 'answer-lost' });
  // With the list of returns failing as well, the app can't look up whether the return was saved,
  // and can only say that it may have been.
  await service.fault({ path: '/store/*/sales-returns', kind: 'error500', times: 'forever' });
  await returnOne();
  await expect(page.getByText(/The return may have been saved/)).toBeVisible();
  // Two presses lead back to the sale's detail, where returnOne has to start.
  await button(page, 'Back').click();
  await button(page, 'Back').click();

  await service.behave();
  await networkIsBack(page);
  await returnOne();
  await expectOneThenAnother();
});

test('a return whose answer came after the app was closed is told of before the next one from its sale', async ({
  page,
  request,
}) => {
  const { service, returned, before, returnOne, expectOneThenAnother } = await sellTwo(
    page,
    request,
  );
  const make = '/store/*/sales-returns/make';
  await service.fault({ path: make, kind: 'delay', ms: 2000 });
  await returnOne();
  // A reload before the request has arrived could cancel it. Once it is there, the reload has to
  // come within the two seconds that the answer is held back.
  await expect
    .poll(async () => (await (await request.get(`/practice/requests?path=${make}`)).json()).count)
    .toBe(1);
  await page.reload();
  // The service saves the return though the page that asked for it is gone.
  await expect.poll(returned).toBe(before + 1);

  await chooseStore(page, MINI_MART);
  await openMenuScreen(page, 'Sales');
  await page
    .getByText(/^Sale • \d+$/)
    .first()
    .click();
  await returnOne();
  await expectOneThenAnother();
});

test('a return begun from one sale and changed to another ends where it began', async ({
  page,
  request,
}) => {
  await openTill(page, request);
  await button(page, 'Back').click();
  await openMenuScreen(page, 'Sales');
  // A locator is looked up afresh at each use, so this one serves again after the return.
  const sales = page.getByText(/^Sale • \d+$/);
  await sales.first().click();
  await button(page, 'Return Items').click();
  await button(page, 'Change sale').click();
  await expect(page.getByText('Select the sale being returned')).toBeVisible();
  // The last row, so that it is another sale than the first one opened above.
  await page
    .getByRole('button', { name: /Sale • \d+/ })
    .last()
    .click();
  await button(page, 'Return items from this sale').click();
  await completeReturn(page, 'Refund');
  await button(page, 'OK').click();
  await expect(button(page, 'Return Items')).toBeVisible();
  // A single Back must reach the list, with no screen in between that has lost its sale.
  await button(page, 'Back').click();
  await expect(page.getByText('No sale selected')).toHaveCount(0);
  await expect(sales.first()).toBeVisible();
});
