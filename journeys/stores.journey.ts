/*
 * Checks that the right store opens, and keeps its changes, when the network is gone or answers
 * come late or get lost. Most tests open a store, leave it again and go on from the list of
 * stores, because that is where one store's data could slip into another. Faults are set on the
 * practice service before the press they are meant for, and the outcome is read from the screen or
 * from the service's own records. The last test needs no fault: it opens a store with a mailed
 * code.
 */
import { expect, test } from './journey';
import {
  button,
  chooseStore,
  exitStore,
  HARDWARE,
  MINI_MART,
  networkIsBack,
  openMenuScreen,
  openStore,
  practice,
} from './till';

test('a store that was opened once opens again without a network', async ({ page, context }) => {
  await openStore(page, MINI_MART);
  await exitStore(page);
  await expect(page.getByText('Your last opened store')).toBeVisible();

  await context.setOffline(true);
  await expect(page.getByText("You're offline")).toBeVisible();
  await page.getByRole('tab', { name: 'Stores' }).click();
  // This store has not been opened on this phone, so it has to ask for the internet, while the one
  // opened above must come up.
  await button(page, HARDWARE).click();
  await expect(page.getByText('Needs internet')).toBeVisible();
  await button(page, 'OK').click();
  await button(page, MINI_MART).click();
  await expect(page.getByText('Sales, products and making sales work offline')).toBeVisible();

  await button(page, 'Menu').click();
  await page.getByRole('menuitem', { name: 'Home' }).click();
  await expect(page.getByText('Needs internet')).toBeVisible();
  await button(page, 'OK').click();
  await context.setOffline(false);
  // Comes after the connection is restored: the event makes the app try the service, and that try
  // would fail while still offline.
  await networkIsBack(page);
  const home = page.getByRole('menuitem', { name: 'Home' });
  await home.click();
  await expect(button(page, 'Exit Store')).toBeVisible();
  // The entry of the screen that shows already closes the menu, too.
  await button(page, 'Menu').click();
  // A menu that has slid off the screen can still count as visible, so the position in the
  // viewport is what tells open from closed.
  await expect(home).toBeInViewport();
  await home.click();
  await expect(home).not.toBeInViewport();
});

test('two stores tapped at once: the first one opens', async ({ page }) => {
  await openStore(page, MINI_MART);
  await exitStore(page);
  await page.getByRole('tab', { name: 'Stores' }).click();
  await button(page, HARDWARE).waitFor();
  // Both clicks happen in one go inside the browser. Two ordinary presses would each wait for the
  // page, and the first store could be open before the second press.
  await page.evaluate(
    (names) => {
      for (const name of names) {
        document.querySelector<HTMLElement>(`[aria-label="${name}"]`)?.click();
      }
    },
    [HARDWARE, MINI_MART],
  );
  await button(page, 'Menu').click();
  await expect(page.getByText(HARDWARE).last()).toBeVisible();
  // Checked last, since a count of 0 passes at once while nothing has loaded yet.
  await expect(page.getByRole('heading', { name: MINI_MART })).toHaveCount(0);
});

test("one store's late answers never reach the next", async ({ page, request }) => {
  const service = practice(request);
  await openStore(page, HARDWARE);
  await exitStore(page);
  await page.getByRole('tab', { name: 'Stores' }).click();

  // A save and an opening of one store, both left before they are answered.
  await service.fault({ method: 'PUT', path: '/stores/update/1', kind: 'delay', ms: 4000 });
  await service.fault({ path: '/store/1/sales', kind: 'delay', ms: 4000 });
  await button(page, `Menu of ${MINI_MART}`).click();
  await page.getByRole('menuitem', { name: 'Edit' }).click();
  await page.getByLabel('Store name').fill('Chilenje Corner Shop');
  await button(page, 'Update Store').click();
  await button(page, 'Back').click();
  // The old name still works here because the save is unanswered. The next line waits for the
  // opening to be under way, and going back then leaves that request behind, too.
  await button(page, MINI_MART).click();
  await page.getByText('Getting store information...').waitFor();
  await page.goBack();
  await chooseStore(page, HARDWARE);
  await openMenuScreen(page, 'Sales');
  const newestSale = await page
    .getByText(/^Sale • /)
    .first()
    .textContent();

  // Waits longer than both delays of 4000 ms, which began before the other store was opened. No
  // visible sign can be awaited here, as the point is that nothing changes.
  await page.waitForTimeout(5000);
  await expect(page.getByText(/^Sale • /).first()).toHaveText(newestSale ?? '');
  await button(page, 'Menu').click();
  await page.getByRole('menuitem', { name: 'Home' }).click();
  await expect(page.getByText(HARDWARE).last()).toBeVisible();
  await exitStore(page);
  await page.getByRole('tab', { name: 'Stores' }).click();
  await expect(button(page, 'Chilenje Corner Shop')).toBeVisible();
});

test('a store edited again after a lost answer keeps the first change', async ({
  page,
  request,
}) => {
  const service = practice(request);
  await openStore(page, HARDWARE);
  await exitStore(page);
  await page.getByRole('tab', { name: 'Stores' }).click();
  const edit = async () => {
    await button(page, `Menu of ${MINI_MART}`).click();
    await page.getByRole('menuitem', { name: 'Edit' }).click();
  };
  await edit();
  await page.getByLabel('Store Address').fill('5 New Road');
  await service.fault({ method: 'PUT', path: '/stores/update/1', kind: 'answer-lost' });
  // Set before the save, so that the reading of the list that follows it is slow and the second
  // edit starts while the app may still hold the old address.
  await service.fault({ path: '/stores/mine', kind: 'delay', ms: 3000, times: 2 });
  await button(page, 'Update Store').click();
  await button(page, 'Got it').click();
  await button(page, 'Back').click();
  // The list of stores is still being read again.
  await edit();
  await page.getByLabel('Store name').last().fill('Chilenje Corner Shop');
  await button(page, 'Update Store').click();
  await expect(button(page, 'Chilenje Corner Shop')).toBeVisible();
  // Asks the service, not the screen: a second form filled from the old list would have sent the
  // old address back. The array must also match in length, so there is just one store.
  expect(await service.records('stores')).toMatchObject([
    { storeName: 'Chilenje Corner Shop', storeAddress: '5 New Road' },
  ]);
});

test("an assistant enters the store's code from the email", async ({ page, request }) => {
  await openStore(page, 'Other Stores', 'grace@pembra.test');
  await button(page, 'Matero Pharmacy').click();
  const code = page.getByLabel('Code from your email');
  await code.fill('000000');
  await button(page, 'Open store').click();
  await expect(page.getByText('That code is not right. Check the newest email.')).toBeVisible();

  // Replaces the refused digits with the first six digits in a row found in the mail.
  await code.fill(await practice(request).codeSentTo('grace@pembra.test'));
  await button(page, 'Open store').click();
  await expect(button(page, 'Exit Store')).toBeVisible();
});
