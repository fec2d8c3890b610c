import type { APIRequestContext, Page, Route } from '@playwright/test';
import { expect, test } from './journey';
import {
  addItem,
  addToMove,
  button,
  finish,
  MINI_MART,
  networkIsBack,
  openMenuScreen,
  openStore,
  practice,
} from './till';

// A busy machine is slow at starting the app and filling in its forms.
test.describe.configure({ timeout: 180_000 });

/** What the service holds of the store. */
interface Held {
  items: { businessItemName: string; stockLevel: string }[];
  expenses: unknown[];
  purchases: unknown[];
  purchasesReturns: unknown[];
}

interface Write {
  /** From the store's first screen to a form that only waits for the press. */
  fill: (page: Page) => Promise<unknown>;
  press: string;
  /** What the button is called meanwhile, if anything else. */
  pressed?: string;
  /** Goes up by one each time the service does it. */
  count: (held: Held) => number;
  done: string;
  lost: string;
  /** The app finds it in the list by itself, and closes the form. */
  isFound?: true;
}

const stockOf = ({ items }: Held, name: string) =>
  Number(items.find((item) => item.businessItemName === name)?.stockLevel);

const choose = async (page: Page, field: string, option: string) => {
  await page.getByRole('combobox', { name: field }).last().click();
  await page.getByText(option, { exact: true }).last().click();
};

/** Ways to write that the service can't know again when they come twice. */
const WRITES: Record<string, Write> = {
  'stock added to an item': {
    fill: async (page) => {
      await openMenuScreen(page, 'Items');
      await page
        .getByRole('button', { name: 'Exercise Book' })
        .filter({ hasText: 'Reorder' })
        .click();
      await button(page, 'Add Stock').click();
      await page.getByLabel('Quantity').last().fill('1');
      await choose(page, 'Reason for stock-in', '01 — Import');
    },
    press: 'Add Stock',
    count: (held) => stockOf(held, 'Exercise Book'),
    done: 'Stock added successfully and Synced',
    lost: 'The stock may have been added',
  },
  'a new item': {
    fill: async (page) => {
      await openMenuScreen(page, 'Items');
      await button(page, 'Add Product').click();
      await page.getByLabel('Product Name').last().fill('Candles');
      await choose(page, 'Measurement unit', 'Pieces/item [Number] (U)');
      await page.getByLabel('Selling Price').last().fill('5');
    },
    press: 'Create Product',
    count: ({ items }) => items.length,
    done: 'An earlier request has been answered. The product has been added.',
    lost: 'The product may have been added',
  },
  'an expense': {
    fill: async (page) => {
      await openMenuScreen(page, 'Expenses');
      await button(page, 'New expense').click();
      await page.getByLabel('Expense name').last().fill('Fuel');
      await page.getByLabel('Amount').last().fill('150');
      await page.getByLabel('Description').last().fill('For the van');
    },
    press: 'Add Expense',
    count: ({ expenses }) => expenses.length,
    done: 'An earlier request has been answered. The expense has been added.',
    lost: 'The expense may have been added',
  },
  'a purchase': {
    fill: async (page) => {
      await openMenuScreen(page, 'Purchases');
      await button(page, 'New purchase').click();
      await addItem(page, 'Sugar');
      await finish(page);
      await page.getByLabel('Amount Paid').fill('1000');
    },
    press: 'Complete Purchase',
    count: ({ purchases }) => purchases.length,
    done: 'Purchase Successfully Made',
    lost: 'The purchase may have been saved',
    isFound: true,
  },
  'a return without a purchase': {
    fill: async (page) => {
      await openMenuScreen(page, 'Purchases Returns');
      await button(page, 'Return without a purchase').click();
      await addItem(page, 'Sugar');
      await page.getByRole('radio', { name: 'Expired' }).click();
    },
    press: 'Save',
    pressed: 'Saving',
    count: ({ purchasesReturns }) => purchasesReturns.length,
    done: 'Purchases Return Successfully Made',
    lost: 'The return may have been made',
    isFound: true,
  },
  'a move to another storage center': {
    fill: async (page) => {
      await openMenuScreen(page, 'Storage Moves');
      await choose(page, 'From', `${MINI_MART} (Primary)`);
      await choose(page, 'To', 'Back Room');
      await addToMove(page, '1');
    },
    press: 'Move stock',
    pressed: 'Moving…',
    count: (held) => -stockOf(held, 'Toothpaste 100 ml'),
    done: `Moved 1 item from ${MINI_MART} to Back Room.`,
    lost: 'The stock may have been moved',
  },
};

