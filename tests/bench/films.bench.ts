/*
 * Measures the film page: how soon a tapped lesson shows its first picture, what is redrawn and
 * how many frames are long while a film plays, and whether players and timers pile up over fifty
 * changes of lesson. Each test opens the same chapter through `start`. The first and the last go
 * to and fro between two lessons, so that each tap asks for another film than the one before.
 */
import type { Page } from '@playwright/test'
import { test, type Phone } from '../phone'
import { countTimers, longFrames, median, medianOf, ms, say, slowDown } from './measure'

const chapter = 'pages1/video_list/video_look_new?course_id=11004&chapter_id=110041'
/** Its lesson that comes as one file, and another one to come from. */
const lesson = { name: '输液反应的识别与处理', film: '/service/media/infusion/ld.mp4' }
const other = '床旁演示：调节滴速（竖屏）'

async function start(phone: Phone, page: Page): Promise<void> {
  await phone.start({ as: 'student' })
  await phone.do('openPage', chapter)
  // `openLesson` looks for its row once and does not wait, so the list has to be there before it
  // is called.
  await page.getByText(lesson.name).waitFor()
  await page.waitForTimeout(1000)
}

/** Taps on what shows `text` and gives the time until the first picture of another film is there. */
const openLesson = (page: Page, text: string) =>
  page.evaluate(async wanted => {
    // Compares the whole text, so a parent that holds more than the name does not match. The click
    // bubbles up from the element found.
    const row = [...document.querySelectorAll<HTMLElement>('.page[data-top] li *')].find(
      ({ textContent }) => textContent === wanted,
    )!
    const video = document.querySelector<HTMLVideoElement>('.page[data-top] video')!
    const start = performance.now()
    // Listening starts before the click, so that the event cannot be missed. It is bound to this
    // one `video`: the page has to keep its player when the film changes, or the promise never
    // ends.
    const there = new Promise(done => video.addEventListener('loadeddata', done, { once: true }))
    row.click()
    await there
    return performance.now() - start
  }, text)

/** The same film in a page that has nothing else. */
const loadBare = (page: Page) =>
  page.evaluate(async film => {
    const video = document.querySelector('video')!
    // Taking `src` away and calling `load()` empties the player, so that each run waits for a new
    // `loadeddata`.
    video.removeAttribute('src')
    video.load()
    const start = performance.now()
    video.src = film
    await new Promise(done => video.addEventListener('loadeddata', done, { once: true }))
    return performance.now() - start
  }, lesson.film)

test('a lesson', async ({ phone, page, context }) => {
  console.log('\nFilms')
  await start(phone, page)
  await slowDown(page)
  const bare = await context.newPage()
  // The bare page stands under the app's own origin, so that the path in `lesson.film` leads to
  // the same file.
  await bare.route('**/bare', route => route.fulfill({ contentType: 'text/html', body: '<video></video>' }))
  await bare.goto('/bare')
  await slowDown(bare)

  const theirs: number[] = []
  const ours = await medianOf(async () => {
    // By turns, so that whatever else the machine does slows both.
    theirs.push(await loadBare(bare))
    // Goes to the other film first, untimed, so that the timed tap has something to load.
    await openLesson(page, other)
    await page.waitForTimeout(700)
    const time = await openLesson(page, lesson.name)
    await page.waitForTimeout(700)
    return time
  })
  // The goal moves with the machine: if the bare page takes 200 ms, it is 260 ms.
  const goal = `${ms(median(theirs) * 1.3)}: a bare page × 1.3`
  say(`from a tap on a lesson to its first picture`, ms(ours), goal)
})

test('while it plays', async ({ phone, page }) => {
  const comments = Array.from({ length: 300 }, (_, n) => ({ stime: 2000 + n * 200, text: `第${n}条弹幕` }))
  await phone.order({ path: 'index/bulletChat/index', reply: { data: { list: comments } } })
  await start(phone, page)
  await page.getByRole('button', { name: '开始' }).tap() // a phone has no pointer that rests on the film
  const redrawn = await page.evaluate(async () => {
    await new Promise(done => setTimeout(done, 700))
    // A set counts a node once, however often it changes: a text that is renewed every second for
    // three seconds adds 1, not 3.
    const changed = new Set<Node>()
    const observer = new MutationObserver(records => records.forEach(({ target }) => changed.add(target)))
    const subtree = { subtree: true, childList: true, characterData: true, attributes: true }
    observer.observe(document.querySelector('.page[data-top]')!, subtree)
    await new Promise(done => setTimeout(done, 3000))
    return changed.size
  })
  say('places redrawn by the passing seconds', String(redrawn), '2')
  await slowDown(page)
  // The same ten seconds are watched before and after the comments are switched on, which tells
  // their long frames from those of the film.
  const watch = () => longFrames(page, () => page.waitForTimeout(10_000))
  const without = await watch()
  await page.locator('.page[data-top] .touches').tap()
  await page.getByRole('button', { name: '开启弹幕' }).tap()
  const long = await watch()
  const flown = await page.locator('.flying-comments li').count()
  say(`frames over 50 ms under ${flown} comments at once, and without`, `${long}, ${without}`, '0')
})

test('fifty lessons', async ({ phone, page }) => {
  const timers = await countTimers(page)
  await start(phone, page)
  const left = async () => `${await page.locator('video').count()} + ${await timers()}`
  await openLesson(page, lesson.name)
  // Taken while `lesson` is loaded, the film with which the loop ends as well, so both counts
  // describe the same state. Equal texts mean that nothing was left behind.
  const before = await left()
  for (let turns = 0; turns < 25; turns++)
    for (const name of [other, lesson.name]) {
      await page.waitForTimeout(500) // or it would count as the same tap
      await openLesson(page, name)
    }
  say('players and timers after fifty lessons', await left(), before)
})
