import type { Page } from '@playwright/test'
import { test, type Phone } from '../phone'
import { longFrames, medianOf, ms, redrawn, say, slowDown, timeReply, timeTap } from './measure'

/** A chapter of 2,000 questions. */
const chapter = 1012
const exam = 'pages3/examinationDetail/examinationDetail'

/** Signs in somebody who has answered 20,000 questions, as the cards of ten chapters tell. */
async function start(phone: Phone, page: Page): Promise<void> {
  await phone.start({ as: 'student' })
  for (let done = 5000; done < 5010; done++) {
    const lists = Array.from({ length: 2000 }, (_, n) => {
      return {
        id: done * 10_000 + n,
        sort: n + 1,
        type: 1,
        answer: 'A',
        done_answer: 'ABCD'[n % 4],
        done_status: 1,
      }
    })
    await phone.order({ path: 'third/exam/index', reply: { data: { lists, result_id: '' } } })
    await phone.do('openPage', `pages3/questionCard/questionCard?id=${done}&title=`)
    await page.locator('.page[data-top] .answer-sheet button:nth-child(2000)').waitFor()
    await page.goBack()
    await phone.drawn()
  }
}

test('questions', async ({ phone, page }) => {
  console.log('\nQuestions')
  await start(phone, page)
  await phone.do('openPage', `${exam}?chapter_id=${chapter}`)
  await page.locator('.slot.current .option-list').waitFor()
  const devtools = await slowDown(page)

  const next = async () => {
    await page.waitForTimeout(500)
    if (!(await page.locator('.slot.current .many').count())) return
    await page.getByRole('button', { name: '下一题' }).click()
    await next()
  }
  const answer = () =>
    timeTap(
      page,
      sign => document.querySelector<HTMLElement>(sign)!.click(),
      '.slot.current .option-list button',
      '.slot.current .chosen',
    )
  const mark = await medianOf(async () => {
    await next()
    return answer()
  }, 15)
  say('from a tap on an option to its mark, the answer stored', ms(mark), '50 ms')

  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y: 500 }] })
  const long = await longFrames(page, async () => {
    for (let swipes = 0; swipes < 100; swipes++) {
      await touch('touchStart', 330)
      for (let x = 300; x >= 100; x -= 40) await touch('touchMove', x)
      await touch('touchEnd')
      await page.waitForTimeout(250)
    }
  })
  say('frames over 50 ms in a hundred swipes', String(long), '1')

  say('places redrawn by the passing seconds', String(await redrawn(page)), '1')
})

test('the card', async ({ phone, page }) => {
  await start(phone, page)
  await slowDown(page)
  const time = await medianOf(async () => {
    const card = `pages3/questionCard/questionCard?id=${chapter}&title=`
    const time = await timeReply(
      page,
      'exam/index',
      target => window.phone!.openPage(target),
      card,
      '.page[data-top] .answer-sheet button:nth-child(2000)',
    )
    await page.goBack()
    await page.waitForTimeout(500)
    return time
  })
  say('a card of 2,000 questions after its reply', ms(time), '500 ms')
})
