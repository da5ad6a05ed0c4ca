import { test } from '../phone'
import { longFrames, medianOf, ms, redrawn, say, slowDown, timeTap } from './measure'

test('the older pages', async ({ phone, page }) => {
  console.log('\nThe older question bank')
  await page.addInitScript(() => localStorage.setItem('lianxipop', 'true'))
  await phone.start({ as: 'muchToRepeat' })
  const next = () =>
    page.evaluate(() => {
      const buttons = document.querySelectorAll<HTMLElement>('.page[data-top] .arrows button')
      buttons[buttons.length - 1]!.click()
    })

  // A chapter of 2,000 questions.
  await phone.do('openPage', 'pages1/topic_list/practice?course_id=101&chapter_id=1012')
  await page.locator('.slot.current .option-rows').waitFor()
  await slowDown(page)
  const answer = await medianOf(async () => {
    do {
      await next()
      await page.waitForTimeout(500)
    } while (!(await page.locator('.slot.current .option-rows:not(.many)').count()))
    return timeTap(
      page,
      sign => document.querySelector<HTMLElement>(sign)!.click(),
      '.slot.current .option-rows button',
      '.slot.current .explanation',
    )
  }, 15)
  say('from a tap on an option to its analysis, the answer stored', ms(answer), '50 ms')

  await page.goBack()
  await phone.do('openPage', 'pages1/topic_list/examination?course_id=101&chapter_id=1012')
  await page.locator('.page[data-top] .slot.current .option-rows').waitFor()
  await page.waitForTimeout(1500)
  say('places redrawn by the passing seconds', String(await redrawn(page)), '1')

  await page.goBack()
  await phone.do(
    'openPage',
    'pages1/errQuestion/errRedo?course_id=0&chapter_id=0&type=1&title=&titles=&typeindex=1',
  )
  await page.locator('.page[data-top] .slot.current .option-rows').waitFor()
  // A page that no tap has opened has the first one make the browser's history anew.
  await page.evaluate(() => document.body.click())
  await page.waitForTimeout(1500)
  const long = await longFrames(page, async () => {
    for (let moves = 0; moves < 50; moves++) {
      await next()
      await page.waitForTimeout(320)
    }
  })
  say('frames over 50 ms in fifty moves through 1,500 wrong ones', String(long), '0')
  say('slides in the document', String(await page.locator('.page[data-top] .slot > *').count()), '19')
})
