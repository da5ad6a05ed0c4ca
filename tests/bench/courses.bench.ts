/*
 * Measures two course pages with far more rows than the test service sends: a curriculum of 50
 * chapters, and a search that finds 100 courses. The routes pass each request on and enlarge its
 * reply, so the rows keep their real shape; they have to be set before the page asks. Times run
 * from the end of the reply to the drawn content, which leaves the speed of the service out.
 */
import type { Page } from '@playwright/test'
import { test } from '../phone'
import { longFrames, ms, say, slowDown, timeReply, timeTap } from './measure'

/**
 * Both helpers are sent to the page as text and evaluated there. They may use their argument and
 * the page's globals, but no constant of this module.
 */
const open = (target: string) => void window.phone!.openPage(target)
const tap = (place: string) => document.querySelector<HTMLElement>(place)!.click()

async function scroll(page: Page): Promise<void> {
  // The wheel goes to what is under the mouse, so it has to stand over the list first. Sixty turns
  // of 200 px make 12,000 px.
  await page.mouse.move(200, 500)
  for (let turns = 0; turns < 60; turns++) {
    await page.mouse.wheel(0, 200)
    await page.waitForTimeout(32)
  }
}

test('a long curriculum', async ({ phone, page }) => {
  console.log('\nCourses')
  await page.route('**/course/chapters*', async route => {
    const json = (await (await route.fetch()).json()) as { data: { lists: { children?: object[] }[] } }
    const [chapter] = json.data.lists
    // A chapter and its nine lessons make ten nodes, and 50 chapters the 500 of the label. The ids
    // of the lessons run from 0 to 8 in each chapter, so they are unique only within it.
    const children = Array.from({ length: 9 }, (_, id) => ({ ...chapter!.children![0], id }))
    json.data.lists = Array.from({ length: 50 }, (_, id) => ({ ...chapter!, id, children }))
    await route.fulfill({ json })
  })
  await phone.start({ as: 'student' })
  await page.waitForTimeout(2000)
  await slowDown(page)
  const course = 'pages3/courseScheduleDetail/courseScheduleDetail?course_id=11004&type=1'
  say(
    '500 nodes, after their reply',
    ms(await timeReply(page, 'course/chapters', open, course, '.lesson-tree')),
    '300 ms',
  )
  // People open pages by a tap. After a script has done it, the first tap has the browser's history made anew as well.
  await page.evaluate(() => document.body.click())
  await page.waitForTimeout(1000)
  say('a chapter unfolds', ms(await timeTap(page, tap, '.lesson-tree .more', '.lesson-row')), '16 ms')
  say('frames over 50 ms while scrolling', String(await longFrames(page, () => scroll(page))), '0')
})

test('many search results', async ({ phone, page }) => {
  await page.route('**/classes/get_list*', async route => {
    const json = (await (await route.fetch()).json()) as { data: { class_list: object[] } }
    const [row] = json.data.class_list
    json.data.class_list = Array.from({ length: 100 }, (_, id) => ({ ...row, id }))
    await route.fulfill({ json })
  })
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages3/mySearch/mySearch')
  await page.getByRole('searchbox').fill('冲刺')
  await page.waitForTimeout(2000)
  await slowDown(page)
  const search = '.search-page [type=submit]'
  say(
    '100 cards found, after their reply',
    ms(await timeReply(page, 'classes/get_list', tap, search, '.search-page .course-card')),
    '300 ms',
  )
  say('frames over 50 ms while scrolling', String(await longFrames(page, () => scroll(page))), '0')
})
