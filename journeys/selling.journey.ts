/*
 * Sells through the till and holds what the cashier sees against what the practice service has
 * recorded. The journeys go through the ways of paying, sales made offline or with lost answers, a
 * store whose sales must wait for the server, and a product list that is pressed before it has
 * caught up with the typing. Where sales could be lost or doubled, the test counts the service's
 * sales first, lays a fault, sells, and checks that the count grew by exactly the sales made. A
 * fault that lasts forever stays until behave lifts it.
 */
import type { Locator, Page } from '@playwright/test';
import { expect, test } from './journey';
import {
  addItem,
  button,
  chooseStore,
  complete,
  finish,
  HARDWARE,
  MINI_MART,
  networkIsBack,
  nextSale,
  openStore,
  openTill,
  practice,
  sellUnsent,
  startSelling,
} from './till';

// Ten sales are many presses, and a busy machine is slow at them.
test.describe.configure({ timeout: 180_000 });

test('a cash, a credit and a mobile-money sale', async ({ page, request }) => {
  // Whole records and not just their number, so that the new sales can be told apart by saleId at
  // the end.
  const before = await practice(request).sales(1);
  await openStore(page, MINI_MART);
  await startSelling(page);

  // The browser's back button closes the list of items, and the cart stays.
  await button(page, 'Item').click();
  await expect(page.getByText('Select Product')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Select Product')).toBeHidden();
  await addItem(page, 'Washing Powder');
  await addItem(page, 'Washing Powder');
  await page.getByLabel('Discount').fill('8');
  await expect(page.getByText('ZMW 100.00').last()).toBeVisible();
  await finish(page);
  // The total is 100.00, so 99.99 is the largest amount that is still too little. The next one is
  // typed with a thousands comma: 1,150 must be read as 1150, which leaves 1,050.00 to give back.
  await page.getByLabel('Amount paid').last().fill('99.99');
  await complete(page);
  await expect(page.getByText('Ask them to top up!')).toBeVisible();
  await page.getByLabel('Amount paid').last().fill('1,150');
  // Enter in the amount field must complete the sale just as the button does.
  await page.keyboard.press('Enter');
  await expect(page.getByText('Sale complete')).toBeVisible();
  await expect(page.getByText(/^SID\d{5} · Cash · \d\d:\d\d$/)).toBeVisible();
  await expect(page.getByText('Change to give')).toBeVisible();
  await expect(page.getByText('ZMW 1,050.00').last()).toBeVisible();
  await nextSale(page);

  await expect(page.getByText('No items yet')).toBeVisible();
  await addItem(page, 'Toothpaste');
  await finish(page);
  await page.getByRole('radio', { name: 'Credit' }).click();
  await expect(page.getByText("The walk-in customer can't owe money.")).toBeVisible();
  await page.getByText('Change', { exact: true }).click();
  await page.getByPlaceholder('Search name, phone, email or TPIN').fill('Tembo');
  await page.getByRole('button', { name: 'Agnes Tembo' }).last().click();
  await page.getByLabel('Paid now (cash, optional)').last().fill('9');
  await complete(page);
  await expect(page.getByText(/· Credit · Agnes Tembo$/)).toBeVisible();
  await expect(page.getByText(/^Agnes Tembo now owes ZMW [\d,.]+\.$/)).toBeVisible();
  await nextSale(page);

  await addItem(page, 'Toothpaste');
  await finish(page);
  await page.getByRole('radio', { name: 'Mobile Money' }).click();
  // Without a provider the sale must be refused with a hint, and stay open for the choice.
  await complete(page);
  await expect(
    page.getByText('Pick the mobile money provider the customer paid with', { exact: true }),
  ).toBeVisible();
  await page.getByRole('combobox', { name: 'Mobile money provider' }).click();
  await page.getByRole('option', { name: 'MTN MoMo' }).click();
  await complete(page);
  await expect(page.getByText(/· Mobile Money · MTN MoMo · \d\d:\d\d$/)).toBeVisible();

  const made = (await practice(request).sales(1)).filter(
    ({ saleId }) => !before.some((sale) => sale.saleId === saleId),
  );
  // Exactly three: neither the amount that was too small nor the missing provider left a sale
  // behind.
  expect(made).toHaveLength(3);
  // The order in which the service lists the sales doesn't matter here. For the cash sale
  // amountPaid is what the customer handed over, 1150.00, and not the total of 100.
  expect(made).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ paymentMethod: '01', total: 100, amountPaid: '1150.00' }),
      expect.objectContaining({ paymentMethod: '03', total: 29, amountPaid: '9.00' }),
      expect.objectContaining({ paymentMethod: '06', saleMobileMoneyProvider: 'MTN MoMo' }),
    ]),
  );
});

