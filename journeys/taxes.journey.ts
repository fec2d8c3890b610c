/*
 * Follows a store's links to outside systems through the screens an owner uses. The first test
 * registers a store for tax invoices, waits for the approval and only then sells, so that the sale
 * gets an invoice with the number typed in at registration. The second starts from a store that
 * already has a log of syncs, looks up a refusal there, and then makes, changes and ends a link to
 * another system.
 */
import { expect, test } from './journey';
import {
  addItem,
  button,
  complete,
  finish,
  HARDWARE,
  MINI_MART,
  nextSale,
  openMenuScreen,
  openStore,
} from './till';

// Registering, selling and looking up the invoice are many presses, and a busy machine is slow at them.
test.describe.configure({ timeout: 120_000 });

test('a shop asks for smart invoices, is approved, and sells with a tax invoice', async ({
  page,
}) => {
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'ZRA Smart Invoice');
  await button(page, 'I understand — show me the steps').click();
  await button(page, 'I have my ZRA credentials').click();
  await page.getByLabel('TPIN *').fill('1002003004');
  await page.getByLabel('Device Serial Number *').fill('VSDC12345');
  await page.getByLabel('Tax registration').click();
  await page.getByText('VAT registered', { exact: true }).last().click();
  await button(page, 'Submit ZRA Smart Invoice Request').click();
  await button(page, 'Back to Store Dashboard').click();

  // Approval comes some time after the request, so the whole round is repeated, and going by way
  // of Integrations opens the screen afresh each time. The short inner timeout ends a failed round
  // quickly; the rounds themselves go on until the time limit of the test.
  await expect(async () => {
    await openMenuScreen(page, 'Integrations');
    await openMenuScreen(page, 'ZRA Smart Invoice');
    await expect(page.getByText('Active', { exact: true })).toBeVisible({ timeout: 1000 });
  }).toPass();

  await openMenuScreen(page, 'Sales');
  await page.getByRole('button', { name: 'New sale' }).click();
  await addItem(page, 'Toothpaste');
  await finish(page);
  await complete(page);
  await nextSale(page);
  await button(page, 'Back').click();
  await page
    .getByText(/^Sale • \d+$/)
    .first()
    .click();
  await button(page, 'Tax Invoice').click();
  // The number given in the request has to come back on the invoice.
  await expect(page.getByText('1002003004')).toBeVisible();
  await expect(page.getByRole('img', { name: 'QR code' })).toBeVisible();
});

test('an owner finds what the tax authority refused, and changes and ends a link', async ({
  page,
}) => {
  await openStore(page, HARDWARE);
  await openMenuScreen(page, 'ZRA Smart Invoice');
  await button(page, 'View Sync Log').click();
  await page.getByRole('radio', { name: 'Failed' }).click();
  await expect(page.getByText(/is not registered for this TPIN/)).toHaveCount(1);
  await button(page, 'Back').click();

  await openMenuScreen(page, 'Integrations');
  await page.getByRole('button', { name: 'Manager' }).click();
  const address = page.getByLabel('Web address *');
  // An emptied token box is the sign that the press was accepted, which is why each call types the
  // token again. The address must stay as typed.
  const link = async (url: string, press: string) => {
    await address.fill(url);
    await page.getByLabel('Access token *').fill('let me in');
    await button(page, press).click();
    await expect(page.getByLabel('Access token *')).toHaveValue('');
    await expect(address).toHaveValue(url);
  };
  await link('https://books.example', 'Connect');
  await link('https://new-books.example', 'Save & reconnect');
  await button(page, 'Disconnect').click();
  // The first press only asks; this one, on the last text of that name, confirms.
  await page.getByText('Disconnect', { exact: true }).last().click();
  await expect(page.getByText('Not connected').last()).toBeVisible();
});
