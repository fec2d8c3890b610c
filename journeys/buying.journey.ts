/*
 * Takes purchases, deliveries, returns and suppliers through the screens, then compares the
 * service's own records with what was typed. The first test is one chain: each delivery and the
 * return start from the stock that the step before left, so its sums hold only in this order.
 * Starting figures are read from the service instead of being written down, which keeps the tests
 * free of what the records held before.
 */
import type { APIRequestContext, Page } from '@playwright/test';
import { expect, test } from './journey';
import {
  addItem,
  button,
  chooseSheet,
  chooseStore,
  finish,
  MINI_MART,
  networkIsBack,
  openMenuScreen,
  openStore,
  practice,
} from './till';

// Buying, receiving twice and returning are many presses, and a busy machine is slow at them.
test.describe.configure({ timeout: 180_000 });

/**
 * Reads the item anew at each call, so call it after the screen has confirmed a change.
 * `stockLevel` is a text and needs `Number` before any sum.
 */
const sugar = async (request: APIRequestContext) =>
  (await practice(request).records('items')).find(
    (item: { businessItemName: string }) => item.businessItemName === 'Sugar 2 kg',
  );

/**
 * Returns right after the press; the caller has to wait for the message that fits its case.
 */
const receive = async (page: Page, quantity: string) => {
  await page.getByLabel('Received now').fill(quantity);
  await button(page, 'Save').click();
};

