/*
 * Loads the root address and requires the app's name to show without an uncaught page error.
 */
import { expect, test } from './journey';

test('the address opens the app', async ({ page }) => {
  const crashes: Error[] = [];
  page.on('pageerror', (error) => crashes.push(error));
  await page.goto('/');
  await expect(page.getByText('Pembra Stores').first()).toBeVisible();
  expect(crashes).toEqual([]);
});
