import type { Page } from '@playwright/test';
import {
  addItem,
  button,
  chooseStore,
  complete,
  finish,
  nextSale,
  openHome,
  openMenuScreen,
  startSelling,
} from '../journeys/till';
import { itemsOf } from './till';

const SALES = 20;
/** A busy hour at the till: the sales fill two minutes. */
const SALE_MS = 6000;
/** What an act sets off has come by then, and nothing else has. */
const SETTLE_MS = 3000;

/** Kilobytes over the line, compressed and with their headers. */
interface DataUse {
  opening: number;
  round: number;
  sales: number;
}

/** Gives a function that tells how much has come from the service since it was last called. */
async function countData(page: Page): Promise<() => number> {
  const session = await page.context().newCDPSession(page);
  const asked = new Set<string>();
  let bytes = 0;
  session.on('Network.requestWillBeSent', ({ requestId, request }) => {
    if (new URL(request.url).pathname.startsWith('/api/')) asked.add(requestId);
  });
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (asked.delete(requestId)) bytes += encodedDataLength;
  });
  await session.send('Network.enable');
  return () => {
    const kilobytes = bytes / 1024;
    bytes = 0;
    return kilobytes;
  };
}

/** Measures what a store costs its owner on a new phone, from its opening on. */
export async function dataUse(page: Page, store: string): Promise<DataUse> {
  await openHome(page);
  const items = await itemsOf(page.request);
  const stocked = items.reduce((most, item) =>
    Number(item.stockLevel) > Number(most.stockLevel) ? item : most,
  );
  const used = await countData(page);
  const usedOnceQuiet = async () => {
    await page.waitForTimeout(SETTLE_MS);
    await page.waitForLoadState('networkidle');
    return used();
  };

  await chooseStore(page, store);
  await button(page, 'Exit Store').waitFor();
  const opening = await usedOnceQuiet();

  for (const screen of ['Items', 'Stock Levels', 'Sales', 'Home']) {
    await openMenuScreen(page, screen);
    await page.waitForTimeout(SETTLE_MS);
  }
  const round = await usedOnceQuiet();

  await startSelling(page);
  for (let sale = 0; sale < SALES; sale += 1) {
    const startedMs = Date.now();
    await addItem(page, stocked.businessItemName);
    await finish(page);
    await complete(page);
    await page.getByText('Sale complete').waitFor();
    await nextSale(page);
    await page.waitForTimeout(Math.max(0, startedMs + SALE_MS - Date.now()));
  }
  return { opening, round, sales: await usedOnceQuiet() };
}
