import { expect, Phone, test } from '../phone'
import {
  answer,
  box,
  confirm,
  filter,
  handIn,
  leaveForCard,
  nursingProcess,
  openCard,
  option,
  tap,
} from '../questionCard'

test('practice: every answer is judged, and waits on the phone until it is handed in', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '1').click()

  await tap(phone, '提交答案')
  await phone.says('请选择答案')
  await option(phone, 'A').click()
  await option(phone, 'B').click()
  await tap(phone, '提交答案')
  await expect(page.getByText('我的答案：B')).toBeVisible()

  await tap(phone, '下一题')
  await option(phone, 'A').click()
  await tap(phone, '提交答案')
  await expect(option(phone, 'A').getByAltText('错误')).toBeVisible()
  await expect(option(phone, 'C').getByAltText('正确')).toBeVisible()

  // The phone closes the app, and the person opens it again.
  await phone.restart()
  await openCard(phone)
  await box(phone, '2 继续').click()
  await expect(page.getByText('我的答案：A')).toBeVisible()
  await handIn(phone)
  await expect(page.getByText('正确率: 50%')).toBeVisible()
  await tap(phone, '继续练习')
  await expect(page.getByText('共计12道，对1道，错1道，未做10道，正确率50.00%')).toBeVisible()
})

test('a short answer is kept as it was written, also after it was changed', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '12').click()
  await page.getByRole('textbox').fill('  ')
  await tap(phone, '确定')
  await phone.says('请填写内容后再确认！')
  await page.getByRole('textbox').fill('一个看人，一个看病')
  await tap(phone, '确定')
  await expect(page.getByText('参考答案：')).toBeVisible()
  await tap(phone, '编辑')
  await page.getByRole('textbox').fill('一个看人的反应，一个看病')
  await tap(phone, '确定')
  await tap(phone, '答题卡')
  await box(phone, '12 继续').click()
  await expect(page.getByText('一个看人的反应，一个看病')).toBeVisible()

  // What is not confirmed waits in its box, even when the phone closes the app.
  await tap(phone, '编辑')
  await page.getByRole('textbox').fill('前者看人')
  await phone.restart()
  await openCard(phone)
  await box(phone, '12 继续').click()
  await expect(page.getByRole('textbox')).toHaveValue('前者看人')
  await tap(phone, '确定')
  await expect(page.getByText('参考答案：')).toBeVisible()
})

test('a question leaves the wrong book by hand, or by a right answer', async ({ phone, page }) => {
  const year = new Date().getFullYear()
  await phone.start({ as: 'student' })
  await openCard(phone, 'errorQuestionCard', `&theYear=${year}`)
  await expect(page.getByText(/^共计3道/)).toBeVisible()
  await box(phone, '3').click()
  await tap(phone, '消错')
  await confirm(phone, '确定')
  await expect(page.getByText('第1/2题')).toBeVisible()
  await expect(page.getByText('7.关于护理目标的陈述，正确的有')).toBeVisible()

  await tap(phone, '答题卡')
  await expect(page.getByText(/^共计2道/)).toBeVisible()
  await filter(phone, '消错', '自动').click()
  await answer(phone, '9', 'B')
  await handIn(phone)
  await tap(phone, '继续练习')
  await expect(page.getByText(/^共计1道/)).toBeVisible()
})

test('memorising shows every answer, and what was practised', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openCard(phone, 'collectQuestionCard', '')
  await answer(phone, '4', 'C')
  await tap(phone, '答题卡')
  await filter(phone, '模式', '背题').click()
  await box(phone, '4 继续').click()
  await expect(page.getByText('我的答案：C')).toBeVisible()
  await tap(phone, '下一题')
  await expect(page.getByText('正确答案：A,B,D,E')).toBeVisible()
  await expect(page.getByRole('button', { name: '提交答案' })).toBeHidden()
})

test('the daily basics: a set, its result and its analysis', async ({ phone, page }) => {
  const today = new Date().toLocaleDateString('sv') // 2027-01-31
  await phone.start({ as: 'newcomer' })
  await phone.do('openPage', `pages3/everyBasic/everyBasic?type=0&day=${today}`)
  await tap(phone, '交卷')
  await phone.says('请至少完成一题再提交！')
  await option(phone, 'A').click()
  await expect(page.getByText('第2/5题')).toBeVisible()
  await phone.restart()
  await phone.do('openPage', `pages3/everyBasic/everyBasic?type=0&day=${today}`)
  await expect(page.getByText('第2/5题')).toBeVisible()
  await handIn(phone)
  await tap(phone, '查看解析')
  await expect(page.getByText('我的答案：A')).toBeVisible()

  // Somebody who has begun anew goes on after signing in again.
  await phone.do('openPage', `pages3/everyBasic/everyBasic?type=1&day=${today}`)
  await option(phone, 'B').click()
  await expect(page.getByText('第2/5题')).toBeVisible()
  await phone.order({ path: 'third/every/submit_action', reply: { code: 201 } })
  await handIn(phone)
  await phone.fillSignIn('newcomer')
  await expect(page.getByText('第2/5题')).toBeVisible()
  await handIn(phone)
  await tap(phone, '查看解析')
  await expect(page.getByText('我的答案：B')).toBeVisible()
})

