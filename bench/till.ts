import type { APIRequestContext, Page } from '@playwright/test';
import { button, complete, finish, nextSale } from '../journeys/till';
import { groupedNumber } from '../src/ui/text/amounts';
import { type Timing, timeAnswer, timeSearchKey, type Work, workOf } from './stopwatch';

const CART_LINES = 100;
const SCROLLED_PIXELS = 6000;
/** A sale sets off loads, whose answers arrive while the next one is made. */
const AFTER_SALE_MS = 4000;
const SEARCHES = ['wa', 'ce', 'to', 'pa', 'sa', 'mi'];

interface Item {
  businessItemName: string;
  businessItemBarcode: string;
  businessItemSellingPrice: string;
  stockLevel: string;
}

/** The store's items in the order in which the app lists them. */
export async function itemsOf(request: APIRequestContext): Promise<Item[]> {
  const answer = await request.get('/practice/items?storeId=1');
  return (await answer.json()).items.reverse();
}

/** Times the opening of a store from the app's home screen. */
export async function enterStore(page: Page, store: string): Promise<Timing> {
  await page.getByText('Stores', { exact: true }).last().click();
  const answer = { to: 'click', text: 'Getting store information', gone: true } as const;
  return timeAnswer(page, answer, () => page.getByText(store).first().click());
}

/** Times the first and the second key of a search in the item picker. */
export async function search(
  page: Page,
  items: readonly Item[],
  run: number,
): Promise<{ first: Timing; second: Timing }> {
  const [first = '', second = ''] = SEARCHES[run % SEARCHES.length] ?? '';
  await button(page, 'Item').click();
  await page.getByPlaceholder('Search...').last().waitFor();
  await page.waitForTimeout(500);
  const names = items.map((item) => item.businessItemName);
  const type = (before: string, key: string) => {
    const listed = names.filter((name) => name.toLowerCase().includes(before)).slice(0, 8);
    return timeSearchKey(page, listed, key, before);
  };
  const times = { first: await type('', first), second: await type(first, second) };
  await button(page, 'Close').click();
  return times;
}

/** The work of a long swipe through the item picker. */
export async function scroll(page: Page): Promise<Work> {
  await button(page, 'Item').click();
  const list = await page
    .getByRole('button', { name: /Reorder/ })
    .nth(2)
    .boundingBox();
  if (!list) throw new Error('The picker shows no items.');
  await page.waitForTimeout(500);
  const session = await page.context().newCDPSession(page);
  const work = await workOf(page, () =>
    session.send('Input.synthesizeScrollGesture', {
      x: list.x + list.width / 2,
      y: list.y,
      yDistance: -SCROLLED_PIXELS,
      speed: 3000,
      gestureSourceType: 'touch',
    }),
  );
  await session.detach();
  await button(page, 'Close').click();
  return work;
}

async function typeCode(page: Page, { businessItemBarcode }: Item) {
  await button(page, 'Scan').click();
  await page.getByLabel('Code as text').fill(businessItemBarcode);
}

/** Times a code from the scanner to the cart. The browser's scanner also takes codes from the keyboard. */
export async function scan(page: Page, item: Item): Promise<Timing> {
  await typeCode(page, item);
  return timeAnswer(page, { to: 'keydown', text: item.businessItemName }, () =>
    page.keyboard.press('Enter'),
  );
}

async function addToCart(page: Page, item: Item) {
  await typeCode(page, item);
  await page.keyboard.press('Enter');
  await page.getByText(item.businessItemName).waitFor();
}

/** Fills up a cart that holds the first items, and gives a function that times a quantity typed into it. */
export async function fillCart(page: Page, items: readonly Item[], linesInCart: number) {
  const lines = items.slice(0, CART_LINES);
  for (const item of lines.slice(linesInCart)) await addToCart(page, item);

  const middle = CART_LINES / 2;
  const sum = lines.reduce((total, line) => total + Number(line.businessItemSellingPrice), 0);
  const price = Number(lines[middle]?.businessItemSellingPrice);
  const box = page.getByLabel('Qty').nth(middle);
  return async (quantity: number): Promise<Timing> => {
    await box.focus();
    await box.selectText();
    const text = groupedNumber(sum + price * (quantity - 1));
    return timeAnswer(page, { to: 'keydown', text }, () => page.keyboard.press(String(quantity)));
  };
}

/** Times a sale until it is complete, and the press of "New sale" right after it until the empty cart is in sight. */
export async function sell(page: Page, item: Item): Promise<{ sale: Timing; next: Timing }> {
  await addToCart(page, item);
  await finish(page);
  const text = 'Sale complete';
  const sale = await timeAnswer(page, { to: 'click', text }, () => complete(page));
  const next = await timeAnswer(page, { to: 'click', text, gone: true }, () => nextSale(page));
  return { sale, next };
}

/** The work of a sale and of what it sets off, in which the next customer already waits. */
export async function workAroundSale(page: Page, item: Item): Promise<Work> {
  await addToCart(page, item);
  await finish(page);
  return workOf(
    page,
    async () => {
      await complete(page);
      await page.getByText('Sale complete').waitFor();
      await nextSale(page);
    },
    AFTER_SALE_MS,
  );
}
