import { expect, test } from './journey';
import {
  addItem,
  button,
  complete,
  finish,
  nextSale,
  openStore,
  practice,
  startSelling,
} from './till';

// A busy machine is slow at so many items.
test.describe.configure({ timeout: 180_000 });

/** From far behind in the list, and from its start. No other item's name has theirs in it. */
const ITEMS = ['Mineral Water 500 ml, line 99', 'Mineral Water 500 ml, line 344'];

test('a shop with 20,000 items sells what it has, and then shows what is left', async ({
  page,
  request,
}) => {
  await request.post('/practice/reset', { data: { sample: 'large' } });
  const service = practice(request);
  await openStore(page, 'Kafue Wholesale');
  await startSelling(page);
  const before = await Promise.all(ITEMS.map((name) => service.stock(1, name)));
  for (const name of ITEMS) await addItem(page, name);
  await finish(page);
  await complete(page);
  await expect(page.getByText('Sale complete')).toBeVisible();
  await nextSale(page);
  await button(page, 'Item').click();
  for (const [place, name] of ITEMS.entries()) {
    await page.getByPlaceholder('Search...').fill(name);
    const row = page.getByRole('button', { name }).filter({ hasText: 'Reorder' });
    await expect(row).toContainText(`${(before[place] ?? 0) - 1} U`);
  }
});
