/*
 * Takes a cashier's shift from its opening cash to the count at its end. The cash expected in the
 * drawer is the opening cash plus cash sales and money paid in, less money paid out, and the
 * screen shows how far the count is from it. Besides a plain day, the journeys cover a sale still
 * on its way while the shift is closed, a shift that closed by itself and is counted later, and
 * signing out with shifts open in two stores.
 */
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
  PHARMACY,
  practice,
  sellUnsent,
  signOut,
  startSelling,
} from './till';

// A whole day at the till is many presses, and a busy machine is slow at them.
test.describe.configure({ timeout: 180_000 });

test('a shift from its opening cash to the difference in the drawer', async ({ page, request }) => {
  await openStore(page, MINI_MART);
  await startSelling(page);
  // The button that leads to the form and the one that sends it have the same name, so it is
  // pressed twice, with the amount in between.
  await button(page, 'Open shift').click();
  // The keyboard makes a browser's window lower.
  await page.setViewportSize({ width: 412, height: 500 });
  await page.getByLabel('Opening cash').last().fill('200');
  await button(page, 'Open shift').click();
  await page.setViewportSize({ width: 412, height: 839 });
  await addItem(page, 'Toothpaste');
  await finish(page);
  await complete(page);
  await nextSale(page);
  await expect(page.getByText(/^Shift open .* · 1 sale · ZMW 29.00$/).last()).toBeVisible();

  await button(page, 'Drawer').click();
  // Needs the drawer's screen open and leaves it open, so it can be called again. The caller
  // checks what came of it.
  const pay = async (direction: string, amount: string, reason: string) => {
    await page.getByText(direction, { exact: true }).first().click();
    await page.getByLabel('Amount').last().fill(amount);
    await page.getByRole('combobox', { name: 'Choose a reason' }).click();
    await page.getByRole('option', { name: reason }).click();
    await page.setViewportSize({ width: 360, height: 350 });
    await page.getByLabel('Note').last().fill('For today');
    // Else only "Close" is in sight above a low phone's keyboard.
    await expect(button(page, 'Save')).toBeInViewport();
    await page.setViewportSize({ width: 412, height: 839 });
    await button(page, 'Save').click();
  };
  await pay('Pay in', '50', 'Change for the drawer');
  // 200 of opening cash, 29 from the sale and 50 paid in make 279.
  await expect(page.getByText('ZMW 279.00')).toBeVisible();
  // The answer is lost, yet the list read after it shows that the money has been taken out.
  await practice(request).fault({ method: 'POST', path: '*/drawer', kind: 'answer-lost' });
  await pay('Pay out', '30.50', 'Shop expense');
  await expect(page.getByText('Pay out saved')).toBeVisible();
  await expect(page.getByText('− ZMW 30.50')).toBeVisible();
  // The field is emptied as after any saved entry, so the same amount isn't left there to be sent
  // twice.
  await expect(page.getByLabel('Amount').last()).toHaveValue('');
  await button(page, 'Close').click();

  await button(page, 'Close shift').click();
  // 279.00 less the 30.50 paid out leaves 248.50 to be expected. The count is typed with a decimal
  // comma: 243,50 must be read as 243.50, which is 5.00 short.
  await page.getByLabel('Closing cash').last().fill('243,50');
  await expect(page.getByText('-ZMW 5.00 short')).toBeVisible();
  await button(page, 'Close shift').click();
  await expect(page.getByText('Shift closed', { exact: true })).toBeVisible();
  // The closed shift must show the same difference as the form did before it was sent.
  await expect(page.getByText('-ZMW 5.00 short')).toBeVisible();
  await button(page, 'Done').click();
  await expect(page.getByText('No open shift').last()).toBeVisible();
});

test('the cash of sales made offline counts in the shift that is being closed', async ({
  page,
  request,
}) => {
  const service = practice(request);
  await openStore(page, MINI_MART);
  await startSelling(page);
  await button(page, 'Open shift').click();
  await page.getByLabel('Opening cash').last().fill('200');
  await button(page, 'Open shift').click();
  // The shift must be open before the fault is laid, or its opening could go without an answer
  // too.
  await expect(page.getByText(/^Shift open /).last()).toBeVisible();
  await service.fault({ path: '*', kind: 'no-answer', ms: 0, times: 'forever' });
  await sellUnsent(page);
  await nextSale(page);

  await service.behave();
  // Laid after behave, which would lift it again. The sale is now on its way for five seconds, and
  // the shift is closed meanwhile.
  await service.fault({ path: '/store/*/sales/make', kind: 'delay', ms: 5000 });
  await networkIsBack(page);
  // The cashier is quicker than the sale.
  await button(page, 'Close shift').click();
  // 200 of opening cash and 29 from the offline sale make 229. If the sale were left out, only 200
  // would be expected and the count would seem 29 over.
  await page.getByLabel('Closing cash').last().fill('229');
  await expect(page.getByText('ZMW 229.00')).toBeVisible();
  await expect(page.getByText(/ over$/)).toHaveCount(0);
});

test('a manager counts a forgotten shift, and is asked about two open ones on signing out', async ({
  page,
}) => {
  const openShift = async () => {
    await openMenuScreen(page, 'Sales');
    await button(page, 'Open shift').click();
    await page.getByLabel('Opening cash').last().fill('0');
    await button(page, 'Open shift').click();
    await expect(page.getByText(/^Shift open since/)).toBeVisible();
  };
  // The first press asks to leave and the second, on a button of the same name, confirms it.
  const leaveStore = async () => {
    await openMenuScreen(page, 'Home');
    await button(page, 'Exit Store').click();
    await button(page, 'Exit Store').click();
  };

  await openStore(page, PHARMACY);
  await openMenuScreen(page, 'Shifts');
  await page.getByText('Closed automatically').click();
  await button(page, 'Count cash').click();
  await page.getByLabel('Closing cash').last().fill('1,000');
  await button(page, 'Count cash').click();
  await expect(page.getByText('Cash counted', { exact: true })).toBeVisible();
  // Only the sign and the form of the amount are checked, not how much the count is over.
  await expect(page.getByText(/^\+ZMW [\d.]+ over$/)).toBeVisible();
  await button(page, 'Done').click();
  await expect(page.getByText(/ by Mwansa Phiri$/)).toBeVisible();
  // A shift is counted once, so the button must be gone afterwards.
  await expect(button(page, 'Count cash')).toHaveCount(0);
  await button(page, 'Back').click();

  await openShift();
  await leaveStore();
  await chooseStore(page, MINI_MART);
  await openShift();
  await leaveStore();
  await signOut(page);
  // Both stores are named in one message, in this order, though the shift in the second was opened
  // first.
  await expect(
    page.getByText(
      `Your shifts in ${MINI_MART} and ${PHARMACY} are still open. Close each one from its own store.`,
    ),
  ).toBeVisible();
  // Cancel leaves the user signed in, so logging out brings the question up again. This time the
  // shifts stay open and the user is signed out.
  await button(page, 'Cancel').click();
  await button(page, 'Log out').click();
  await button(page, 'Keep them open').click();
  await expect(page.getByText('Log In').first()).toBeVisible();
});
