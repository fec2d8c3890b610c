/*
 * Lets two phones of the same owner work on the same records and checks that neither undoes what
 * the other saved. Each phone is a browser context of its own, so they meet only in the practice
 * service. The pattern repeats: both load the data, one saves, and the other, which still holds
 * the older copy, must take over the change or save without overwriting it. In the second test the
 * first phone also sleeps through some changes, which is played with a false visibility state and
 * a clock moved by hand.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import {
  button,
  MINI_MART,
  openHome,
  openMenuScreen,
  openStore,
  practice,
  startSelling,
} from './till';

test.describe.configure({ timeout: 180_000 });

test('two phones change the same store and the same assistant, and both changes stay', async ({
  page,
  browser,
  baseURL,
  request,
}) => {
  const service = practice(request);
  const other = await (await browser.newContext({ baseURL })).newPage();
  // The arrow function matters: map also passes the index, which openHome would take for the
  // email.
  await Promise.all([page, other].map((phone) => openHome(phone)));
  const editStore = async (phone: Page) => {
    await phone.getByText('Stores', { exact: true }).last().click();
    await button(phone, `Menu of ${MINI_MART}`).click();
    await phone.getByRole('menuitem', { name: 'Edit' }).click();
  };
  const address = (phone: Page) => phone.getByLabel('Store Address').last();
  await page.getByText('Stores', { exact: true }).last().click();
  // This phone must have read the list before the other one changes the address, or it would have
  // nothing outdated to show.
  await button(page, `Menu of ${MINI_MART}`).waitFor();

  await editStore(other);
  await address(other).fill('Plot 9');
  await button(other, 'Update Store').click();
  await expect(button(other, `Menu of ${MINI_MART}`)).toBeVisible();

  // Holds the fresh list back for 6 seconds, so the form opens on the old copy and the type is
  // unlocked before the new address comes in.
  await service.fault({ method: 'GET', path: '/stores/mine', kind: 'delay', ms: 6000 });
  await editStore(page);
  await button(page, 'Change').click();
  await button(page, 'Yes, change').click();
  const type = page.getByRole('combobox', { name: 'Store type' }).last();
  await expect(type).toBeVisible();
  await expect(address(page)).toHaveValue('Plot 9');
  // What came from the other phone has not locked the type again.
  await expect(type).toBeVisible();
  await page.getByLabel('Store description').last().fill('Groceries and more');
  // Keeps the save open for 3 seconds, long enough to see that the form can't be edited meanwhile.
  await service.fault({ method: 'PUT', path: '/stores/update/*', kind: 'delay', ms: 3000 });
  await button(page, 'Update Store').click();
  await expect(address(page)).not.toBeEditable();
  await expect(button(page, `Menu of ${MINI_MART}`)).toBeVisible();
  expect(await service.records('stores')).toMatchObject([
    { storeAddress: 'Plot 9', storeDescription: 'Groceries and more' },
  ]);

  const editRights = async (phone: Page) => {
    await openMenuScreen(phone, 'Store Assistants');
    await phone.getByRole('button', { name: /Grace/ }).last().click();
    await button(phone, 'Edit permissions').click();
  };
  const all = (phone: Page, group: string) =>
    phone.getByRole('checkbox', { name: `All of ${group}`, exact: true }).last();
  const save = async (phone: Page) => {
    // Starts listening before the press; a quick answer could otherwise be missed.
    const sent = phone.waitForResponse((answer) => answer.request().method() === 'PUT');
    await button(phone, 'Save Permissions').click();
    // Keeps the part before the first dot, so a name such as "sale.x" counts as "sale".
    return (await (await sent).json()).data.assistant.assignedFeatures.map(
      ({ name }: { name: string }) => name.split('.')[0],
    );
  };
  // Both phones open the store before either changes the rights, so the first one may still hold
  // the old ones when its turn comes.
  for (const phone of [page, other]) await phone.getByText(MINI_MART).first().click();
  await editRights(other);
  await all(other, 'Sale').click();
  expect(await save(other)).not.toContain('sale');
  await editRights(page);
  await all(page, 'Supplier').click();
  const rights = await save(page);
  expect(rights).toContain('supplier');
  expect(rights).not.toContain('sale');
});

const show = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate((value) => {
    // Setting the value fires no event, so the next line sends it. Without configurable, the
    // second call would throw, as the property could not be defined again.
    Object.defineProperty(document, 'visibilityState', { value, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

/** Another phone does something while this one sleeps for a night. */
async function whileAsleep(page: Page, happens: () => Promise<void>) {
  await show(page, 'hidden');
  await happens();
  // Needs the clock installed on this page. 8 × 3,600,000 ms is eight hours, and they pass while
  // the page is still hidden, so it wakes to data that is a night old.
  await page.clock.fastForward(8 * 3_600_000);
  await show(page, 'visible');
}

test('a phone shows what another has done while it slept, and its forms undo none of it', async ({
  page,
  browser,
  baseURL,
  request,
}) => {
  const other = await (await browser.newContext({ baseURL })).newPage();
  // Before the app loads, so that its timers and dates run on this clock from the start.
  await page.clock.install();
  await Promise.all([page, other].map((phone) => openStore(phone, MINI_MART)));

  await startSelling(page);
  await button(page, 'Open shift').click();
  await page.getByLabel('Opening cash').last().fill('200');
  await button(page, 'Open shift').click();
  await expect(page.getByText(/^Shift open/).last()).toBeVisible();
  await startSelling(other);
  await whileAsleep(page, async () => {
    await button(other, 'Close shift').click();
    await other.getByLabel('Closing cash').last().fill('200');
    await button(other, 'Close shift').click();
    await button(other, 'Done').click();
  });
  await expect(page.getByText('No open shift').last()).toBeVisible();

  for (const phone of [page, other]) {
    await button(phone, 'Back').click();
    await openMenuScreen(phone, 'Customers');
    await phone
      .getByRole('button', { name: /Agnes Tembo/ })
      .last()
      .click();
    await button(phone, 'Edit').click();
  }
  const number = (phone: Page) => phone.getByLabel(/Phone/).last();
  await whileAsleep(page, async () => {
    await number(other).fill('0977000111');
    await button(other, 'Update Customer').click();
    await expect(button(other, 'Record payment')).toBeVisible();
  });
  await expect(number(page)).toHaveValue('0977000111');

  for (const phone of [page, other]) {
    await button(phone, 'Back').click();
    // This phone still has its form open over the customer, while the other's closed on saving, so
    // it has one more step to go back.
    if (phone === page) await button(phone, 'Back').click();
    await openMenuScreen(phone, 'Items');
    await phone
      .getByRole('button', { name: 'Exercise Book' })
      .filter({ hasText: 'Reorder' })
      .click();
    await button(phone, 'Edit').click();
  }
  await page.getByRole('textbox', { name: 'Barcode' }).last().fill('777888');
  await other.getByLabel('Selling Price').last().fill('75');
  // The order is the test: the first phone saves last, from a form opened before the price
  // changed, and must not send the old price along.
  for (const phone of [other, page]) {
    await button(phone, 'Save Changes').click();
    await expect(button(phone, 'Edit')).toBeVisible();
  }
  const items = await practice(request).records('items');
  // One and the same item has to hold both changes; the typed 75 comes back as "75.00".
  expect(items).toContainEqual(
    expect.objectContaining({
      businessItemBarcode: '777888',
      businessItemSellingPrice: '75.00',
    }),
  );
});
