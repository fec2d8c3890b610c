import { test as base } from '@playwright/test';
import { startOwnService } from '../service/ownProcess';

export { expect } from '@playwright/test';

/** Every journey has a practice service of its own. */
export const test = base.extend({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures wanted from this pattern
  baseURL: async ({}, use) => {
    const service = await startOwnService('--web', 'dist/web');
    try {
      await use(service.address);
    } finally {
      service.stop();
    }
  },
});
