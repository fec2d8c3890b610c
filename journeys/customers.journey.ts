/*
 * Sells on credit, takes payments and edits customers through the screens, and checks that what is
 * owed and what is recorded stay right when answers are lost or late. Two of the tests also hold a
 * practice service, on which they set a fault just before the press that should meet it. Balances
 * and counts of payments are running totals, so a step that is added, dropped or moved changes the
 * figures expected after it.
 */
import type { Page } from '@playwright/test';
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
  openStore,
  practice,
  startSelling,
} from './till';

test.describe.configure({ timeout: 120_000 });

const PAYMENTS = '/store/1/customers/*/payments';

/**
 * The number and the name may stand on separate lines of the card, so the s flag lets .* run
 * across line breaks. The name goes into the pattern unescaped: a dot or bracket in it would count
 * as part of the pattern.
 */
const customerCard = (page: Page, name: string) =>
  page.getByRole('button', { name: new RegExp(`Customer • \\d+.*${name}`, 's') }).last();

test('a customer added while selling buys on credit and pays the oldest sale first', async ({
  page,
}) => {
  await openStore(page, MINI_MART);
  await startSelling(page);
  await addItem(page, 'Toothpaste');
  await finish(page);
  await page.getByText('Change', { exact: true }).click();
  await page.getByRole('button', { name: 'New customer' }).click();
  await page.getByLabel('Customer Name').fill('Mary Zimba');
  await button(page, 'Add and pick for this sale').click();
  await page.getByRole('radio', { name: 'Credit' }).click();
  await complete(page);
  await expect(page.getByText('Mary Zimba now owes ZMW 29.00.')).toBeVisible();
  await nextSale(page);

  await addItem(page, 'Toothpaste');
  await finish(page);
  await page.getByText('Change', { exact: true }).click();
  await page.getByRole('button', { name: 'Mary Zimba' }).last().click();
  await page.getByRole('radio', { name: 'Credit' }).click();
  await complete(page);
  await expect(page.getByText('Mary Zimba now owes ZMW 58.00.')).toBeVisible();
  await nextSale(page);
  await button(page, 'Back').click();

  await openMenuScreen(page, 'Customers');
  await customerCard(page, 'Mary Zimba').click();
  await expect(page.getByText(/^2 sales not fully paid/)).toBeVisible();
  await button(page, 'Record payment').click();
  // 40 covers the whole of the older sale, 29.00, and leaves 40 - 29 = 11 for the newer one, hence
  // 11.00 of 29.00. What is owed falls from 58 to 58 - 40 = 18.
  await page.getByLabel('Amount received').fill('40');
  await expect(page.getByText(/^Pays off SID\d+/)).toBeVisible();
  await expect(page.getByText('11.00 of 29.00')).toBeVisible();
  await button(page, 'Save payment').click();
  await expect(page.getByText('Mary Zimba now owes ZMW 18.00.')).toBeVisible();
  await button(page, 'Done').click();
  await expect(page.getByText(/^1 sale not fully paid/)).toBeVisible();
});

test('a payment whose answer was lost is recorded once, and said so', async ({ page, request }) => {
  const service = practice(request);
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Customers');
  await customerCard(page, 'Agnes Tembo').click();
  const pay = async (amount: string) => {
    await button(page, 'Record payment').click();
    await page.getByLabel('Amount received').last().fill(amount);
    // Set before the press, or the payment could be answered as usual. The service still records
    // the payment; only its answer goes missing.
    await service.fault({ method: 'POST', path: PAYMENTS, kind: 'answer-lost' });
    await button(page, 'Save payment').click();
    await expect(page.getByText(/it won't be recorded twice/)).toBeVisible();
  };

  // Pressed again, it comes back as the payment that it already was.
  await pay('100');
  await networkIsBack(page);
  await button(page, 'Save payment').click();
  await expect(page.getByText('Payment recorded')).toBeVisible();
  await button(page, 'Done').click();
  // The counts rise 3, 4, 5 through this test, one for each amount, though the 100 was saved with
  // two presses.
  await expect(page.getByText('Payments (3)')).toBeVisible();

  // Left and opened again, the screen finds it among the payments.
  await pay('50');
  await button(page, 'Back').click();
  await networkIsBack(page);
  await button(page, 'Record payment').click();
  await expect(page.getByText(/^PAY\d+ \(ZMW 50\.00\) was already recorded\.$/)).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByText('Payments (4)')).toBeVisible();

  // So it does after a restart of the app.
  await pay('25');
  // Reloading empties the page's memory, so the 25 has to be found from what was stored or from
  // the service.
  await page.reload();
  await chooseStore(page, MINI_MART);
  await openMenuScreen(page, 'Customers');
  await customerCard(page, 'Agnes Tembo').click();
  await button(page, 'Record payment').click();
  await expect(page.getByText(/^PAY\d+ \(ZMW 25\.00\) was already recorded\.$/)).toBeVisible();
  await button(page, 'Back').click();
  await expect(page.getByText('Payments (5)')).toBeVisible();
});

test('late answers about one customer leave the next one alone', async ({ page, request }) => {
  const service = practice(request);
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Customers');
  // Slows only customer 4, whose answer is then still on its way while the next customer is opened
  // and edited.
  await service.fault({ path: '/store/1/customers/4', kind: 'delay', ms: 4000 });
  await customerCard(page, 'Agnes Tembo').click();
  await button(page, 'Back').click();
  await customerCard(page, 'Bwalya Chanda').click();
  await button(page, 'Edit').click();
  await page.getByLabel('Phone').fill('0955 000 111');
  // By now the answer about the first customer has come.
  await page.waitForTimeout(4000);
  await button(page, 'Update Customer').click();
  await expect(page.getByText('0955 000 111').last()).toBeVisible();
  await button(page, 'Back').click();
  await expect(customerCard(page, 'Bwalya Chanda')).toContainText('0955 000 111');
  // A late answer that changed which customer the form saves would put the phone number here.
  await expect(customerCard(page, 'Agnes Tembo')).not.toContainText('0955 000 111');
});
