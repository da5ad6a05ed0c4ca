import type { Page, Route } from '@playwright/test'
import { expect, Phone, test } from '../phone'

const nursingProcess = 10111

/** The card of the chapter with one of every kind of question, or of a book's part in it. */
async function openCard(phone: Phone, name = 'questionCard', query = '&title=护理程序'): Promise<void> {
  await phone.do('openPage', `pages3/questionCard/${name}?id=${nursingProcess}${query}`)
  await expect(phone.page.getByText(/^共计/)).toBeVisible()
}

const box = (phone: Phone, name: string | RegExp) => phone.page.getByRole('button', { name, exact: true })
const option = (phone: Phone, letter: string) =>
  phone.page.getByRole('button', { name: new RegExp(`^${letter}\\b`) })
const filter = (phone: Phone, name: string, choice: string) =>
  phone.page.getByRole('radiogroup', { name }).getByRole('radio', { name: choice, exact: true })

async function finger(page: Page) {
  const session = await page.context().newCDPSession(page)
  return (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number, y = 400) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y }] })
}

/** Opens a question by its box on the card, and confirms an answer to it. */
async function answer(phone: Phone, question: string, letter: string): Promise<void> {
  await box(phone, question).click()
  await option(phone, letter).click()
  await phone.page.getByRole('button', { name: '提交答案' }).click()
}

async function handIn(phone: Phone): Promise<void> {
  await phone.page.getByRole('button', { name: '交卷' }).click()
  await phone.page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
}

/** A link opens the card in place of the page on top, whatever is under way there. */
const leaveForCard = (phone: Phone) =>
  phone.open(`pages3/questionCard/questionCard?id=${nursingProcess}&title=护理程序`)

test('practice: every answer is judged, and waits on the phone until it is handed in', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '1').click()

  await page.getByRole('button', { name: '提交答案' }).click()
  await phone.says('请选择答案')
  await option(phone, 'A').click()
  await option(phone, 'B').click()
  await page.getByRole('button', { name: '提交答案' }).click()
  await expect(page.getByText('我的答案：B')).toBeVisible()

  await page.getByRole('button', { name: '下一题' }).click()
  await option(phone, 'A').click()
  await page.getByRole('button', { name: '提交答案' }).click()
  await expect(option(phone, 'A').getByAltText('错误')).toBeVisible()
  await expect(option(phone, 'C').getByAltText('正确')).toBeVisible()

  // The phone closes the app, and the person opens it again.
  await phone.restart()
  await openCard(phone)
  await box(phone, '2 继续').click()
  await expect(page.getByText('我的答案：A')).toBeVisible()
  await handIn(phone)
  await expect(page.getByText('正确率: 50%')).toBeVisible()
  await page.getByRole('button', { name: '继续练习' }).click()
  await expect(page.getByText('共计12道，对1道，错1道，未做10道，正确率50.00%')).toBeVisible()
})

test('a short answer is kept as it was written, also after it was changed', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '12').click()
  await page.getByRole('textbox').fill('  ')
  await page.getByRole('button', { name: '确定' }).click()
  await phone.says('请填写内容后再确认！')
  await page.getByRole('textbox').fill('一个看人，一个看病')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('参考答案：')).toBeVisible()
  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByRole('textbox').fill('一个看人的反应，一个看病')
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByRole('button', { name: '答题卡' }).click()
  await box(phone, '12 继续').click()
  await expect(page.getByText('一个看人的反应，一个看病')).toBeVisible()

  // What is not confirmed waits in its box, even when the phone closes the app.
  await page.getByRole('button', { name: '编辑' }).click()
  await page.getByRole('textbox').fill('前者看人')
  await phone.restart()
  await openCard(phone)
  await box(phone, '12 继续').click()
  await expect(page.getByRole('textbox')).toHaveValue('前者看人')
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('参考答案：')).toBeVisible()
})

test('questions that do not come can be asked for again', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await phone.order({ path: 'third/exam/exams', fail: 'drop' })
  await phone.do('openPage', `pages3/examDetail/examDetail?chapter_id=${nursingProcess}`)
  await page.getByRole('button', { name: '重新加载' }).click()
  await expect(option(phone, 'A')).toBeVisible()
})

