/*
 * Holds answers back while somebody goes on typing, leaves a form or opens it again, and checks
 * that nothing typed is lost and nothing is made twice. Answers are late in two ways: through a
 * fault in the practice service, for a set time, or through holdBack in the browser, until the
 * test lets go. Where a clock is installed, time is jumped forward instead of waited out, which
 * works with holdBack since a held request doesn't depend on time. Several tests also read the
 * service's own records, where a twin would show.
 */
import type { Page, Route } from '@playwright/test';
import { expect, test } from './journey';
import {
  addToMove,
  button,
  MINI_MART,
  networkIsBack,
  openMenuScreen,
  openStore,
  practice,
  signIn,
} from './till';

test.describe.configure({ timeout: 120_000 });

const PICTURE = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

/** Gives the way to let the next such request go on. */
async function holdBack(
  page: Page,
  address: string,
  goOn = (route: Route): Promise<unknown> => route.continue(),
) {
  // Replaced at once, as a promise runs its function while being made; the caller therefore gets
  // the release that works.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  // goOn decides what becomes of the request after the wait: by default it goes on to the service,
  // which hasn't seen it until then.
  const handle = async (route: Route) => {
    await released;
    await goOn(route);
  };
  // Holds one request only, so a second press to the same address gets through. Await holdBack
  // before pressing, or the request may leave before the route is there.
  await page.route(address, handle, { times: 1 });
  return release;
}

test('what is typed while a new item is on its way makes no twin of it', async ({
  page,
  request,
}) => {
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Items');
  await button(page, 'Add Product').click();
  await page.getByLabel('Product Name').last().fill('Candles');
  await page.getByRole('combobox', { name: 'Measurement unit' }).last().click();
  await page.getByText('Pieces/item [Number] (U)', { exact: true }).last().click();
  await page.getByLabel('Selling Price').last().fill('5');
  await practice(request).fault({ method: 'POST', path: '*/create', kind: 'delay', ms: 6000 });
  await button(page, 'Create Product').click();
  await page.getByRole('textbox', { name: 'Barcode' }).last().fill('777888');
  await expect(page.getByText(/^Product added, without what you have typed since/)).toBeVisible();
  await button(page, 'Create Product').click();
  // A twin that isn't made gives nothing to wait for; this leaves a wrong second creation time to
  // reach the records.
  await page.waitForTimeout(1500);
  const items = await practice(request).records('items');
  const names = items.map((item: { businessItemName: string }) => item.businessItemName);
  expect(names.filter((name: string) => name === 'Candles')).toHaveLength(1);
});

test('an item edited again while its first change is on its way keeps both changes, and shows its new picture', async ({
  page,
  request,
}) => {
  const service = practice(request);
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Items');
  await page.getByRole('button', { name: 'Exercise Book' }).filter({ hasText: 'Reorder' }).click();
  const pictures = button(page, 'Add Image').locator('xpath=..');
  const showPictures = await holdBack(page, '**/images');
  await button(page, 'Edit').click();
  await page.getByLabel('Selling Price').last().fill('99');
  // Where a picture's button to delete it came between, a press meant for this one would hit it.
  const place = await button(page, 'Save Changes').boundingBox();
  showPictures();
  await expect(pictures.getByRole('button', { name: 'Delete' })).toBeVisible();
  expect(await button(page, 'Save Changes').boundingBox()).toEqual(place);
  // Long enough to leave the form and open it again before the price change is answered, so that
  // the barcode is typed while the first change is still open.
  await service.fault({
    method: 'PUT',
    path: '/store/1/business-items/*',
    kind: 'delay',
    ms: 8000,
  });
  await button(page, 'Save Changes').click();
  await button(page, 'Back').click();
  await button(page, 'Edit').click();
  await page.getByRole('textbox', { name: 'Barcode' }).last().fill('777888');
  await expect(page.getByText(/^An earlier request has been answered/)).toBeVisible();
  await button(page, 'Save Changes').click();
  await expect(page.getByText('777888').last()).toBeVisible();
  const items = await service.records('items');
  // The price comes from the first change and the barcode from the second; a second save that sent
  // the old price would undo the 99.00.
  expect(
    items.find((item: { businessItemName: string }) => item.businessItemName === 'Exercise Book'),
  ).toMatchObject({ businessItemSellingPrice: '99.00', businessItemBarcode: '777888' });

  await button(page, 'Edit').click();
  await service.fault({ method: 'POST', path: '/store/1/*/images', kind: 'delay', ms: 8000 });
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Add Image').click();
  const sent = page.waitForRequest(/\/images$/);
  await (await chooser).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: PICTURE });
  await sent;
  await button(page, 'Back').click();
  await button(page, 'Edit').click();
  await expect(page.getByText(/The picture has been added/)).toBeVisible();
  // Each picture has one; the sample item came with a picture.
  await expect(pictures.getByRole('button', { name: 'Delete' })).toHaveCount(2);
});