test('ten sales made offline reach the service once each, though the app was closed', async ({
  page,
  context,
  request,
}) => {
  const { service, before } = await openTill(page, request);
  // No path gives an answer from here on, which is what being offline looks like to the app. It
  // comes after openTill, which still needs the service.
  await service.fault({ path: '*', kind: 'no-answer', ms: 0, times: 'forever' });
  for (let sale = 1; sale <= 10; sale += 1) {
    await sellUnsent(page);
    await nextSale(page);
  }
  // With the page gone, the ten sales exist only in the browser's storage, which a new page of the
  // same context shares.
  await page.close();

  const reopened = await context.newPage();
  await reopened.goto('/');
  await chooseStore(reopened, MINI_MART);
  await expect(reopened.getByText('Waiting to send').first()).toBeVisible();
  // Nothing has got through so far, so all ten are still to be sent by the reopened app.
  expect(await service.sales(1)).toHaveLength(before);

  await service.behave();
  await networkIsBack(reopened);
  await expect.poll(async () => (await service.sales(1)).length).toBe(before + 10);
  await expect(reopened.getByText('Waiting to send')).toHaveCount(0);
  // Counted again once nothing is waiting. The poll above passes as soon as it sees ten, and would
  // miss a double that came just after.
  expect(await service.sales(1)).toHaveLength(before + 10);
});

test('a sale is kept by a browser whose very first start was cut short', async ({
  page,
  request,
}) => {
  // Storage belongs to the origin, so a folder made from this page is what the app finds when
  // openTill starts it.
  await page.goto('/practice/mail');
  await page.evaluate(async () => {
    const root = await navigator.storage.getDirectory();
    const folder = await root.getDirectoryHandle('expo-sqlite', { create: true });
    await folder.getFileHandle('the-only-one', { create: true });
  });
  const { service } = await openTill(page, request);
  // The send gets no answer, so the sale can only be kept on the device, in spite of the half-made
  // folder.
  await service.fault({ path: '/store/*/sales/make', kind: 'no-answer', ms: 0 });
  await sellUnsent(page);
});

test('ten sales whose first answers are lost are recorded once each', async ({ page, request }) => {
  const { service, before } = await openTill(page, request);
  for (let sale = 1; sale <= 10; sale += 1) {
    await addItem(page, 'Toothpaste');
    await finish(page);
    // Laid once the sale is ready to complete, so that it is this sale's first send that loses its
    // answer.
    await service.fault({ method: 'POST', path: '/store/*/sales/make', kind: 'answer-lost' });
    await complete(page);
    // Either title will do: the test is about what gets recorded, not about how soon the app knows
    // of it.
    await expect(page.getByText(/^Sale (saved on this phone|complete)$/)).toBeVisible();
    await nextSale(page);
    await networkIsBack(page);
    // Each sale takes a first send and at least one repeat, so after the third sale there must be
    // six or more. Without this wait, the fault of the next round could hit the repeat of this
    // sale.
    await expect.poll(service.sends).toBeGreaterThanOrEqual(sale * 2);
  }
  // Twenty sends or more, yet ten sales: a repeat must not be recorded as a new one.
  expect(await service.sales(1)).toHaveLength(before + 10);
});

/**
 * Stops just before the sale is completed, so that the caller can still lay faults on its sending.
 */
async function fillTaxCart(page: Page) {
  await openStore(page, HARDWARE);
  await startSelling(page);
  await page.getByRole('button', { name: 'Item', exact: true }).click();
  // Product rows have "Reorder" in their name, so this takes the first product, whichever it is.
  await page
    .getByRole('button', { name: /Reorder/ })
    .first()
    .click();
  await finish(page);
}