test('buys for the exact cash, receives in three deliveries, two of which lost their answers, and sends some back', async ({
  page,
  request,
}) => {
  const service = practice(request);
  const stock = Number((await sugar(request)).stockLevel);
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Purchases');
  await button(page, 'New purchase').click();
  await addItem(page, 'Sugar');
  await page.getByLabel('Qty').fill('10');
  // 1,020.20 for 10 makes a cost price of 102.02 each. The discount of 5.10 leaves 1,015.10 to pay
  // and doesn't lower that cost price.
  await page.getByLabel('Total').fill('1,020.20');
  await finish(page);
  await page.getByLabel('Overall Discount').fill('5.10');
  await page.getByLabel('Amount Paid').fill('1015.10');
  await button(page, 'Complete Purchase').click();
  await button(page, 'Next').click();
  const suggestion = page.getByText('Suggested: ZMW 124.02 (same markup as now)');
  await expect(suggestion).toBeVisible();
  // The browser's back button steps back like the app's own, and what was typed stays.
  await page.goBack();
  await expect(button(page, 'Next')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('Overall Discount')).toHaveValue('5.10');
  await button(page, 'Complete Purchase').click();
  await button(page, 'Next').click();
  await expect(suggestion).toBeVisible();
  await button(page, 'Save purchase').click();
  await expect(page.getByText(/1 cost price updated · 1 selling price updated$/)).toBeVisible();
  // Saving the purchase changes both prices at once, but the stock stays as it was until goods are
  // received.
  expect(await sugar(request)).toMatchObject({
    businessItemCostPrice: '102.02',
    businessItemSellingPrice: '124.02',
    stockLevel: String(stock),
  });

  const openDelivery = async () => {
    await page
      .getByRole('button', { name: /^.?Purchase • / })
      .first()
      .click();
    await button(page, 'Receive goods').click();
  };
  // Set this before pressing Save. It is set again for the second delivery, as the repeated Save
  // of the first one gets its answer.
  const loseAnswer = () =>
    service.fault({ path: '/store/*/purchases/*/receive', kind: 'answer-lost' });
  await openDelivery();
  await loseAnswer();
  await receive(page, '6');
  await expect(page.getByText(/the goods won't be received twice/)).toBeVisible();
  await networkIsBack(page);
  await expect(button(page, 'Save')).toBeEnabled();
  // Repeats the same delivery. The stock must end at 6 more, not 12, and 10 - 6 = 4 are still to
  // come; the item counts as received only when all of it is there, hence "0 of 1".
  await button(page, 'Save').click();
  await expect(
    page.getByText('Received 0 of 1 item. 4 of Sugar 2 kg are still to come.'),
  ).toBeVisible();
  expect(Number((await sugar(request)).stockLevel)).toBe(stock + 6);

  await button(page, 'Done').click();
  await button(page, 'Receive goods').click();
  await loseAnswer();
  await receive(page, '2');
  await expect(page.getByText(/the goods won't be received twice/)).toBeVisible();
  // This time the app starts afresh instead of saving again, so it has to remember the unanswered
  // delivery by itself and find out that it was recorded.
  await page.reload();
  await chooseStore(page, MINI_MART);
  await openMenuScreen(page, 'Purchases');
  await openDelivery();
  await expect(
    page.getByText(/^Your earlier delivery was recorded: 2 of Sugar 2 kg\./),
  ).toBeVisible();
  // 6 + 2 + 2 = 10, so this delivery completes the purchase.
  await receive(page, '2');
  await expect(page.getByText('Everything has arrived.')).toBeVisible();
  await button(page, 'Done').click();
  await button(page, 'Back').click();

  await openMenuScreen(page, 'Purchases Returns');
  await button(page, 'Make Purchases Return').click();
  await page
    .getByRole('button', { name: /Items • 1/ })
    .last()
    .click();
  // No more can go back than was bought: 11 becomes 10.
  await page.getByLabel('Qty').fill('11');
  await expect(page.getByLabel('Qty')).toHaveValue('10');
  await page.getByLabel('Qty').fill('3');
  await finish(page);
  await page.getByRole('radio', { name: 'Damaged' }).click();
  await button(page, 'Complete Purchases Return').click();
  await expect(page.getByText('Purchases Return Successfully Made')).toBeVisible();
  await expect(button(page, 'Make Purchases Return')).toBeVisible();
  // All 10 came in and 3 went back, which leaves 7 more than at the start.
  expect(Number((await sugar(request)).stockLevel)).toBe(stock + 7);
});

test('returns goods that are on no purchase', async ({ page, request }) => {
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Purchases Returns');
  await button(page, 'Return without a purchase').click();
  await addItem(page, 'Sugar');
  // The comma is a decimal sign here: 1.5 × 3.33 = 4.995, which is rounded to the 5 expected
  // below. Read as 15, it would give 49.95.
  await page.getByLabel('Qty').fill('1,5');
  await page.getByLabel('Cost per unit').fill('3.33');
  await page.getByRole('radio', { name: 'Expired' }).click();
  await button(page, 'Back').click();
  await button(page, 'Return without a purchase').click();
  // Saves without typing anything again, so the return must have outlived the way back and forth.
  await button(page, 'Save').click();
  await expect(button(page, 'Make Purchases Return')).toBeVisible();
  const [made] = (await practice(request).records('purchasesReturns')).slice(-1);
  expect(made).toMatchObject({ purchaseId: null, purchasesReturnItems: [{ itemTotal: 5 }] });
});

test('adds a supplier, and imports others after mending a row', async ({ page, request }) => {
  const before = (await practice(request).records('suppliers')).length;
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Suppliers');
  await button(page, 'New supplier').click();
  await page.getByLabel('Supplier Name').fill('Lusaka Fresh');
  await page.getByLabel('Phone').fill('+260 97 123 4567');
  await button(page, 'Add Supplier').click();
  await expect(page.getByText('Lusaka Fresh')).toBeVisible();

  await button(page, 'Import Suppliers').click();
  // The first row updates a supplier that exists already. The second has no code, and its name
  // differs only in capitals from the one just added, so it needs attention until it is renamed.
  await chooseSheet(page, [
    'Supplier Code,Name,Phone',
    '1,Zambezi Wholesale,+260 211 201 001',
    ',lusaka fresh,0977 123 456',
  ]);
  await button(page, 'Review Suppliers').click();
  await expect(page.getByText('2 suppliers · 1 needs attention')).toBeVisible();
  await page.getByLabel('Name *').last().fill('Ndola Mills');
  await button(page, 'Import 2 suppliers').click();
  await expect(page.getByText('1 supplier imported, 1 updated')).toBeVisible();
  await button(page, 'Back to suppliers').click();
  await expect(page.getByText('Ndola Mills')).toBeVisible();
  await expect(page.getByText('Zambezi Wholesale')).toBeVisible();
  // Two more in all: the one added by hand and the renamed row. The updated supplier adds none.
  expect(await practice(request).records('suppliers')).toHaveLength(before + 2);
});
