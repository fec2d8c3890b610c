/*
 * Walks the owner through takings, expenses, a report and the assistant, checks what a cashier is
 * kept from seeing, and counts how often the home screen asks again when its figures don't come.
 * The tests run on separate services, so an expense added in one isn't there in another. The last
 * one reads the service's own log of requests, which is emptied before the part that counts.
 */
import { expect, test } from './journey';
import { button, MINI_MART, openMenuScreen, openStore, practice } from './till';

test('the owner sees how the day goes, keeps the expenses, gets a report and asks the assistant', async ({
  page,
}) => {
  await openStore(page, MINI_MART);
  await expect(page.getByText("TODAY'S SALES")).toBeVisible();
  await expect(page.getByText('Sales by store')).toBeVisible();

  await openMenuScreen(page, 'Expenses');
  await button(page, 'New expense').click();
  await page.getByLabel('Expense name').last().fill('Fuel');
  await page.getByLabel('Amount').last().fill('1,500');
  await page.getByLabel('Description').last().fill('For the van');
  await button(page, 'Add Expense').click();
  await page.getByPlaceholder('Search...').last().fill('Fuel');
  // The 1,500 typed above has to come back as 1500.00: the comma groups thousands and isn't a
  // decimal sign.
  await page.getByRole('button', { name: /Fuel.*ZMW 1500.00/ }).click();
  await button(page, 'Edit').click();
  await page.getByLabel('Amount').last().fill('1750');
  await button(page, 'Update Expense').click();
  await expect(page.getByText('ZMW 1750.00').last()).toBeVisible();
  await button(page, 'Delete').click();
  await button(page, "Yes, I'm sure").click();
  await expect(page.getByText('Expense Successfully Deleted')).toBeVisible();
  await expect(page.getByRole('button', { name: /Fuel/ })).toHaveCount(0);

  await openMenuScreen(page, 'Reports');
  await page.getByRole('button', { name: 'Expenses Report' }).click();
  // Listening starts before the press, since a popup that opened earlier than the listener would
  // be missed.
  const file = page.waitForEvent('popup');
  await button(page, 'Generate Report').click();
  expect((await file).url()).toMatch(/expenses\.pdf$/);

  await openMenuScreen(page, 'Assistant Chat');
  await button(page, 'New Chat').click();
  await page.getByText('Show me my best-selling products').last().click();
  await expect(page.getByText('Your best sellers').last()).toBeVisible();
  await page.getByPlaceholder('Type your message...').last().fill('How much did I spend?');
  await button(page, 'Send').click();
  await expect(page.getByText(/You spent/).last()).toBeVisible();
});

test('a cashier sells in one tap, and sees nothing of what the store earns', async ({ page }) => {
  await openStore(page, 'Other Stores', 'grace@pembra.test');
  await button(page, MINI_MART).click();
  // Waited for first, because a count of 0 also holds on a screen that hasn't been drawn yet.
  await expect(page.getByText('LOW STOCK')).toBeVisible();
  await expect(page.getByText('PROFIT')).toHaveCount(0);
  await expect(page.getByText(/sales this month/)).toHaveCount(0);
  await button(page, 'Make sale').click();
  await expect(page.getByText('No items yet')).toBeVisible();
});

test('the home rests between its tries for figures that keep getting lost', async ({
  page,
  request,
}) => {
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Expenses');
  // Opening the store may already have asked for figures; without this they would be counted
  // below.
  await request.delete('/practice/requests');
  const path = '/store/*/dashboard';
  await practice(request).fault({ path, kind: 'no-answer', ms: 0, times: 'forever' });
  await openMenuScreen(page, 'Home');
  await page.waitForTimeout(5_000);
  const asked = async (what: string) =>
    (await (await request.get(`/practice/requests?path=${what}`)).json()).count;
  // In 5 seconds, 2 to 4 tries pass: 1 would mean that it gave up, 5 or more that it hardly rests.
  // The statistics, which aren't lost, are asked for once.
  expect(await asked(path)).toBeGreaterThan(1);
  expect(await asked(path)).toBeLessThan(5);
  expect(await asked('/store/*/statistics')).toBe(1);
});