test('an exam runs against the clock, goes on where it was left, and is handed in once', async ({
  phone,
  page,
}) => {
  await page.clock.install()
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await filter(phone, '模式', '考试').click()
  await expect(page.getByText('共计12道，未做12道')).toBeVisible()
  await box(phone, '1').click()
  await option(phone, 'A').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  await expect(page.getByText('正确答案')).toBeHidden()
  await page.clock.runFor('02:05')
  await page.getByRole('button', { name: '下一题' }).click()
  await page.clock.runFor(400)
  // The order of the taps doesn't matter.
  for (const letter of 'EBD') await option(phone, letter).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('第4/12题')).toBeVisible()

  await phone.restart()
  await openCard(phone)
  await expect(page.getByText('共计12道，未做10道')).toBeVisible()
  await page.getByRole('button', { name: '重做' }).click()
  await page.getByRole('button', { name: '取消' }).click()
  await box(phone, '1').click()
  await expect(page.getByText(/^00:0[2-9]:/)).toBeVisible() // a slow machine needs minutes, too
  await expect(option(phone, 'A')).toHaveClass('chosen')
  // A changed answer stays in view.
  await option(phone, 'B').click()
  await page.clock.runFor(500)
  await expect(page.getByText('第1/12题')).toBeVisible()

  await phone.order({ path: 'third/exam/examination', fail: 'drop' })
  await handIn(phone)
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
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
  const touch = await finger(page)
  await touch('touchStart', 330)
  await touch('touchMove', 250)
  await page.clock.runFor(250)
  await touch('touchMove', 100)
  await touch('touchEnd')
  await expect(page.getByText('第3/12题')).toBeVisible()
})

test('after an exam the wrong questions lead to their analysis', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openCard(phone)
  await filter(phone, '模式', '考试').click()
  await filter(phone, '错题', '错题').click()
  await box(phone, '9').click()
  await expect(page.getByText('我的答案：D')).toBeVisible()
  await expect(page.getByText('第4/4题')).toBeVisible()
  await expect(page.getByRole('button', { name: '交卷' })).toBeHidden()
})

test('a question leaves the wrong book by hand, or by a right answer', async ({ phone, page }) => {
  const year = new Date().getFullYear()
  await phone.start({ as: 'student' })
  await openCard(phone, 'errorQuestionCard', `&theYear=${year}`)
  await expect(page.getByText(/^共计3道/)).toBeVisible()
  await box(phone, '3').click()
  await page.getByRole('button', { name: '消错' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('第1/2题')).toBeVisible()
  await expect(page.getByText('7.关于护理目标的陈述，正确的有')).toBeVisible()

  await page.getByRole('button', { name: '答题卡' }).click()
  await expect(page.getByText(/^共计2道/)).toBeVisible()
  await filter(phone, '消错', '自动').click()
  await box(phone, '9').click()
  await option(phone, 'B').click()
  await page.getByRole('button', { name: '提交答案' }).click()
  await handIn(phone)
  await page.getByRole('button', { name: '继续练习' }).click()
  await expect(page.getByText(/^共计1道/)).toBeVisible()
})

test('memorising shows every answer, and what was practised', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openCard(phone, 'collectQuestionCard', '')
  await box(phone, '4').click()
  await option(phone, 'C').click()
  await page.getByRole('button', { name: '提交答案' }).click()
  await page.getByRole('button', { name: '答题卡' }).click()
  await filter(phone, '模式', '背题').click()
  await box(phone, '4 继续').click()
  await expect(page.getByText('我的答案：C')).toBeVisible()
  await page.getByRole('button', { name: '下一题' }).click()
  await expect(page.getByText('正确答案：A,B,D,E')).toBeVisible()
  await expect(page.getByRole('button', { name: '提交答案' })).toBeHidden()
})

test('the daily basics: a set, its result and its analysis', async ({ phone, page }) => {
  const today = new Date().toLocaleDateString('sv') // 2027-01-31
  await phone.start({ as: 'newcomer' })
  await phone.do('openPage', `pages3/everyBasic/everyBasic?type=0&day=${today}`)
  await page.getByRole('button', { name: '交卷' }).click()
  await phone.says('请至少完成一题再提交！')
  await option(phone, 'A').click()
  await expect(page.getByText('第2/5题')).toBeVisible()
  await phone.restart()
  await phone.do('openPage', `pages3/everyBasic/everyBasic?type=0&day=${today}`)
  await expect(page.getByText('第2/5题')).toBeVisible()
  await handIn(phone)
  await page.getByRole('button', { name: '查看解析' }).click()
  await expect(page.getByText('我的答案：A')).toBeVisible()
})

