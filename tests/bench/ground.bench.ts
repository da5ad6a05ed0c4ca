/*
 * Measures what all pages rest on: the time and size of the first screen beside a bare page of Vue
 * and Vant, the time to open a page, and what stays in memory after it is closed. The first test
 * makes its own browser contexts in `firstScreen`, so that each run loads everything anew. The
 * second stays in one started app and warms its code first, so that loading does not count.
 */
import type { Browser, Response } from '@playwright/test'
import { gzipSync } from 'node:zlib'
import { test } from '../phone'
import { median, medianOf, ms, say, slowDown, timeTap } from './measure'

const bare = 'http://localhost:5192/'

interface FirstScreen {
  paint: number
  bytes: number
}

/** Opens an address as on the very first day, and gives when it was first painted and what it needed for that. */
async function firstScreen(browser: Browser, url: string, ready: string): Promise<FirstScreen> {
  // A new context has an empty cache and storage, so no run profits from the one before.
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } })
  const page = await context.newPage()
  await slowDown(page)
  await page.addInitScript(sign => {
    const drawn = (time: number) => {
      // The mark bears the time of the frame that first finds the element, not the time at which
      // the test gets to ask for it.
      if (document.querySelector(sign)) performance.mark('first screen', { startTime: time })
      else requestAnimationFrame(drawn)
    }
    requestAnimationFrame(drawn)
  }, ready)
  const replies: Response[] = []
  page.on('response', reply => replies.push(reply))
  // `commit` returns before the page has loaded; the mark, not the load event, ends the wait.
  await page.goto(url, { waitUntil: 'commit' })
  await page.waitForFunction(() => performance.getEntriesByName('first screen').length)
  const { paint, needed } = await page.evaluate(() => {
    const { startTime: paint } = performance.getEntriesByName('first screen')[0]!
    // Files whose request began after the first screen do not count, even if they came in during
    // the same run.
    const files = performance.getEntriesByType('resource').filter(file => file.startTime < paint)
    return { paint, needed: files.map(({ name }) => name).filter(name => /\.(js|css)$/.test(name)) }
  })
  const bodies = await Promise.all(
    replies.filter(reply => needed.includes(reply.url())).map(reply => reply.body()),
  )
  await context.close()
  // The bodies are packed here, so the size does not depend on whether the server compresses them.
  return { paint, bytes: bodies.reduce((sum, body) => sum + gzipSync(body).length, 0) }
}

test('the first screen', async ({ browser, baseURL }) => {
  const ours: FirstScreen[] = []
  const theirs: FirstScreen[] = []
  // The two pages take turns, so that a slow spell of the machine falls on both.
  for (let run = 0; run < 9; run++) {
    ours.push(await firstScreen(browser, baseURL!, '.page-scroller > div'))
    theirs.push(await firstScreen(browser, bare, '.van-tabbar'))
  }
  const [paint, barePaint] = [ours, theirs].map(runs => median(runs.map(run => run.paint))) as [
    number,
    number,
  ]
  console.log('\nGround')
  say('scripts and styles before the first screen', `${(ours[0]!.bytes / 1000).toFixed(0)} kB`, '75 kB')
  say(
    'first screen drawn, beside a bare page',
    `${ms(paint)} / ${ms(barePaint)} = ${(paint / barePaint).toFixed(2)}`,
    '1.8',
  )
})

test('pages', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const devtools = await slowDown(page)
  const open = (target: string) =>
    timeTap(
      page,
      target => window.phone!.openPage(target),
      target,
      `.page[data-route="${target}"] .page-scroller > div`,
    )
  const back = async () => {
    await page.evaluate(() => history.back())
    // The page needs a moment to leave the document. If it were still there, the next `open` would
    // find its sign at once and give too short a time.
    await page.waitForTimeout(100)
  }
  const openAndBack = async () => {
    const time = await open('pages/aboutMe/aboutMe')
    await back()
    return time
  }
  const inUse = async () => {
    await page.waitForTimeout(500)
    // Collecting garbage first leaves only what something still holds, so that growth means a
    // leftover and not a delay in clearing up.
    await devtools.send('HeapProfiler.collectGarbage')
    const { usedSize } = await devtools.send('Runtime.getHeapUsage')
    const { nodes, jsEventListeners } = await devtools.send('Memory.getDOMCounters')
    return { memory: usedSize, nodes, listeners: jsEventListeners }
  }

  for (let times = 0; times < 20; times++) await openAndBack() // loads and warms its code
  const alone = await medianOf(openAndBack)
  const before = await inUse()
  for (let times = 0; times < 50; times++) await openAndBack()
  const after = await inUse()
  // These nine are not closed again: with the page below them they make the ten over which the
  // next runs open theirs.
  for (let pages = 0; pages < 9; pages++) await open('pages/message_center/message_center')
  const overTen = await medianOf(openAndBack)

  say('opening a page, over one page and over ten', `${ms(alone)} / ${ms(overTen)}`, '60 ms')
  // In percent of the use before: from 20 MB to 21 MB it is 5.
  const grown = ((after.memory - before.memory) / before.memory) * 100
  const left = `${after.nodes - before.nodes} nodes, ${after.listeners - before.listeners} listeners`
  say('left after fifty times open and back', `${grown.toFixed(1)} %, ${left}`, 'within 10 %')
})
