import type { Route } from '@playwright/test'
import { expect, test } from '../phone'
import { box, finger, nursingProcess, openCard, openQuestions, option, tap } from '../questionCard'

test('questions that do not come can be asked for again', async ({ phone }) => {
  await phone.start({ as: 'newcomer' })
  await phone.order({ path: 'third/exam/exams', fail: 'drop' })
  await openQuestions(phone)
  await tap(phone, '重新加载')
  await expect(option(phone, 'A')).toBeVisible()
})

test('a page whose chapter has no questions says so, and closes', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  for (const [path, opened] of [
    ['third/exam/exams', 'pages3/examDetail/examDetail'],
    ['index/exam/exams', 'pages1/topic_list/practice'],
  ] as const) {
    await phone.order({ path, reply: { data: [] } }) // the service's word for nothing at all
    await phone.do('openPage', `${opened}?course_id=101&chapter_id=${nursingProcess}`)
    await expect(page.getByText('该试卷暂无试题,请等待老师上传试题')).toBeVisible()
    await tap(phone, '确定')
    await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  }
})

test('a mark is not taken back by the next tap when its reply got lost, or another phone has set it', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'newcomer' })
  await openQuestions(phone)
  const star = phone.screen('pages3/examDetail/examDetail').getByRole('button', { name: '收藏' })
  await expect(star).toBeVisible()
  await phone.loseReply('examCollect/collect')
  await phone.order({ path: 'third/exam/exams', fail: 'drop', times: 2 }) // which would tell how the mark stands
  await star.click()
  await phone.says('网络不稳定，请重试')
  await star.click()
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)
  await phone.restart()
  await openQuestions(phone)
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)

  await phone.loseReply('examCollect/collect')
  await star.click()
  await expect(star.locator('img')).not.toHaveAttribute('src', /-on/)

  // Another phone marks it right before the tap.
  const markTwice = async (route: Route) => {
    await route.fetch()
    await route.continue()
  }
  await page.route('**/examCollect/collect', markTwice, { times: 1 })
  await star.click()
  await phone.says('收藏成功')
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)

  // A service may say the same whichever way it has turned the mark.
  await star.click()
  await expect(star.locator('img')).not.toHaveAttribute('src', /-on/)
  const sayBoth = async (route: Route) => {
    const response = await route.fetch()
    await route.fulfill({ response, json: { ...(await response.json()), msg: '收藏/取消收藏成功' } })
  }
  await page.route('**/examCollect/collect', sayBoth)
  await star.click()
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)
  await phone.restart()
  await openQuestions(phone)
  await expect(star.locator('img')).toHaveAttribute('src', /-on/)
})

test('questions follow the finger, and go round in a circle', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openCard(phone, 'graspQuestionCard', '')
  await box(phone, '1').click()
  await expect(page.getByText('第1/3题')).toBeVisible()
  const touch = await finger(phone)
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
  await tap(phone, '查看图片')
  await page.locator('.van-image-preview').tap()
  await expect(page.locator('.van-image-preview')).toBeHidden()

  await tap(phone, '答题卡')
  await box(phone, '9').click()
  const film = page.getByRole('button', { name: '查看视频' })
  const late = { lists: [{ PlayURL: '/service/media/late.mp4' }] }
  await phone.order({ path: 'index/exam/video_auth', reply: { data: late } })
  const give = await phone.hold('index/exam/video_auth')
  await film.click()
  await tap(phone, '关闭')
  await film.click()
  await expect(page.locator('video')).toHaveAttribute('src', '/service/media/lesson.mp4')
  await give()
  await expect(page.locator('video')).toHaveAttribute('src', '/service/media/lesson.mp4')
  await phone.goBack()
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
  await openQuestions(phone)
  const current = phone.screen('pages3/examDetail/examDetail').locator('.slot.current')
  await expect(current.locator('sub')).toHaveText('2')
  await expect(current.getByText('血压<90mmHg')).toBeVisible()
  await tap(phone, '下一题')
  await expect(current.locator('.question-stem .katex')).toBeVisible()
  await expect(current.locator('.option-list b')).toHaveCount(0)
  expect(await page.title()).not.toBe('hacked')
})