test('storage centers: a late change stays, a second restore is not dropped in silence, a moving line is shut', async ({
  page,
  request,
}) => {
  const service = practice(request);
  // Comes before the app loads, so that its timers run on this clock and fastForward can move
  // them.
  await page.clock.install();
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Storage Centers');
  const choose = async (center: string, action: string) => {
    await button(page, `More for ${center}`).click();
    await page.getByRole('menuitem', { name: action }).click();
  };
  const location = page.getByLabel('Location (optional)').last();
  const letThrough = await holdBack(page, '**/storage-centers/update/*');
  await choose('Back Room', 'Edit');
  await location.fill('Makeni');
  const sent = page.waitForRequest('**/storage-centers/update/*');
  await button(page, 'Save').click();
  await sent;
  // Takes the app past its patience without a wait of 50 seconds. The request stays held, as only
  // the page's clock moves.
  await page.clock.fastForward(50_000);
  await expect(page.getByText(/^Still no answer/).last()).toBeVisible();
  await button(page, 'Cancel').click();
  await choose('Back Room', 'Edit');
  letThrough();
  // The change was let through only after the form had been opened again, and the form still has
  // to show it. Being soft, a failure is noted and the rest of the test runs.
  await expect.soft(location).toHaveValue('Makeni');
  await button(page, 'Cancel').click();

  // Two archived centers are needed below, so that one can be restored while the other is still
  // being changed.
  for (const name of ['Alpha', 'Beta']) {
    await button(page, 'New storage center').click();
    await page.getByLabel('Name', { exact: true }).last().fill(name);
    await button(page, 'Add storage center').click();
    await expect(page.getByText(`${name} added.`)).toBeVisible();
    await choose(name, 'Archive');
    await button(page, 'Archive').click();
    await expect(page.getByText(`${name} archived.`)).toBeVisible();
  }
  await page.getByText('Archived', { exact: true }).last().click();
  // Set for PUT here and for POST next, so the restore is slow whichever of the two it uses.
  await service.fault({
    path: '/store/1/storage-centers/*',
    method: 'PUT',
    kind: 'delay',
    ms: 5000,
  });
  await service.fault({
    path: '/store/1/storage-centers/*',
    method: 'POST',
    kind: 'delay',
    ms: 5000,
  });
  await choose('Alpha', 'Restore');
  await choose('Beta', 'Restore');
  // 3 seconds is less than the delay of 5, so the message has to come while Alpha is still under
  // way, not after.
  await expect
    .soft(page.getByText(/Another storage center is still being changed/))
    .toBeVisible({ timeout: 3000 });
  await expect(page.getByText('Alpha restored.')).toBeVisible();
  await service.behave();

  await openMenuScreen(page, 'Storage Moves');
  const pick = async (field: string, option: string) => {
    await page.getByRole('combobox', { name: field }).last().click();
    await page.getByText(option, { exact: true }).last().click();
  };
  await pick('From', `${MINI_MART} (Primary)`);
  await pick('To', 'Back Room');
  await addToMove(page, '1');
  await service.fault({ method: 'POST', path: '*', kind: 'delay', ms: 5000 });
  await button(page, 'Move stock').click();
  // Looked for within 2 of the 5 seconds that the move takes, since the field may open again once
  // it is answered.
  await expect
    .soft(page.getByLabel('Move Toothpaste 100 ml', { exact: true }))
    .not.toBeEditable({ timeout: 2000 });
  await expect(page.getByText(/^Moved 1 item/)).toBeVisible();
});

