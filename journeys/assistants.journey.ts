/*
 * Follows one assistant's access from the invitation to its end, with the owner and the assistant
 * each in a browser context of their own. The two take turns: the owner changes something, then
 * the assistant's app is opened or reloaded and its menu or store list shows the effect. The steps
 * build on each other, and the name "Till 2", given in the invitation, is how the owner's side
 * finds the assistant from then on.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import {
  addItem,
  button,
  chooseStore,
  complete,
  finish,
  HARDWARE,
  MINI_MART,
  openMenuScreen,
  openStore,
  signIn,
  startSelling,
} from './till';

test.describe.configure({ timeout: 180_000 });

/**
 * A store that somebody else owns is reached through "Other Stores", not from the user's own list.
 */
const openAssisted = async (page: Page, store: string) => {
  await chooseStore(page, 'Other Stores');
  await button(page, store).click();
};

test('an owner lets somebody help, changes what they may do, and takes it back', async ({
  page,
  browser,
  baseURL,
}) => {
  await openStore(page, HARDWARE);
  await openMenuScreen(page, 'Store Assistants');
  await button(page, 'Invite').click();
  await page.getByLabel('Email address').fill('joseph');
  await button(page, 'Search').click();
  await button(page, 'Send Invite').click();
  await expect(page.getByText('10 features selected')).toBeVisible();
  await button(page, 'Customer').click();
  await page.getByRole('checkbox', { name: 'See customers' }).click();
  // Taking away "See customers" brings the 10 features down to 9, and its effect is checked later
  // in the assistant's menu.
  await expect(page.getByText('9 features selected')).toBeVisible();
  await page.getByLabel('Name for this assistant').fill('Till 2');
  await button(page, 'Send Invitation').click();
  await expect(page.getByText('Pending Invitations')).toBeVisible();
  await expect(page.getByText('Till 2')).toBeVisible();

  // A separate context has its own storage, so the assistant's sign-in leaves the owner's session
  // alone.
  const phone = await browser.newContext({ baseURL });
  const joseph = await phone.newPage();
  await joseph.goto('/');
  await joseph.getByText('Log In').click();
  await signIn(joseph, 'joseph@pembra.test');
  await joseph.getByText('Skip').click();
  await joseph.getByText('Get Started').click();
  await button(joseph, 'Accept').click();
  await button(joseph, "Yes, I'm sure").click();
  await expect(joseph.getByText('My Invitations')).toHaveCount(0);
  await openAssisted(joseph, HARDWARE);
  await button(joseph, 'Menu').click();
  await expect(joseph.getByRole('menuitem', { name: 'Shifts', exact: true })).toBeVisible();
  // A count of 0 also holds before the menu is drawn. Seeing "Shifts" first proves that the menu
  // is there; the checks further down keep the same order.
  await expect(joseph.getByRole('menuitem', { name: 'Customers' })).toHaveCount(0);
  await joseph.getByRole('menuitem', { name: 'Home', exact: true }).click();
  await startSelling(joseph);
  await addItem(joseph, 'Hammer');
  await finish(joseph);
  await complete(joseph);
  await expect(joseph.getByText('Sale complete')).toBeVisible();

  await button(page, 'Back').click();
  // The owner's list was loaded before the invitation was accepted, so it is fetched again.
  await button(page, 'Refresh').click();
  await button(page, 'Till 2').click();
  await button(page, 'Edit permissions').click();
  await page.getByRole('combobox', { name: 'Kind of assistant' }).click();
  await page.getByRole('option', { name: 'Stock Keeper' }).click();
  await button(page, 'Save Permissions').click();
  await expect(page.getByText('Permissions updated. Till 2 gets an email about it.')).toBeVisible();
  await expect(button(page, 'Remove Assistant')).toBeVisible();
  // The app asks anew what its user may do when it opens a store.
  await joseph.reload();
  await openAssisted(joseph, HARDWARE);
  await button(joseph, 'Menu').click();
  await expect(joseph.getByRole('menuitem', { name: 'Items', exact: true })).toBeVisible();
  // The new kind swaps rights: "Items" is there now, and "Sales", which a seller needs, is gone.
  await expect(joseph.getByRole('menuitem', { name: 'Sales', exact: true })).toHaveCount(0);

  await button(page, 'Remove Assistant').click();
  await button(page, 'Remove').click();
  await expect(page.getByText('Successfully removed Till 2')).toBeVisible();
  await expect(page.getByText('Assistant Details')).toHaveCount(0);
  await expect(button(page, 'Till 2')).toHaveCount(0);
  await joseph.reload();
  await chooseStore(joseph, 'Other Stores');
  // The assistant also helps in this store. Its button shows that the list has loaded, so the
  // missing one below was really taken away.
  await expect(button(joseph, MINI_MART)).toBeVisible();
  await expect(button(joseph, HARDWARE)).toHaveCount(0);
  await phone.close();
});