/** Lets the service do at once what is sent, and keeps its answers back until they are let through. */
async function holdAnswers(page: Page): Promise<() => void> {
  let letThrough = () => {};
  const released = new Promise<void>((release) => {
    letThrough = release;
  });
  await page.route('**/api/v3/**', async (route) => {
    if (route.request().method() !== 'POST') return route.fallback();
    const response = await route.fetch();
    await released;
    await route.fulfill({ response });
  });
  return letThrough;
}

for (const [name, { fill, press, pressed = press, count, done, lost, isFound }] of Object.entries(
  WRITES,
)) {
  test(`${name}: done once and truly told, when the answer is lost and when it takes 55 s`, async ({
    page,
    request,
  }) => {
    const counted = async (context: APIRequestContext) =>
      count(await (await context.get('/practice/state?storeId=1')).json());
    const service = practice(request);
    const before = await counted(request);
    await page.clock.install();
    await openStore(page, MINI_MART);
    await fill(page);
    await service.fault({ method: 'POST', path: '*', kind: 'answer-lost' });
    // The text goes as soon as a list shows what was sent.
    const lists = { method: 'GET', path: '/store/*/purchases*', times: 'forever' };
    await service.fault({ ...lists, kind: 'delay', ms: 4000 });
    await button(page, press).click();
    await expect(page.getByText(`The answer didn't come. ${lost}`)).toBeVisible();
    await service.behave();
    expect(await counted(request)).toBe(before + 1);

    // The form is as it was, or is filled anew. Some screens have the message over its button, which is pressed all the same.
    const sender = (name: string) =>
      page.getByRole('button', { name, exact: true, includeHidden: true }).last();
    await networkIsBack(page);
    if (isFound) {
      await expect(page.getByText(done).last()).toBeVisible();
      await expect(sender(press)).toHaveCount(0);
      await fill(page);
    }
    const letThrough = await holdAnswers(page);
    // It opens again once the app has looked what became of the first one.
    await expect(sender(press)).toBeEnabled();
    await sender(press).dispatchEvent('click');
    await expect.poll(() => counted(request)).toBe(before + 2);
    await page.clock.fastForward(55_000);
    const noAnswerYet = page.getByText(/^Still no answer/);
    await expect(noAnswerYet).toBeVisible();
    await sender(pressed).dispatchEvent('click');
    letThrough();
    await expect(page.getByText(done).last()).toBeVisible();
    await expect(noAnswerYet).toHaveCount(0);
    expect(await counted(request)).toBe(before + 2);
  });
}

test('the second of two purchases, its answer lost, shows once the line is back, and the list says so until then', async ({
  page,
}) => {
  const { fill, press, lost } = WRITES['a purchase'] as Write;
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Purchases');
  const rows = page.getByText(/^Purchase • /);
  const count = await rows.count();

  // The list that is read after the first purchase comes only when the second one has been made.
  const list = '**/api/v3/store/1/purchases';
  let letThrough = () => {};
  const released = new Promise<void>((release) => {
    letThrough = release;
  });
  const olderList = page.waitForResponse(list);
  await page.route(
    list,
    async (route) => {
      const response = await route.fetch();
      await released;
      await route.fulfill({ response });
    },
    { times: 1 },
  );
  await fill(page);
  await button(page, press).click();
  await expect(rows).toHaveCount(count + 1);

  // The service records the second, and then the line is dead for a while.
  await fill(page);
  const dead = async (route: Route) => {
    if (route.request().method() === 'POST') await route.fetch();
    await route.abort();
  };
  await page.route('**/api/v3/**', dead);
  await button(page, press).click();
  await expect(page.getByText(`The answer didn't come. ${lost}`)).toBeVisible();
  await page.goBack();
  await page.goBack();
  const notice = page.getByText(/^This list isn't up to date yet/);
  await expect(notice).toBeVisible();
  letThrough();
  await olderList;
  await expect(notice).toBeVisible();
  await expect(rows).toHaveCount(count + 1);

  await page.unroute('**/api/v3/**', dead);
  await expect(notice).toHaveCount(0, { timeout: 30_000 });
  await expect(rows).toHaveCount(count + 2);
});