test('answers belong to a person: another one on this phone sees none', async ({ phone, page, context }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await answer(phone, '1', 'B')
  await page.evaluate(() => {
    const user = JSON.parse(localStorage.getItem('user')!) as object
    localStorage.setItem('user', JSON.stringify({ ...user, id: 1003, token: `1003-${Date.now()}` }))
  })
  await phone.restart()
  await openCard(phone)
  await expect(page.getByText('共计12道，对0道，错0道，未做12道，正确率0%')).toBeVisible()

  // Somebody signs out in another window: nothing of theirs can be sent from this one.
  const other = new Phone(await context.newPage())
  await other.start()
  await other.page.evaluate(() => localStorage.removeItem('user'))
  await expect(phone.screen('pages3/questionCard/questionCard')).toBeHidden()
})

test('a result waits until its page is seen again', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await answer(phone, '1', 'B')
  const grade = await phone.hold('third/exam/practise')
  await handIn(phone)
  await phone.do('openPage', 'pages/set/set')
  await grade()
  await expect(phone.screen('pages/set/set')).toBeVisible()
  await phone.goBack()
  await expect(page.getByText('正确率: 100%')).toBeVisible()
})

test('work that arrives after its page was left closes no other page, and takes nothing answered since with it', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  const handInAndLeave = async () => {
    const grade = await phone.hold('third/exam/practise')
    await handIn(phone)
    await leaveForCard(phone)
    return grade
  }

  await answer(phone, '1', 'B')
  let grade = await handInAndLeave()
  await grade()
  await expect(phone.screen('pages3/questionCard/questionCard')).toBeVisible()
  await box(phone, '1').click()
  await expect(page.getByText('我的答案：B')).toBeVisible()

  grade = await handInAndLeave()
  await box(phone, '2').click()
  await expect(page.getByText('正在加载')).toBeVisible()
  await grade()
  await option(phone, 'C').click()
  await tap(phone, '提交答案')
  await expect(phone.screen('pages3/examDetail/examDetail')).toBeVisible()
  await phone.restart()
  await openCard(phone)
  await expect(page.getByText('共计12道，对2道，错0道，未做10道，正确率100.00%')).toBeVisible()
})

test('what another phone has handed in since is newer than what waits here', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await answer(phone, '1', 'A')
  await phone.do('background')
  const exams = [{ id: nursingProcess * 10_000 + 1, answer: 'B' }]
  await phone.doElsewhere('exam/practise_action', { chapter_id: nursingProcess, exams })
  await phone.do('foreground')
  await expect(page.getByText('我的答案：B')).toBeVisible()
  await handIn(phone)
  await expect(page.getByText('正确率: 100%')).toBeVisible()
})

test('what a filter hides is neither handed in nor lost', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await answer(phone, '1', 'B')
  await tap(phone, '答题卡')
  await answer(phone, '2', 'C')
  await tap(phone, '下一题')
  await tap(phone, '收藏')
  await tap(phone, '答题卡')
  await filter(phone, '收藏', '已收藏').click()
  await expect(page.getByText(/^共计1道/)).toBeVisible()
  await answer(phone, '3 继续', 'A')
  await handIn(phone)
  await tap(phone, '继续练习')
  await filter(phone, '收藏', '全部').click()
  await expect(page.getByText(/^共计12道，.*未做9道/)).toBeVisible()
})

test('what is chosen and not confirmed outlives a look at the card; what is taken back is no answer', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '1').click()
  await option(phone, 'B').click()
  await tap(phone, '答题卡')
  await box(phone, '1 继续').click()
  await tap(phone, '提交答案')
  await expect(page.getByText('我的答案：B')).toBeVisible()
  await tap(phone, '答题卡')

  await filter(phone, '模式', '考试').click()
  for (const question of ['3', '7']) {
    await box(phone, question).click()
    await option(phone, 'A').click()
    await tap(phone, '答题卡')
  }
  await box(phone, '3').click()
  await option(phone, 'A').click()
  const sent = page.waitForRequest('**/exam/examination')
  await handIn(phone)
  expect((await sent).postDataJSON()).toMatchObject({ exams: [{ id: 101110007, answer: 'A' }] })
})
