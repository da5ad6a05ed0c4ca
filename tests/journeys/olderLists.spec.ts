import { expect, test } from '../phone'

const flat = 'pages1/topic_list/topic_list'
const nested = 'pages1/topic_list/topic_list2'
const tree = 'pages1/topic_list/unfold_list'
const examResult = 'pages1/topic_list/exam_result'

test('a bank with sections leads down to a chapter, and to the exam that was taken of it', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.open(`${flat}?id=101`)
  const list = phone.screen(flat)
  await expect(list.getByText('循环系统疾病病人的护理')).toBeHidden()
  await list.getByText('护理基础与常见疾病').click()
  await list.getByText('基础护理知识和技能').click()

  const chapters = phone.screen(nested)
  const chooser = page.getByRole('dialog')
  await phone.order({ path: 'index/exam/get_chapter_exam_id', reply: { data: { exam_id: 66 } } })
  await chapters.getByText('护理程序').click()
  await chooser.getByText('取消').click()
  await expect(chooser).toBeHidden()

  // The record belongs to the chapter, however long it takes, and only the chapter that was tapped last opens.
  const answerBefore = await phone.hold('index/exam/get_chapter_exam_id')
  await chapters.getByText('护理程序').click()
  await chooser.getByText('考试模式').click()
  await expect(chooser).toBeHidden()
  await phone.order({ path: 'index/exam/get_chapter_exam_id', reply: { data: { exam_id: 77 } } })
  const answer = await phone.hold('index/exam/get_chapter_exam_id')
  await chapters.getByText('医院和住院环境').click()
  await answerBefore()
  await chooser.getByText('考试模式').click()
  await answer()
  await page.getByText('查看考试结果').click()
  await expect(phone.screen(examResult)).toBeVisible()
  expect(await phone.query()).toEqual({ exam_id: '77', chapter_id: '10112', course_id: '101' })
  expect(await phone.stored('course_list')).toEqual([
    { course_id: 101, chapter: { chapter_id: 1011, column_id: 10112 } },
  ])
})

test('a tree asks again for chapters that did not come, and goes on with what was tapped last', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.open(`${tree}?id=102`)
  const bank = phone.screen(tree)
  const parent = bank.getByRole('button', { name: /^妊娠/ })
  await phone.order({ path: 'index/course/chapter_exam_child', reply: { code: 0, msg: '系统繁忙' } })
  await parent.click()
  await phone.says('系统繁忙')
  await parent.click()
  await bank.getByText('分娩期妇女的护理').click()
  await page.getByRole('dialog').getByText('取消').click()
  await expect(page.getByRole('dialog')).toBeHidden()

  await bank.getByText('继续做题').click()
  await page.getByRole('dialog').getByText('练习模式').dblclick()
  await expect(phone.screen('pages1/topic_list/practice')).toBeVisible()
  expect(await phone.query()).toEqual({ course_id: '102', chapter_id: '10212' })
  await phone.goBack()
  await expect(bank).toBeVisible()
})

test('an old result leaves the exam alone that is under way; that of a submit leads on to trainings', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  const { token } = (await phone.stored('user')) as { token: string }
  const headers = { WxToken: token }
  const send = async (path: string, data: object) =>
    (await (await page.request.post(`/service/index/${path}`, { data, headers })).json()) as { data: unknown }
  const chapter_id = 10111
  const sent = await send('exam/exam_action', { chapter_id, exams: [] })
  const { exam_id } = sent.data as { exam_id: number }
  await send('cache/examination_action', { chapter_id, exams: [{ id: 1, answer: 'A' }], exam_time: 90 })
  const copy = async () => {
    const reply = await page.request.get(`/service/index/cache/examination?chapter_id=${chapter_id}`, {
      headers,
    })
    return ((await reply.json()) as { data: { lists: { exam_time: unknown } } }).data.lists
  }

  const result = phone.screen(examResult)
  await phone.open(`${examResult}?exam_id=${exam_id}&chapter_id=${chapter_id}&course_id=101`)
  await expect(result.getByText('对错明细')).toBeVisible()
  await result.getByText('立即训练').click()
  await expect(page.getByText('暂无强化训练的安排')).toBeVisible()
  await page.getByRole('dialog').getByText('确定').click()
  expect(Number((await copy()).exam_time)).toBe(90)

  await phone.open(
    `${examResult}?exam_id=${exam_id}&times=95&chapter_id=${chapter_id}&course_id=101&error_ids=[12,15]`,
  )
  await expect(result.getByText('对错明细')).toBeVisible()
  await result.getByText('立即训练').click()
  await expect(phone.screen('pages1/topic_list/intensiveTraining')).toBeVisible()
})

test('the older books show the tab that was tapped last, and lead to its questions', async ({ phone }) => {
  const books = 'pages1/errQuestion/errQuestion'
  await phone.start({ as: 'student' })
  await phone.open(books)
  const screen = phone.screen(books)
  await expect(screen.getByText('全部错题')).toBeVisible()

  const answer = await phone.hold('index/record/note')
  await screen.getByRole('tab', { name: '笔记' }).click()
  await screen.getByRole('tab', { name: '收藏' }).click()
  await expect(screen.getByText('全部收藏')).toBeVisible()
  await answer()
  await expect(screen.getByText('全部笔记')).toBeHidden()

  await screen.getByText('专业实务').click()
  await screen.getByText('基础护理知识和技能').click()
  await screen.getByText('护理程序').click()
  await expect(phone.screen('pages1/errQuestion/errRedo')).toBeVisible()
  expect(await phone.query()).toMatchObject({ chapter_id: '10111', titles: '护理程序', typeindex: '3' })
})