test('answers belong to a person: another one on this phone sees none', async ({ phone, page, context }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '1').click()
  await option(phone, 'B').click()
  await page.getByRole('button', { name: '提交答案' }).click()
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
  await box(phone, '1').click()
  await option(phone, 'B').click()
  await page.getByRole('button', { name: '提交答案' }).click()
  const grade = await phone.hold('third/exam/practise')
  await handIn(phone)
  await phone.do('openPage', 'pages/set/set')
  await grade()
  await expect(phone.screen('pages/set/set')).toBeVisible()
  await page.goBack()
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
  await page.getByRole('button', { name: '提交答案' }).click()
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
  await page.getByRole('button', { name: '答题卡' }).click()
  await answer(phone, '2', 'C')
  await page.getByRole('button', { name: '下一题' }).click()
  await page.getByRole('button', { name: '收藏' }).click()
  await page.getByRole('button', { name: '答题卡' }).click()
  await filter(phone, '收藏', '已收藏').click()
  await expect(page.getByText(/^共计1道/)).toBeVisible()
  await answer(phone, '3 继续', 'A')
  await handIn(phone)
  await page.getByRole('button', { name: '继续练习' }).click()
  await filter(phone, '收藏', '全部').click()
  await expect(page.getByText(/^共计12道，.*未做9道/)).toBeVisible()
})

test('an exam is handed in with what was chosen and not confirmed, and opens its result though the reply got lost', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await filter(phone, '模式', '考试').click()
  await box(phone, '3').click()
  await option(phone, 'A').click()
  await expect(page.getByRole('button', { name: '确认' })).toBeVisible()
  const sent = page.waitForRequest('**/exam/examination')
  await phone.loseReply('third/exam/examination')
  await handIn(phone)
  expect((await sent).postDataJSON()).toMatchObject({ exams: [{ answer: 'A' }] })
  await expect(page.getByText('正确率: 0%')).toBeVisible()
})

test('what is chosen and not confirmed outlives a look at the card; what is taken back is no answer', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '1').click()
  await option(phone, 'B').click()
  await page.getByRole('button', { name: '答题卡' }).click()
  await box(phone, '1 继续').click()
  await page.getByRole('button', { name: '提交答案' }).click()
  await expect(page.getByText('我的答案：B')).toBeVisible()
  await page.getByRole('button', { name: '答题卡' }).click()

  await filter(phone, '模式', '考试').click()
  for (const question of ['3', '7']) {
    await box(phone, question).click()
    await option(phone, 'A').click()
    await page.getByRole('button', { name: '答题卡' }).click()
  }
  await box(phone, '3').click()
  await option(phone, 'A').click()
  const sent = page.waitForRequest('**/exam/examination')
  await handIn(phone)
  expect((await sent).postDataJSON()).toMatchObject({ exams: [{ id: 101110007, answer: 'A' }] })
})

test('an exam on its way is not handed in again, and what is done stays done for who goes on', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await filter(phone, '模式', '考试').click()
  await box(phone, '1').click()
  await option(phone, 'B').click()
  const answer = await phone.hold('third/exam/examination')
  let sent = 0
  page.on('request', request => (sent += Number(request.url().endsWith('exam/examination'))))
  await handIn(phone)
  await leaveForCard(phone)
  await filter(phone, '模式', '考试').click()
  await box(phone, /^1\b/).click()
  await expect(page.getByText('正在加载')).toBeVisible()
  await answer()
  // The next exam begins without answers.
  await expect(page.getByText('正在加载')).toBeHidden()
  await page.getByRole('button', { name: '交卷' }).click()
  await phone.says('请至少完成一题再提交！')
  expect(sent).toBe(1)
})

test('a mark is not taken back by the next tap when its reply got lost, or another phone has set it', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await phone.do('openPage', `pages3/examDetail/examDetail?chapter_id=${nursingProcess}`)
  const star = phone.screen('pages3/examDetail/examDetail').getByRole('button', { name: '收藏' })
  await phone.loseReply('examCollect/collect')
  await star.click()
  await phone.says('网络不稳定，请重试')
  await star.click()
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)
  await phone.restart()
  await phone.do('openPage', `pages3/examDetail/examDetail?chapter_id=${nursingProcess}`)
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)

  // Another phone marks it right before the tap.
  await star.click()
  await expect(star.locator('img')).not.toHaveAttribute('src', /-on/)
  const markTwice = async (route: Route) => {
    await route.fetch()
    await route.continue()
  }
  await page.route('**/examCollect/collect', markTwice, { times: 1 })
  await star.click()
  await phone.says('收藏成功')
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)
  await phone.restart()
  await phone.do('openPage', `pages3/examDetail/examDetail?chapter_id=${nursingProcess}`)
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)
})

