import type { Page } from '@playwright/test'
import { choice, expect, test, type Phone } from '../phone'

const entry = 'pages1/simulation/examine'
const exam = 'pages1/simulation/exam_detail'
const result = 'pages1/simulation/examine_result'

/** A mock exam as its candidate sees it. */
function sitting(phone: Phone, page: Page) {
  const screen = phone.screen(exam)
  const question = screen.locator('.slot.current')
  const answer = (text: string) => choice(question, text).click()
  const next = async () => {
    await phone.liftFinger()
    await screen.getByText('下一题').click()
  }
  return {
    screen,
    question,
    answer,
    next,
    async handIn() {
      await screen.getByText('交卷', { exact: true }).click()
      await page.getByText('我要交卷').click()
      await page.getByRole('dialog').getByText('确认', { exact: true }).click()
    },
    /** What is left, in seconds. */
    async time(): Promise<number> {
      const [minutes, seconds] = (await screen.getByRole('time').innerText()).split(':').map(Number)
      return minutes! * 60 + seconds!
    },
  }
}

test('from the ticket through the gate between two parts to the result and its wrong questions', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.open(`${entry}?id=1031`)
  const { screen, question, answer, next, handIn } = sitting(phone, page)
  await phone.screen(entry).getByText('进入人机模拟').click()
  await page.getByText('自动填写').click()
  await page.getByText('登录', { exact: true }).click()
  await page.getByRole('dialog').getByText('确认').click()
  await page.getByText('开始考试').click()
  await page.getByText('知道了').click()

  await answer('系统论')
  await next()
  await answer('弛张热')
  await next()
  await next()
  await answer('清理呼吸道无效')
  await next()
  await expect(page.getByText('题型间不可回退')).toBeVisible()
  await page.getByText('知道了').click()
  await screen.getByText('上一题').click()
  await question.locator('.option-rows button').nth(2).click() // a formula
  await next()
  await next()
  await page.getByText('是', { exact: true }).click()
  await expect(question).toContainText('5.')

  await screen.getByText('答题卡').click()
  await screen.getByRole('button', { name: /^2\b/ }).click()
  await expect(page.getByText('题型间不可回退')).toBeVisible()
  await page.getByText('知道了').click()

  // Every option taken back again: an answer, too, and a wrong one.
  await answer('头晕2天')
  await answer('头晕2天')
  await handIn()
  await expect(phone.screen(result).getByText('已答题数：')).toBeVisible()
  await phone.screen(result).getByText('查看解析').click()
  await expect(phone.screen('pages1/simulation/analysis')).toContainText('答对4题')
  await phone.goBack()
  await expect(phone.screen(entry)).toContainText('上次考试33分')
})

test('answers and time outlive a killed app, a change of phones and a lost reply', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  const { question, answer, next, handIn, time, screen } = sitting(phone, page)
  const begin = async () => {
    await phone.open(`${exam}?id=1031&type=0`)
    await expect(question).toBeVisible()
  }
  await begin()
  await answer('系统论')
  await next()
  await answer('弛张热')
  const before = await time()
  await expect.poll(time).toBeLessThan(before - 1)
  const left = await time()
  await phone.do('background')
  await phone.restart()
  await begin()
  await expect(question.locator('.chosen')).toContainText('弛张热')
  expect(await time()).toBeLessThanOrEqual(left)

  const copied = page.waitForResponse('**/cache/simulation_action')
  await phone.goBack()
  await copied
  await page.evaluate(() => localStorage.removeItem('examCache1001'))
  await phone.restart()
  await begin()
  await expect(question.locator('.chosen')).toContainText('弛张热')
  expect(await time()).toBeLessThanOrEqual(left)

  await phone.order({ path: 'index/simulation/exam_action', fail: 'drop' })
  await handIn()
  await phone.says('网络不稳定，请重试')
  await page.getByRole('dialog').getByText('确认', { exact: true }).click()
  await expect(phone.screen(result)).toContainText('2题')
  await expect(screen).toBeHidden()

  // What was handed in is no beginning of the next exam.
  await phone.goBack()
  const copy = phone.replied('index/cache/simulation')
  await begin()
  await copy
  await expect(question.locator('.chosen')).toHaveCount(0)
})

