import { defineConfig } from '@playwright/test'
import { findChromium } from './tests/chromium.mjs'

const port = Number(process.env.PORT ?? 5190)
/** One for each port, so that runs side by side do not take each other's app away. */
const built = `.cache/journeys-${port}`

export default defineConfig({
  testDir: 'tests/journeys',
  outputDir: 'test-results',
  fullyParallel: true,
  // A busy machine is slow, not wrong: what fails is a fault, and is not tried again.
  timeout: 300_000,
  expect: { timeout: 90_000 },
  forbidOnly: Boolean(process.env.CI),
  workers: 4,
  reporter: [['list']],
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    serviceWorkers: 'block', // each journey meets the service, not what another has kept
    contextOptions: { reducedMotion: 'reduce' },
    launchOptions: { executablePath: findChromium() },
    screenshot: 'only-on-failure',
  },
  // The app as phones get it, with the sample service beside it.
  webServer: {
    command: `npx vite build --mode test --outDir ${built} && npx vite preview --outDir ${built}`,
    env: { PORT: String(port) },
    port,
    timeout: 600_000,
    reuseExistingServer: !process.env.CI,
  },
})
