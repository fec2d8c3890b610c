/*
 * Checks whose sales are sent, and when, as sessions end, users change, the app is closed or a
 * second tab is opened. Unsent sales lie in the browser's storage, which the pages of one context
 * share, so a test can close a page or open another and go on with the same sales. The number of
 * sends tells how often the app tried, and the service's list tells what was recorded; together
 * they show whether a sale was held back, repeated or doubled. The last journey is about the
 * browser's history inside a store.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './journey';
import {
  addItem,
  button,
  chooseStore,
  complete,
  exitStore,
  finish,
  HARDWARE,
  MINI_MART,
  networkIsBack,
  openMenuScreen,
  openStore,
  openTill,
  practice,
  sellUnsent,
  signIn,
  signOut,
  startSelling,
} from './till';

/**
 * Spread into a fault, this hits only the sending of sales, in whichever store.
 */
const SALE = { method: 'POST', path: '/store/*/sales/make' };

/**
 * The word after "Good" is left open, as it can change with the hour.
 */
const greeting = (page: Page, name: string) =>
  page.getByText(new RegExp(`^Good \\w+, ${name}$`)).last();

test.describe.configure({ timeout: 120_000 });

test('many refusals end the session once, and the unsent sale waits for its own user', async ({
  page,
  request,
}) => {
  const { service } = await openTill(page, request);
  const failSales = { ...SALE, kind: 'error500', times: 'forever' };
  await service.fault(failSales);
  await sellUnsent(page);
  await page.goto('/');
  await expect(greeting(page, 'Mwansa')).toBeVisible();
  // The sale of the start must be over, or it would be the one that is refused.
  await expect.poll(service.sends).toBe(2);

  // The service signs everyone out. Opening a store meets that with all its loads at once.
  await request.post('/practice/reset');
  // The sample's sales go up to this moment, so there may be one more by now.
  const before = (await service.sales(1)).length;
  // Laid once more after the reset, so that the sale stays unsent while the users change.
  await service.fault(failSales);
  // This one load gets its refusal ten seconds after it was asked for, when another user has
  // signed in.
  await service.fault({ path: '/store/2/sales', kind: 'delay', ms: 10_000 });
  await chooseStore(page, HARDWARE);
  await expect(page.getByText('Your session has ended. Please sign in again.')).toBeVisible();

  // The refusal that comes last is about the old session, and must not end the new one.
  await signIn(page, 'grace@pembra.test');
  await expect(greeting(page, 'Grace')).toBeVisible();
  // As long as the delay, which began before the sign-in, so the late refusal has come by the time
  // the test goes on.
  await page.waitForTimeout(10_000);
  await chooseStore(page, 'Other Stores');
  await button(page, MINI_MART).click();
  await expect(
    page.getByText('1 sale from another user is waiting on this device').first(),
  ).toBeVisible();
  await startSelling(page);
  await expect(page.getByText('Waiting to send')).toHaveCount(0);

  // The service takes sales again, so from here on it is only the wrong user that keeps this one
  // back. It must go out once the user who made it signs in.
  await service.behave();
  await page.goto('/');
  await signOut(page);
  await button(page, 'Log In').click();
  expect(await service.sales(1)).toHaveLength(before);
  await signIn(page, 'owner@pembra.test');
  await expect.poll(async () => (await service.sales(1)).length).toBe(before + 1);
});

test('a sale that finds its session ended is sent after the next sign-in, as the sign-in screen says', async ({
  page,
  request,
}) => {
  const { service, before } = await openTill(page, request);
  await addItem(page, 'Toothpaste');
  await finish(page);
  // The sale itself meets the refusal that ends the session, and must outlive it as unsent.
  await service.fault({ ...SALE, kind: 'refuse', status: 401 });
  await complete(page);
  await expect(page.getByText('Your session has ended. Please sign in again.')).toBeVisible();
  await expect(page.getByText(/^1 sale is waiting on this phone/)).toBeVisible();
  await signIn(page, 'owner@pembra.test');
  await expect.poll(async () => (await service.sales(1)).length).toBe(before + 1);
});

test('a sale is recorded once though the app was closed while it was sent', async ({
  page,
  context,
  request,
}) => {
  const { service, before } = await openTill(page, request);
  await addItem(page, 'Toothpaste');
  await finish(page);
  await service.fault({ ...SALE, kind: 'delay', ms: 1500 });
  await complete(page);
  // The request must have reached the service before the page closes, while the delay of 1.5
  // seconds keeps the answer from coming back in time.
  await expect.poll(service.sends).toBe(1);
  await page.close();
  await expect.poll(async () => (await service.sales(1)).length).toBe(before + 1);

  await (await context.newPage()).goto('/');
  // The app never heard the answer, so its next start sends the sale again. That second send must
  // not add a second record.
  await expect.poll(service.sends).toBe(2);
  expect(await service.sales(1)).toHaveLength(before + 1);
});