test('a monthly exam whose reply gets lost counts once, and nobody answers on in it', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  const { answer, handIn } = sitting(phone, page)
  await page.evaluate(() => localStorage.setItem('exam_info', JSON.stringify({ kaohao: '012345' })))
  const begin = async () => {
    await phone.open('pages1/simulation/exam_ready?id=1&type=1')
    await page.getByText('开始考试').click()
    await page.getByText('知道了').click()
    await answer('系统论')
  }
  let sent = 0
  let isCut = false
  await page.route('**/simulation/month_info*', route => (isCut ? route.abort() : route.continue()))
  await page.route('**/simulation/exam_action', async route => {
    sent++
    await route.fetch()
    await route.abort()
  })
  await begin()
  await handIn()
  await expect(phone.screen(result)).toContainText('1题')

  await begin()
  await page.route('**/simulation/exam_action', async route => {
    isCut = true
    await route.fallback()
  })
  await handIn()
  await phone.says('网络不稳定，请重试')
  // The phone closes the app before it knows.
  await phone.restart()
  await phone.open(`${exam}?id=1031&type=1&month_id=1`)
  await answer('信息交流论')
  isCut = false
  await expect(phone.screen(result)).toContainText('1题')
  expect(sent).toBe(2)
})

test('two exams on one paper keep their answers apart', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const { screen, question, answer } = sitting(phone, page)
  const chosen = question.locator('.chosen')
  await page.evaluate(() => localStorage.setItem('exam_info', JSON.stringify({ kaohao: '012345' })))
  const begin = async (query: string) => {
    await phone.open(`pages1/simulation/exam_ready?${query}`)
    await page.getByText('开始考试').click()
    const copy = phone.replied('index/cache/simulation')
    await page.getByText('知道了').click()
    await copy
  }
  const [ofSet, monthly] = ['id=1031&type=0', 'id=1&type=1']
  await begin(ofSet)
  await answer('系统论')
  const copied = phone.replied('index/cache/simulation_action')
  await phone.goBack()
  await copied

  await begin(monthly)
  await expect(chosen).toHaveCount(0)
  await answer('信息交流论')
  await phone.goBack()
  await expect(screen).toBeHidden()

  for (const [exam, text] of [
    [ofSet, '系统论'],
    [monthly, '信息交流论'],
  ] as const) {
    await begin(exam)
    await expect(chosen).toContainText(text)
    await sitting(phone, page).handIn()
    await expect(phone.screen(result)).toContainText('1题')
  }
})

test('when the time is up the paper can only be handed in', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.doElsewhere('cache/simulation_action', {
    chapter_id: 1031,
    exams: [{ id: 10310001, answer: 'B' }],
    remaining_mic_time: 0,
    play: '03',
    number: '012345',
    room: '二',
  })
  await phone.open(`${entry}?id=1031`)
  await phone.do('openPage', `${exam}?id=1031&type=0`)
  await expect(page.getByText('考试结束，请交卷')).toBeVisible()
  await phone.goBack()
  await expect(phone.screen(entry)).toContainText('剩余考试次数：5次')
  await phone.do('openPage', `${exam}?id=1031&type=0`)
  await page.getByText('知道了').click()
  await expect(phone.screen(result)).toContainText('012345')
})

test('the site of exams has the app pay, and no other page does', async ({ phone, page, baseURL }) => {
  const site = 'pages1/web_view/machineSimulation_webview'
  await phone.start({ as: 'student' })
  const address = `${baseURL}/service/web/mock_mobile/`
  await phone.do('openPage', `${site}?urls=${baseURL}/service/web/checkin?from=${address}`)
  await expect(phone.screen(site)).toBeVisible()
  await phone.drawn()
  await expect(phone.screen(site).locator('iframe')).toHaveCount(0)
  await phone.goBack()

  await phone.do('openPage', `${site}?urls=${address}#/?token=7`)
  const shop = phone.screen(site).frameLocator('iframe')
  for (const [outcome, said] of [
    ['取消', '支付失败'],
    ['支付成功', '支付成功'],
  ] as const) {
    await shop.getByText('购买').first().click()
    await page.getByText(outcome, { exact: true }).click()
    await expect(shop.getByText(said)).toBeVisible()
  }
})
