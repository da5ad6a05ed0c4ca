import { test } from '../phone'
import { medianOf, ms, redrawn, say, slowDown, timeTap } from './measure'

test('a mock exam of 120 questions', async ({ phone, page }) => {
  console.log('\nMock exams')
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/simulation/exam_detail?id=1032&type=0')
  await page.locator('.slot.current .option-rows').waitFor()
  await page.waitForTimeout(1000)
  await slowDown(page)

  const click = (sign: string) => document.querySelector<HTMLElement>(sign)!.click()
  const mark = await medianOf(async () => {
    const time = await timeTap(
      page,
      click,
      '.slot.current .option-rows button',
      '.slot.current .option-rows .chosen',
    )
    await page.evaluate(click, '.exam-foot .next')
    await page.waitForTimeout(500)
    return time
  })
  say('from a tap on an option to its mark, the answer stored', ms(mark), '50 ms')

  const card = await medianOf(async () => {
    const open = '.answer-card:not([style*="display: none"]) .answer-numbers'
    const time = await timeTap(page, click, '.exam-foot button', open)
    await page.goBack()
    await page.waitForTimeout(800)
    return time
  })
  say('from a tap to the card with its numbers', ms(card), '100 ms')
  say('places redrawn by the passing seconds', String(await redrawn(page)), '2: ring and time')
})