test('a store that reports to the tax authority holds its sale for the cashier', async ({
  page,
  request,
}) => {
  const service = practice(request);
  const before = (await service.sales(2)).length;
  const lose = () =>
    service.fault({ path: '/store/2/sales/make', kind: 'no-answer', ms: 0, times: 'forever' });
  await fillTaxCart(page);

  await lose();
  await complete(page);
  const held = page.getByText("Couldn't reach the server");
  await expect(held).toBeVisible();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByRole('button', { name: 'Try again' })).toBeEnabled();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByText('Sale cancelled. The cart is kept.')).toBeVisible();
  expect(await service.sales(2)).toHaveLength(before);

  await networkIsBack(page);
  await expect(page.getByRole('button', { name: /^Complete Sale/ })).toBeEnabled();
  // The fault is still in force, so the new attempt is held as well. It is lifted only before the
  // next "Try again", which must complete the held sale.
  await complete(page);
  await expect(held).toBeVisible();
  await service.behave();
  await page.getByRole('button', { name: 'Try again' }).click();
  await expect(page.getByText('Sale complete')).toBeVisible();
  // One sale, though its cart was tried several times and cancelled once.
  expect(await service.sales(2)).toHaveLength(before + 1);
});

test('a cancelled tax sale that went through is told of before its cart is sold again', async ({
  page,
  request,
}) => {
  const service = practice(request);
  const before = (await service.sales(2)).length;
  await fillTaxCart(page);
  await service.fault({ path: '/store/2/sales/make', kind: 'answer-lost' });
  // Holds back the list of sales for three seconds, so that Cancel is pressed before the app can
  // read there that the sale went through.
  await service.fault({ path: '/store/2/sales', kind: 'delay', ms: 3000 });
  await complete(page);
  await button(page, 'Cancel').click();
  // This press sells nothing and only brings up the notice, so the count stays at before + 1. The
  // press after OK makes the second sale.
  await complete(page);
  await expect(page.getByText(/^A sale you cancelled did go through/)).toBeVisible();
  expect(await service.sales(2)).toHaveLength(before + 1);

  await button(page, 'OK').click();
  await complete(page);
  await expect(page.getByText('Sale complete')).toBeVisible();
  expect(await service.sales(2)).toHaveLength(before + 2);
});

/** All in one task of the page, so that the list has no time of its own between the text and the press. */
const typeAndPress = (row: Locator, text: string) =>
  row.evaluate(async (element, typed) => {
    // Works on whatever field has the focus, so the caller must focus the search field first. An
    // empty text deletes what is selected.
    document.execCommand('selectAll');
    document.execCommand(typed ? 'insertText' : 'delete', false, typed);
    // Lets waiting promise callbacks run, but no timer and no redraw.
    await null;
    // The element was looked up before the typing, so the events go to that same row even if the
    // list would now show another in its place.
    for (const type of ['mousedown', 'mouseup', 'click']) {
      element.dispatchEvent(new MouseEvent(type, { bubbles: true, cancelable: true, buttons: 1 }));
      await null;
    }
  }, text);

test('a press that overtakes the list picks from what the whole typed text finds', async ({
  page,
}) => {
  await openStore(page, MINI_MART);
  await startSelling(page);
  const rows = page.getByRole('button').filter({ hasText: 'Reorder' });
  const openPicker = async () => {
    await button(page, 'Item').click();
    await page.getByPlaceholder('Search...').focus();
  };
  // The home underneath may name the same items among its top sellers.
  const inCart = (name: string) => page.getByRole('button', { name: `Remove ${name}` });
  await openPicker();
  // The row to be pressed must not be the wanted item already, or picking it would prove nothing.
  await expect(rows.first()).not.toContainText('Toothpaste');
  await typeAndPress(rows.first(), 'Toothpaste');
  await expect(page.getByText('Select Product')).toBeHidden();
  await expect(inCart('Toothpaste')).toBeVisible();

  // A row that is found as well would move away from under the finger.
  await openPicker();
  await typeAndPress(rows.filter({ hasText: 'Laundry Soap' }), 'Laundry Soap');
  await expect(page.getByText('Select Product')).toBeHidden();
  await expect(inCart('Laundry Soap')).toBeVisible();
  await openPicker();
  await page.getByPlaceholder('Search...').fill('Sugar');
  await expect(rows).toHaveCount(1);
  // The other way round: the list is down to one row, and clearing the text makes everything match
  // again. The press must still pick the row it was aimed at.
  await typeAndPress(rows, '');
  await expect(page.getByText('Select Product')).toBeHidden();
  await expect(inCart('Sugar')).toBeVisible();
});
