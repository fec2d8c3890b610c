import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import { button, MINI_MART, openHome, openMenuScreen, practice } from './till';

test.describe.configure({ timeout: 120_000 });

test('two phones change the same store and the same assistant, and both changes stay', async ({
  page,
  browser,
  baseURL,
  request,
}) => {
  const service = practice(request);
  const other = await (await browser.newContext({ baseURL })).newPage();
  await Promise.all([page, other].map((phone) => openHome(phone)));
  const editStore = async (phone: Page) => {
    await phone.getByText('Stores', { exact: true }).last().click();
    await button(phone, `Menu of ${MINI_MART}`).click();
    await phone.getByRole('menuitem', { name: 'Edit' }).click();
  };
  const address = (phone: Page) => phone.getByLabel('Store Address').last();
  await page.getByText('Stores', { exact: true }).last().click();
  await button(page, `Menu of ${MINI_MART}`).waitFor();

  await editStore(other);
  await address(other).fill('Plot 9');
  await button(other, 'Update Store').click();
  await expect(button(other, `Menu of ${MINI_MART}`)).toBeVisible();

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
  await button(page, 'Update Store').click();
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
    const sent = phone.waitForResponse((answer) => answer.request().method() === 'PUT');
    await button(phone, 'Save Permissions').click();
    return (await (await sent).json()).data.assistant.assignedFeatures.map(
      ({ name }: { name: string }) => name.split('.')[0],
    );
  };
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
