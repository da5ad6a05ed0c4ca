import { defineConfig } from '@playwright/test'
import { fileURLToPath } from 'node:url'
import journeys from '../../playwright.config'

const cwd = fileURLToPath(new URL('../..', import.meta.url).href)
const port = Number(process.env.PORT ?? 5191)

process.env.SPEAKS ??= 'plain' // so that the figures of two days can be compared

/** Prints figures, one bench after the other. They fail nothing. */
export default defineConfig({
  testDir: '.',
  testMatch: '*.bench.ts',
  outputDir: '../../test-results',
  workers: 1,
  timeout: 300_000,
  reporter: [['./reporter.ts']],
  use: { ...journeys.use, baseURL: `http://localhost:${port}`, screenshot: 'off' },
  webServer: [
    {
      command: 'npx vite build --mode test --outDir .cache/bench && npx vite preview --outDir .cache/bench',
      env: { PORT: String(port) },
      port,
      cwd,
      timeout: 120_000,
    },
    {
      command:
        'npx vite build tests/bench/bare --outDir ../../../.cache/bare && npx vite preview tests/bench/bare --outDir ../../../.cache/bare --port 5192',
      port: 5192,
      cwd,
      timeout: 120_000,
    },
  ],
})
