/*
 * Measures the tabs of the app: how long after its reply each one shows content, whether lists of
 * 500 rows scroll without long frames, and what a burst of messages makes the app request. Each
 * test begins with `start`, which orders empty advertisements and guides before the app asks for
 * them. Routes that lengthen a reply are set before it too, so that they catch the first request.
 */
import type { Page } from '@playwright/test'
import { test, type Phone } from '../phone'
import { longFrames, medianOf, ms, say, slowDown, timeReply } from './measure'

/** Starts on the home tab, past advertisements and guides, however often the app is started. */
async function start(phone: Phone): Promise<void> {
  const nothing = { 'index/advertisement/index': { list: [], time: 0 }, 'third/index/guide': { guides: [] } }
  for (const [path, data] of Object.entries(nothing)) await phone.order({ path, times: 0, reply: { data } })
  await phone.start({ as: 'student' })
}

/**
 * Runs in the page, to which it is sent as text, so it can use nothing from this module. A part of
 * the text is enough, so a button may show more than its name.
 */
const tapTab = (name: string) =>
  [...document.querySelectorAll<HTMLElement>('.tab-bar button')]
    .find(({ textContent }) => textContent.includes(name))!
    .click()

test('first content', async ({ phone, page }) => {
  console.log('\nTabs')
  await start(phone)
  await slowDown(page)
  const home = await medianOf(async () => {
    // The app asks for its home data by itself, so the tap below does nothing. Waiting for
    // `domcontentloaded` alone starts the watch early; content that was already drawn would have
    // the time until then added to its figure.
    await page.reload({ waitUntil: 'domcontentloaded' })
    return timeReply(page, 'third/index/index', () => {}, undefined, '.feature-buttons li')
  })
  say('home tab, after its reply', ms(home), '300 ms')

  for (const [name, tab, reply, content] of [
    ['course tab', '课程', 'third/classes/get_list', '.course-card'],
    ['study centre', '学习', 'index/study/video_courses', '.held-course'],
  ] as const) {
    const time = await medianOf(async () => {
      // Each run begins with a fresh app, so that the tab has to fetch its content again.
      await page.reload()
      await page.waitForTimeout(3000) // the home tab has enough to do until then
      return timeReply(page, reply, tapTab, tab, content)
    })
    say(`${name}, after its reply`, ms(time), '300 ms')
  }
})

/** Scrolls 20,000 px as a thumb does. */
async function scroll(page: Page): Promise<void> {
  await page.mouse.move(200, 500)
  for (let turns = 0; turns < 100; turns++) {
    await page.mouse.wheel(0, 200)
    await page.waitForTimeout(32)
  }
}

/** Makes a list of the service's reply 500 rows long. */
async function lengthen(page: Page, path: string, list: string): Promise<void> {
  await page.route(`**/${path}*`, async route => {
    const json = (await (await route.fetch()).json()) as { data: Record<string, object[]> }
    const rows = json.data[list]!
    // The rows are repeated in turn, each with an id of its own: with 4 rows, id 6 is a copy of
    // row 2.
    json.data[list] = Array.from({ length: 500 }, (_, id) => ({ ...rows[id % rows.length], id }))
    await route.fulfill({ json })
  })
}

test('long lists', async ({ phone, page }) => {
  await lengthen(page, 'third/unlock/chapter', 'lists')
  await lengthen(page, 'third/classes/get_list', 'course_list')
  await start(phone)
  await page.getByRole('button', { name: '关闭' }).last().click()
  await slowDown(page)
  const long: number[] = []
  for (const tab of ['首页', '课程']) {
    await page.evaluate(tapTab, tab)
    await page.waitForTimeout(2000)
    long.push(await longFrames(page, () => scroll(page)))
  }
  say('frames over 50 ms in 500 chapters, in 500 courses', long.join(', '), '0')
})

test('messages', async ({ phone, page }) => {
  await start(phone)
  await page.evaluate(tapTab, '学习')
  await page.waitForTimeout(2000)
  // Counting begins after the tab has settled, so that the requests of the start are left out.
  let requests = 0
  page.on('request', request => request.url().includes('/messaging/') && requests++)
  const message = { from: '2001', to: '8001', text: '在吗？' }
  const send = () => page.request.post('/service/control/message', { data: message })
  await Promise.all(Array.from({ length: 50 }, send))
  // Gives the app time to react, so that requests it makes with a delay are counted too.
  await page.waitForTimeout(2000)
  say('requests that a burst of 50 messages causes', String(requests), '0')
})
