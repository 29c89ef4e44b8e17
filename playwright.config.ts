import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'
import { DEVICE, PAGE_BROWSER } from './e2e/rig/device'

// Fixtures write from here what the page reads: both must agree on where a day begins.
process.env.TZ = DEVICE.timezoneId

export default defineConfig({
  testDir: 'e2e',
  testMatch: process.env.E2E_MATCH ?? '*.test.ts',
  outputDir: process.env.E2E_RESULTS ?? '.cache/test-results/browser',
  fullyParallel: true,
  // A browser keeps about one and a half cores busy.
  workers: Math.max(2, Math.floor(availableParallelism() * 0.75)),
  // Limits end a test that is stuck; a machine that is merely busy must never reach them.
  timeout: 180_000,
  expect: { timeout: 20_000 },
  reporter: 'list',
  use: {
    ...DEVICE,
    contextOptions: { reducedMotion: DEVICE.reducedMotion },
    launchOptions: PAGE_BROWSER,
    serviceWorkers: 'block',
    actionTimeout: 30_000,
    screenshot: 'only-on-failure',
  },
})
