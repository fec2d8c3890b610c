import type { APIRequestContext, Page } from '@playwright/test';
import { expect } from './journey';

export const MINI_MART = 'Chilenje Mini Mart';
/** Reports its sales to the tax authority. */
export const HARDWARE = 'Kamwala Hardware';
export const PHARMACY = 'Matero Pharmacy';

/** The screens under the top one keep their controls, so the last of a name is the one in sight. */
export const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).last();

/** From the sign-in screen on. */
export async function signIn(page: Page, email: string, password = 'Practice1') {
  await page.getByLabel('Email').last().fill(email);
  await page.getByLabel('Password', { exact: true }).last().fill(password);
  await page.getByRole('button', { name: 'Log In' }).last().click();
}

/** Signs in on a new phone and opens a store. */
export async function openStore(page: Page, store: string, email?: string) {
  await openHome(page, email);
  await chooseStore(page, store);
}

/** Signs in on a new phone, up to the home before the stores. */
export async function openHome(page: Page, email = 'owner@pembra.test') {
  await page.goto('/');
  await page.getByText('Log In').click();
  await signIn(page, email);
  await page.getByText('Skip').click();
  await page.getByText('Get Started').click();
}

export async function chooseStore(page: Page, store: string) {
  await page.getByText('Stores', { exact: true }).last().click();
  await page.getByText(store).first().click();
}

/** From the store's first screen to the user's stores. */
export async function exitStore(page: Page) {
  await button(page, 'Exit Store').click();
  await page.getByText('and return to your stores?').waitFor();
  await button(page, 'Exit Store').click();
}

/** From the store's first screen to an empty cart: one press at its home, or in the sales list. */
export async function startSelling(page: Page) {
  const start = page.getByRole('button', { name: /^(Make|New) sale$/ }).first();
  const item = button(page, 'Item');
  // On a busy machine, a notice that comes in above the button can move it away in the middle of the press.
  await expect(async () => {
    if (!(await item.isVisible())) await start.click({ timeout: 5000 });
    await expect(item).toBeVisible({ timeout: 5000 });
  }).toPass();
}

/** Chooses a file for the import that is open. */
export async function chooseSheet(page: Page, lines: readonly string[]) {
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Select Excel or CSV File').click();
  await (await chooser).setFiles({
    name: 'sheet.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from(lines.join('\n')),
  });
}

/** From any screen of the store's menu to another one. */
export async function openMenuScreen(page: Page, name: string) {
  await button(page, 'Menu').click();
  await page.getByRole('menuitem', { name, exact: true }).click();
}

export async function addItem(page: Page, name: string) {
  await page.getByRole('button', { name: 'Item', exact: true }).click();
  await page.getByPlaceholder('Search...').last().fill(name);
  const rows = page.getByRole('button').filter({ hasText: 'Reorder' });
  // A press may overtake the search, but on a busy machine it can last until its row has given way.
  await expect(rows).toHaveCount(1);
  await rows.filter({ hasText: name }).click();
}

/** In the form of a move between storage centers. */
export async function addToMove(page: Page, quantity: string) {
  await button(page, 'Add item').click();
  await page.getByPlaceholder('Search by name or SKU').fill('toothpaste');
  await page
    .getByRole('button', { name: /^Toothpaste/ })
    .last()
    .click();
  await page.getByLabel('Move Toothpaste 100 ml', { exact: true }).fill(quantity);
}

/** The press that makes the sale; the screens under this one keep their own buttons. */
export const complete = (page: Page) =>
  page.getByRole('button', { name: /^Complete Sale/ }).click();

export const finish = (page: Page) => page.getByRole('button', { name: 'Finish' }).click();

export const nextSale = (page: Page) =>
  page.getByRole('button', { name: 'New sale' }).last().click();

/** The owner's empty cart, with the service behind it and how many sales of the store it holds. */
export async function openTill(page: Page, request: APIRequestContext) {
  const service = practice(request);
  const before = (await service.sales(1)).length;
  await openStore(page, MINI_MART);
  await startSelling(page);
  return { service, before };
}

/** Makes a sale that the service doesn't answer. */
export async function sellUnsent(page: Page) {
  await addItem(page, 'Toothpaste');
  await finish(page);
  await complete(page);
  await expect(page.getByText('Sale saved on this phone')).toBeVisible();
}

/** From the signed-in home to the sign-in screen or, with unsent sales, to the question about them. */
export async function signOut(page: Page) {
  await page.getByText('Account', { exact: true }).click();
  await button(page, 'Log out').click();
}

/** What the practice service holds, and how it misbehaves. */
export const practice = (request: APIRequestContext) => ({
  sales: async (storeId: number): Promise<{ saleId: number; saleClientId: string | null }[]> => {
    const answer = await request.get(`/practice/sales?storeId=${storeId}`);
    return (await answer.json()).sales;
  },
  /** The first store's records of one kind: "items", "customers". */
  records: async (kind: string) =>
    (await (await request.get(`/practice/${kind}?storeId=1`)).json())[kind],
  stock: async (storeId: number, name: string): Promise<number> => {
    const { items } = await (await request.get(`/practice/items?storeId=${storeId}`)).json();
    const found = items.find(
      (item: { businessItemName: string }) => item.businessItemName === name,
    );
    return Number(found?.stockLevel);
  },
  fault: (fault: object) => request.post('/practice/faults', { data: fault }),
  behave: () => request.delete('/practice/faults'),
  codeSentTo: async (address: string): Promise<string> => {
    const answer = await request.get(`/practice/mail?to=${address}`, {
      headers: { Accept: 'application/json' },
    });
    return /\d{6}/.exec((await answer.json()).mails[0].text)?.[0] ?? '';
  },
  sends: async (): Promise<number> => {
    const answer = await request.get('/practice/requests?method=POST&path=/store/*/sales/make');
    return (await answer.json()).count;
  },
});

/** The phone notices a network, which makes the app ask the service whether it can be reached. */
export const networkIsBack = (page: Page) =>
  page.evaluate(() => window.dispatchEvent(new Event('online')));
