/*
 * Runs the journeys of this folder in Chromium on an emulated phone.
 */
import { defineConfig, devices } from '@playwright/test';
import { installedChromium } from '../scripts/chromium';

/**
 * Tests of one file overlap too, so none may count on another having run before it.
 */
export default defineConfig({
  testDir: '.',
  testMatch: '*.journey.ts',
  outputDir: '../dist/reports/journeys',
  fullyParallel: true,
  workers: 4,
  timeout: 60_000,
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
  reporter: process.env.PLAYWRIGHT_JSON_OUTPUT_NAME ? [['list'], ['json']] : 'list',
  use: {
    ...devices['Pixel 7'],
    trace: 'retain-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM_PATH || installedChromium() },
  },
});
