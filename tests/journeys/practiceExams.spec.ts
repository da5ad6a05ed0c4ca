import { expect, test } from '../phone'
import {
  box,
  confirm,
  filter,
  finger,
  handIn,
  leaveForCard,
  nursingProcess,
  openCard,
  openExam,
  option,
  tap,
} from '../questionCard'

test('an exam runs against the clock, goes on where it was left, and is handed in once', async ({
  phone,
  page,
}) => {
  await page.clock.install()
  await phone.start({ as: 'newcomer' })
  await openExam(phone)
  await expect(page.getByText('共计12道，未做12道')).toBeVisible()
  await box(phone, '1').click()
  await option(phone, 'A').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  await expect(page.getByText('正确答案')).toBeHidden()
  await page.clock.runFor('02:05')
  await tap(phone, '下一题')
  await page.clock.runFor(400)
  // The order of the taps doesn't matter.
  for (const letter of 'EBD') await option(phone, letter).click()
  await tap(phone, '确认')
  await expect(page.getByText('第4/12题')).toBeVisible()

  await phone.restart()
  await openCard(phone)
  await expect(page.getByText('共计12道，未做10道')).toBeVisible()
  await tap(phone, '重做')
  await tap(phone, '取消')
  // What was tapped while the practice came would empty that, though the question is about the exam.
  const practice = await phone.hold('third/exam/index')
  await filter(phone, '模式', '练习').click()
  await tap(phone, '重做')
  await expect(page.getByRole('dialog')).toBeHidden()
  await practice()
  await filter(phone, '模式', '考试').click()
  await box(phone, '1').click()
  await expect(page.getByText(/^00:0[2-9]:/)).toBeVisible() // a slow machine needs minutes, too
  await expect(option(phone, 'A')).toHaveClass('chosen')
  // A changed answer stays in view.
  await option(phone, 'B').click()
  await page.clock.runFor(500)
  await expect(page.getByText('第1/12题')).toBeVisible()

  await phone.order({ path: 'third/exam/examination', fail: 'drop' })
  await handIn(phone)
  await confirm(phone)
  await expect(page.getByText(/用时[2-9]分钟/)).toBeVisible()
  await expect(page.getByText('正确率: 100%')).toBeVisible()
})

test('an exam goes on by one question, whatever the person does at that moment', async ({ phone, page }) => {
  await page.clock.install()
  await phone.start({ as: 'newcomer' })
  await phone.do('openPage', `pages3/examinationDetail/examinationDetail?chapter_id=${nursingProcess}`)
  await expect(option(phone, 'A')).toBeVisible()
  await page.clock.pauseAt(Date.now() + 60_000)
  await option(phone, 'A').click()
  await page.clock.runFor(250)
  await expect(page.getByText('第2/12题')).toBeVisible()
  await option(phone, 'A').click()
  await page.clock.runFor(1000)
  await expect(page.getByText('第2/12题')).toBeVisible()
  await option(phone, 'A').click()
  const touch = await finger(phone)
  await touch('touchStart', 330)
  await touch('touchMove', 250)
  await page.clock.runFor(250)
  await touch('touchMove', 100)
  await touch('touchEnd')
  await expect(page.getByText('第3/12题')).toBeVisible()
})

test('after an exam the wrong questions lead to their analysis', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openExam(phone)
  await filter(phone, '错题', '错题').click()
  await box(phone, '9').click()
  await expect(page.getByText('我的答案：D')).toBeVisible()
  await expect(page.getByText('第4/4题')).toBeVisible()
  await expect(page.getByRole('button', { name: '交卷' })).toBeHidden()
})

test('an exam is handed in with what was chosen and not confirmed, and opens its result though the reply got lost', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openExam(phone)
  await box(phone, '3').click()
  await option(phone, 'A').click()
  await expect(page.getByRole('button', { name: '确认' })).toBeVisible()
  const sent = page.waitForRequest('**/exam/examination')
  await phone.loseReply('third/exam/examination')
  await handIn(phone)
  expect((await sent).postDataJSON()).toMatchObject({ exams: [{ answer: 'A' }] })
  await expect(page.getByText('正确率: 0%')).toBeVisible()
})

test('an exam on its way is not handed in again, and what is done stays done when somebody goes on', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openExam(phone)
  await box(phone, '1').click()
  await option(phone, 'B').click()
  const grade = await phone.hold('third/exam/examination')
  let sent = 0
  page.on('request', request => (sent += Number(request.url().endsWith('exam/examination'))))
  await handIn(phone)
  await leaveForCard(phone)
  await filter(phone, '模式', '考试').click()
  await box(phone, '1').click()
  await expect(page.getByText('正在加载')).toBeVisible()
  await grade()
  // The next exam begins without answers.
  await expect(page.getByText('正在加载')).toBeHidden()
  await tap(phone, '交卷')
  await phone.says('请至少完成一题再提交！')
  expect(sent).toBe(1)
})

test('an exam that still waits for its paper is not handed in as that of the next person on this phone', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openExam(phone)
  await box(phone, '1').click()
  await tap(phone, '收藏')
  await phone.says('收藏成功')
  await option(phone, 'B').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  await phone.liftFinger()
  await option(phone, 'C').click()
  await expect(page.getByText('第3/12题')).toBeVisible()
  await tap(phone, '答题卡')
  await filter(phone, '收藏', '已收藏').click()
  await expect(page.getByText(/^共计1道/)).toBeVisible()
  // The whole paper is asked for because of the answer that the filter hides.
  await phone.order({ path: 'third/exam/index', fail: 'drop' })
  const lost = page.waitForEvent('requestfailed')
  await box(phone, '1').click()
  await lost
  const paper = await phone.hold('third/exam/index')
  let sent = 0
  page.on('request', request => (sent += Number(request.url().endsWith('exam/examination'))))
  await handIn(phone)
  await phone.do('openLink', 'quillon://pages/login/login')
  await phone.fillSignIn('teacher')
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  await paper()
  expect(sent).toBe(0)
})

test('whoever answers stays where they are while the network is gone', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openExam(phone)
  await box(phone, '1').click()
  await tap(phone, '收藏')
  await phone.says('收藏成功')
  await phone.do('cutNetwork', true)
  await tap(phone, '收藏')
  await phone.says('网络不稳定，请重试')
  await option(phone, 'B').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  // Also on a page over the exam: it would be closed with it.
  await phone.do('openPage', 'pages/feedback/feedback')
  await phone.goBack()
  await tap(phone, '答题卡')
  await filter(phone, '收藏', '已收藏').click()
  await expect(page.getByText('加载失败')).toBeVisible()
  await filter(phone, '收藏', '全部').click()
  await expect(page.getByText('共计12道，未做11道')).toBeVisible()
  await box(phone, '2 继续').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  await handIn(phone)
  await phone.says('网络不稳定，请重试')
  await phone.do('cutNetwork', false)
  await confirm(phone)
  await expect(page.getByText('正确率: 100%')).toBeVisible()
})
