import { defineConfig } from '@playwright/test';
import { chromiumOptions } from './scripts/project/findChromium.mjs';

const results = process.env.TEST_RESULTS ?? 'test-results';

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.ts',
  testIgnore: '**/support/**',
  globalSetup: './e2e/support/buildApp.ts',
  outputDir: `${results}/journeys`,
  reporter: [['list'], ['json', { outputFile: `${results}/journeys.json` }]],
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // A busy machine is slow, and says nothing about the app: there a journey may take its time, and a second try.
  timeout: 120_000,
  expect: { timeout: 15_000 },
  retries: process.env.CI ? 1 : 0,
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    screenshot: 'only-on-failure',
    // Recording every journey would cost half as much again. Who wants to see one adds `--trace on`.
    trace: 'on-first-retry',
    launchOptions: chromiumOptions(),
  },
});