test("a change of user in one tab changes it in all, and sends nobody else's sales", async ({
  page,
  context,
  request,
}) => {
  const { service, before } = await openTill(page, request);
  await service.fault({ ...SALE, kind: 'no-answer', ms: 0, times: 'forever' });
  await sellUnsent(page);

  const other = await context.newPage();
  await other.goto('/');
  await signOut(other);
  await button(other, 'Log In').click();
  await signIn(other, 'grace@pembra.test');
  // The tab behind starts twice, and a busy machine gives it little time.
  await expect(greeting(page, 'Grace')).toBeVisible({ timeout: 60_000 });

  await service.behave();
  // The failed tries so far are counted too, so the check below is that this number doesn't grow.
  const sends = await service.sends();
  await networkIsBack(page);
  // That nothing is sent can't be polled for, so a send is given three seconds to show itself.
  await page.waitForTimeout(3000);
  expect(await service.sends()).toBe(sends);
  expect(await service.sales(1)).toHaveLength(before);
});

test('what one user had begun ends when they sign out, though the next one is signed in', async ({
  page,
  request,
}) => {
  const { fault } = practice(request);
  await openStore(page, HARDWARE);
  await exitStore(page);
  await page.getByRole('tab', { name: 'Stores' }).click();

  // The switch is saved by a second request, once the first is answered.
  const details = { method: 'PUT', path: '/stores/update/1' };
  // Fifteen seconds leave room to sign out and sign in as somebody else before the first request
  // is answered. A second request sent after that would go out in the new user's session.
  await fault({ ...details, kind: 'delay', ms: 15_000 });
  await button(page, `Menu of ${MINI_MART}`).click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  await page.getByRole('switch', { name: /code/ }).click();
  // Listening starts before the press, but the answer is awaited only after the change of user.
  const answer = page.waitForResponse((response) => response.url().endsWith(details.path));
  await button(page, 'Update Store').click();
  await button(page, 'Back').click();
  await signOut(page);
  await button(page, 'Log In').click();
  await signIn(page, 'grace@pembra.test');
  await expect(greeting(page, 'Grace')).toBeVisible();

  await answer;
  await page.waitForTimeout(1000);
  // The service can tell how many requests it got for a path. None here means that the rest of the
  // first user's change was dropped.
  const second = await request.get('/practice/requests?method=PUT&path=/store/1/security');
  expect((await second.json()).count).toBe(0);
});

test('a second tab says at once that it cannot sell, and sells the same cart once the first is closed', async ({
  page,
  context,
  request,
}) => {
  const { service, before } = await openTill(page, request);
  const second = await context.newPage();
  await second.goto('/');
  await chooseStore(second, MINI_MART);
  await expect(second.getByText('Pembra Stores is open in another tab')).toBeVisible();
  await button(second, 'OK').click();
  await startSelling(second);
  // The second tab may fill its cart; it is the saving that gets refused.
  await addItem(second, 'Toothpaste');
  await finish(second);
  await complete(second);
  await expect(second.getByText(/^The sale was not saved: .* another tab/)).toBeVisible();

  await page.close();
  // The same press on the same cart, with nothing entered again. Closing the first tab is all that
  // has changed.
  await complete(second);
  await expect(second.getByText('Sale complete')).toBeVisible();
  expect(await service.sales(1)).toHaveLength(before + 1);
});

test("the browser's back button goes through the menu's screens, and asks before it leaves the store", async ({
  page,
}) => {
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Sales');
  // From the list of sales, back leads to the store's home. From there, the next one must ask
  // before it leaves.
  await page.goBack();
  const home = page.getByRole('heading', { name: 'Needs restocking' });
  await expect(home).toBeVisible();
  await page.goBack();
  await expect(page.getByText('Would you like to exit the Store?')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(home).toBeVisible();

  // The second press comes while the page still deals with the first.
  await openMenuScreen(page, 'Sales');
  // Both calls are made in one task, so the page can't react to the first before the second is
  // made. Together they must still go from the sales to the home and on to the question.
  await page.evaluate(() => {
    window.history.back();
    window.history.back();
  });
  await expect(page.getByText('Would you like to exit the Store?')).toBeVisible();
  await button(page, 'Cancel').click();
  await expect(home).toBeVisible();
});
