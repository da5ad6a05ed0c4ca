import type { CDPSession, Page } from '@playwright/test'

export function median(values: readonly number[]): number {
  return [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)]!
}

/** A phone is slower than the machine that measures: four times, in all benches. */
export async function slowDown(page: Page): Promise<CDPSession> {
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  return session
}

/** Measures `once` seven times and gives the median. */
export async function medianOf(once: () => Promise<number>, runs = 7): Promise<number> {
  const values: number[] = []
  while (values.length < runs) values.push(await once())
  return median(values)
}

export function say(what: string, figure: string, goal: string): void {
  console.log(`  ${what.padEnd(58)} ${figure.padStart(12)}   (goal: ${goal})`)
}

export const ms = (value: number) => `${Math.round(value)} ms`

/** Does `tap` in the page and gives the time until the end of the first frame that shows `ready`. */
export function timeTap<T>(page: Page, tap: (given: T) => unknown, given: T, ready: string): Promise<number> {
  return page.evaluate(
    ([run, value, sign]) =>
      new Promise<number>(done => {
        const start = performance.now()
        ;(0, eval)(`(${run})`)(value)
        const look = () =>
          requestAnimationFrame(() => {
            if (!document.querySelector(sign)) return look()
            const { port1, port2 } = new MessageChannel() // its message comes when the frame is drawn
            port1.onmessage = () => done(performance.now() - start)
            port2.postMessage(null)
          })
        look()
      }),
    [String(tap), given, ready] as const,
  )
}

/** Does `tap` as `timeTap` does, and gives how long after the reply of `path` it showed `ready`. */
export async function timeReply<T>(
  page: Page,
  path: string,
  ...[tap, given, ready]: [tap: (given: T) => unknown, given: T, ready: string]
): Promise<number> {
  const started = await page.evaluate(() => {
    performance.setResourceTimingBufferSize(10_000) // a browser remembers 250, which the app's own files fill
    return performance.now()
  })
  const shown = await timeTap(page, tap, given, ready)
  const replied = await page.evaluate(asked => {
    const replies = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    return replies.findLast(({ name }) => name.includes(asked))!.responseEnd
  }, path)
  return started + shown - replied
}

/** Counts the frames over 50 ms while `run` goes on. */
export async function longFrames(page: Page, run: () => Promise<void>): Promise<number> {
  const frames = await page.evaluateHandle(() => {
    const long = { count: 0 }
    new PerformanceObserver(list => (long.count += list.getEntries().length)).observe({
      type: 'long-animation-frame', // those over 50 ms
    })
    return long
  })
  await run()
  return frames.evaluate(({ count }) => count)
}

/** Counts the repeating timers that run, from the start of the app on. Call it before that. */
export async function countTimers(page: Page): Promise<() => Promise<number>> {
  await page.addInitScript(() => {
    const { setInterval, clearInterval } = window
    const running = ((window as { running?: Set<unknown> }).running = new Set())
    window.setInterval = ((...given: Parameters<typeof setInterval>) => {
      const timer = setInterval(...given)
      running.add(timer)
      return timer
    }) as typeof setInterval
    window.clearInterval = timer => {
      running.delete(timer)
      clearInterval(timer)
    }
  })
  return () => page.evaluate(() => (window as { running?: Set<unknown> }).running!.size)
}

/** Counts the places of the page on top that change while nobody does anything, for three seconds and a half. */
export function redrawn(page: Page): Promise<number> {
  return page.evaluate(async () => {
    const changed = new Set<Node>()
    const observer = new MutationObserver(records => records.forEach(({ target }) => changed.add(target)))
    const subtree = { subtree: true, childList: true, characterData: true, attributes: true }
    observer.observe(document.querySelector('.page[data-top]')!, subtree)
    await new Promise(done => setTimeout(done, 3500))
    return changed.size
  })
}