test('whoever answers stays where they are while the network is gone', async ({ phone, page }) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await filter(phone, '模式', '考试').click()
  await box(phone, '1').click()
  await page.getByRole('button', { name: '收藏' }).click()
  await phone.says('收藏成功')
  await phone.do('cutNetwork', true)
  await page.getByRole('button', { name: '收藏' }).click()
  await phone.says('网络不稳定，请重试')
  await option(phone, 'B').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  // Also on a page over the exam: it would be closed with it.
  await phone.do('openPage', 'pages/feedback/feedback')
  await page.goBack()
  await page.getByRole('button', { name: '答题卡' }).click()
  await filter(phone, '收藏', '已收藏').click()
  await expect(page.getByText('加载失败')).toBeVisible()
  await filter(phone, '收藏', '全部').click()
  await expect(page.getByText('共计12道，未做11道')).toBeVisible()
  await box(phone, '2 继续').click()
  await expect(page.getByText('第2/12题')).toBeVisible()
  await handIn(phone)
  await phone.says('网络不稳定，请重试')
  await phone.do('cutNetwork', false)
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('正确率: 100%')).toBeVisible()
})

test('questions follow the finger, and go round in a circle', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openCard(phone, 'graspQuestionCard', '')
  await box(phone, '1').click()
  await expect(page.getByText('第1/3题')).toBeVisible()
  const touch = await finger(page)
  async function swipe(from: number, to: number, toY = 400): Promise<void> {
    await touch('touchStart', from)
    for (let step = 1; step <= 6; step++)
      await touch('touchMove', from + ((to - from) * step) / 6, 400 + ((toY - 400) * step) / 6)
    await touch('touchEnd')
  }

  await swipe(300, 80)
  await expect(page.getByText('第2/3题')).toBeVisible()
  await swipe(300, 270, 100) // up the page
  await expect(page.getByText('第2/3题')).toBeVisible()
  await swipe(80, 300)
  await page.getByRole('dialog', { name: '' }).getByText('知道了').click()
  await swipe(80, 300)
  await expect(page.getByText('第3/3题')).toBeVisible()
  await expect(page.getByText('已经是最后一题了')).toBeVisible()
})

test('pictures and films open over their question, and the film asked for last is the one that plays', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openCard(phone)
  await box(phone, '4').click()
  await page.getByRole('button', { name: '查看图片' }).click()
  await page.locator('.van-image-preview').tap()
  await expect(page.locator('.van-image-preview')).toBeHidden()

  await page.getByRole('button', { name: '答题卡' }).click()
  await box(phone, '9').click()
  const film = page.getByRole('button', { name: '查看视频' })
  const late = { lists: [{ PlayURL: '/service/media/late.mp4' }] }
  await phone.order({ path: 'index/exam/video_auth', reply: { data: late } })
  const give = await phone.hold('index/exam/video_auth')
  await film.click()
  await page.getByRole('button', { name: '关闭' }).click()
  await film.click()
  await expect(page.locator('video')).toHaveAttribute('src', '/service/media/lesson.mp4')
  await give()
  await expect(page.locator('video')).toHaveAttribute('src', '/service/media/lesson.mp4')
  await page.goBack()
  await expect(page.locator('video')).toBeHidden()
  await expect(page.getByText('第9/12题')).toBeVisible()
})

test('markup in a question is shown as far as it is harmless; formulas are typeset from their text', async ({
  phone,
  page,
}) => {
  const question = { sort: 1, type: 1, answer: 'A', star: 3 }
  const markup = 'PaO<sub>2</sub>正常值<img src=x onerror="document.title=\'hacked\'">'
  const lists = [
    { ...question, id: 1, name: markup, option: [{ name: 'A', value: 'A', text: '血压<90mmHg' }] },
    {
      ...question,
      id: 2,
      name: '\\frac{1}{2}',
      latex: 1,
      option: [{ name: 'A', value: 'A', text: '<b>x</b>' }],
    },
  ]
  const chapter = { id: nursingProcess, name: '护理程序', course_id: 101 }
  await phone.start({ as: 'newcomer' })
  await phone.order({ path: 'third/exam/exams', reply: { data: { chapter, lists } } })
  await phone.do('openPage', `pages3/examDetail/examDetail?chapter_id=${nursingProcess}`)
  const current = phone.screen('pages3/examDetail/examDetail').locator('.slot.current')
  await expect(current.locator('sub')).toHaveText('2')
  await expect(current.getByText('血压<90mmHg')).toBeVisible()
  await page.getByRole('button', { name: '下一题' }).click()
  await expect(current.locator('.question-stem .katex')).toBeVisible()
  await expect(current.locator('.option-list b')).toHaveCount(0)
  expect(await page.title()).not.toBe('hacked')
})
