import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { launchOptions } from './scripts/chromium.mjs';

const jsx = { jsx: { runtime: 'automatic', importSource: 'preact' } } as const;

/** Waiting costs nothing where it isn't needed; a second is too short for a busy machine. */
const expectations = { poll: { timeout: 20_000 } };

/** Rules run in Node; what needs a page, its storage or its measures runs in a real browser. */
export default defineConfig({
  test: {
    projects: [
      {
        oxc: jsx,
        test: {
          name: 'node',
          expect: expectations,
          sequence: { groupOrder: 0 },
          include: ['{src,platform,scripts}/**/*.test.ts'],
          exclude: ['**/*.browser.test.*'],
          testTimeout: 30_000,
          hookTimeout: 30_000,
        },
      },
      {
        oxc: jsx,
        test: {
          name: 'browser',
          expect: expectations,
          testTimeout: 30_000,
          sequence: { groupOrder: 1 },
          include: ['src/**/*.browser.test.{ts,tsx}'],
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: launchOptions() }),
            instances: [{ browser: 'chromium', viewport: { width: 390, height: 844 } }],
          },
        },
      },
      {
        test: {
          name: 'journeys',
          expect: expectations,
          // Each has a platform and several browsers of its own.
          sequence: { groupOrder: 2 },
          maxWorkers: 3,
          include: ['e2e/**/*.test.ts'],
          globalSetup: 'e2e/buildApp.ts',
          testTimeout: 60_000,
          hookTimeout: 60_000,
        },
      },
    ],
  },
});