test('customers: what is typed after a late answer goes to the customer it made, and no lost answer has a change undone', async ({
  page,
  request,
}) => {
  const customers = async (name: string) =>
    (await practice(request).records('customers')).filter(
      (customer: { customerName: string }) => customer.customerName === name,
    );
  await page.clock.install();
  await openStore(page, MINI_MART);
  await openMenuScreen(page, 'Customers');
  await button(page, 'Add customer').click();
  await page.getByLabel('Customer Name').last().fill('Mary Zimba');
  const letThrough = await holdBack(page, '**/customers/add');
  const sent = page.waitForRequest('**/customers/add');
  await button(page, 'Add Customer').click();
  await sent;
  await page.clock.fastForward(50_000);
  await expect(page.getByText(/^Still no answer/).last()).toBeVisible();
  await page.getByLabel('Phone').last().fill('0977 123 456');
  letThrough();
  await expect(page.getByText(/without what you have typed since/)).toBeVisible();
  await page
    .getByRole('button', { name: /^(Add|Update) Customer$/ })
    .last()
    .click();
  await expect(page.getByText('0977 123 456').last()).toBeVisible();
  // toMatchObject compares the length of a list too, so this also says that there is just one Mary
  // Zimba.
  expect(await customers('Mary Zimba')).toMatchObject([{ customerPhone: '0977 123 456' }]);

  await page
    .getByRole('button', { name: /Agnes Tembo/ })
    .last()
    .click();
  await button(page, 'Edit').click();
  await page.getByLabel('Phone').last().fill('0955 1');
  // fetch brings the change to the service and abort throws its answer away: recorded there,
  // unknown here.
  const lose = await holdBack(page, '**/customers/update/*', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await button(page, 'Update Customer').click();
  await button(page, 'Back').click();
  await button(page, 'Edit').click();
  // The form has opened with what the phone knew before.
  await page.getByLabel('Address').last().fill('Plot 9');
  lose();
  await expect(page.getByText(/^The answer didn't come/)).toBeVisible();
  await networkIsBack(page);
  // The number was typed into the form that was left, so here it has to come from looking up what
  // became of the lost change. Without it, saving the address could put the old number back.
  await expect(page.getByLabel('Phone').last()).toHaveValue('0955 1');
  await button(page, 'Update Customer').click();
  await expect(page.getByText('Plot 9').last()).toBeVisible();
  expect(await customers('Agnes Tembo')).toMatchObject([
    { customerPhone: '0955 1', customerAddress: 'Plot 9' },
  ]);
});

test('stores: a change keeps what was put back meanwhile, holds the archiving back, and no late answer makes a twin', async ({
  page,
  request,
}) => {
  await page.clock.install();
  await page.goto('/');
  await button(page, 'Log In').click();
  await signIn(page, 'owner@pembra.test');
  await page.getByText('Skip').click();
  await page.getByText('Get Started').click();
  await page.getByText('Stores', { exact: true }).last().click();
  const address = page.getByLabel('Store Address').last();
  const choose = async (action: string) => {
    await button(page, `Menu of ${MINI_MART}`).click();
    await page.getByRole('menuitem', { name: action }).click();
  };
  // Returns once the request has left and is held, with the function that lets it go. What is
  // typed after that comes too late for this request.
  const send = async (path: string, press: string) => {
    const letThrough = await holdBack(page, path);
    const sent = page.waitForRequest(path);
    await button(page, press).click();
    await sent;
    return letThrough;
  };

  await choose('Edit');
  const before = await address.inputValue();
  await address.fill('Plot 1');
  let letThrough = await send('**/stores/update/*', 'Update Store');
  // The form now equals what it opened with, yet the service is about to hold Plot 1. The old
  // address has to count as a change, or the next save would leave Plot 1 in place.
  await address.fill(before);
  letThrough();
  await expect(page.getByText(/^The store was updated, without/)).toBeVisible();
  await expect.soft(address).toHaveValue(before);

  letThrough = await send('**/stores/update/*', 'Update Store');
  await button(page, 'Back').click();
  await choose('Archive');
  await expect.soft(button(page, 'Archive Store')).toBeDisabled();
  letThrough();
  // The click waits until the button is enabled, which needs the held update to be answered first.
  await button(page, 'Archive Store').click();
  await expect(button(page, `Menu of ${MINI_MART}`)).toHaveCount(0);

  await button(page, 'Add Store').click();
  await page.getByLabel('Store name').last().fill('Corner Shop');
  await page.getByLabel('Store description').last().fill('Groceries');
  await address.fill('Plot 2');
  for (const [field, option] of [
    ['Store type', 'Grocery'],
    ['Country', 'Zambia'],
  ] as const) {
    await page.getByRole('combobox', { name: field }).last().click();
    await page.getByText(option, { exact: true }).last().click();
  }
  letThrough = await send('**/stores/create', 'Add Store');
  await page.clock.fastForward(50_000);
  await button(page, 'Got it').click();
  // Plot 2 is still on its way; Plot 3 has to end up on the same store as a change to it.
  await address.fill('Plot 3');
  letThrough();
  await expect(page.getByText(/^The store was added, without/)).toBeVisible();
  await page
    .getByRole('button', { name: /^(Add|Update) Store$/ })
    .last()
    .click();
  await expect(button(page, 'Menu of Corner Shop')).toBeVisible();
  const { stores } = await (await request.get('/practice/stores')).json();
  // One entry in the list means no twin, and Plot 3 means that the second press changed the store
  // made by the first.
  expect(
    stores.filter((store: { storeName: string }) => store.storeName === 'Corner Shop'),
  ).toMatchObject([{ storeAddress: 'Plot 3' }]);
});

test('whoever leaves a slow sign-in can sign in as somebody else', async ({ page }) => {
  await page.goto('/');
  await button(page, 'Log In').click();
  const letThrough = await holdBack(page, '**/auth/login');
  const answered = page.waitForResponse('**/auth/login');
  await signIn(page, 'owner@pembra.test');
  await expect(page.getByLabel('Email').last()).not.toBeEditable();
  await button(page, 'Back').click();
  await button(page, 'Log In').click();
  letThrough();
  // The owner's answer has to arrive before Grace signs in, or the test would not show that it is
  // ignored. Her own request isn't held, since holdBack takes one.
  await answered;
  await signIn(page, 'grace@pembra.test');
  await page.getByText('Skip').click();
  await page.getByText('Get Started').click();
  await expect(page.getByText(/^Good \w+, Grace$/)).toBeVisible();
});
