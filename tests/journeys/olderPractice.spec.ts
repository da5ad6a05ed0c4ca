import type { Page } from '@playwright/test'
import { choice, expect, test, type Phone } from '../phone'
import { confirm } from '../questionCard'

const practice = 'pages1/topic_list/practice'
const examination = 'pages1/topic_list/examination'
const chapter = 'course_id=101&chapter_id=10111'

/** The question in view of the page on top. */
const question = (page: Page) => page.locator('.page[data-top] .slot.current')
const option = (page: Page, text: string) => choice(question(page), text)
const tool = (page: Page, name: string) => page.locator('.page[data-top] .tool-bar').getByText(name)

async function startWith({ page }: Phone): Promise<void> {
  await page.addInitScript(() => localStorage.setItem('lianxipop', 'true'))
}

test('a chapter is practised on two phones, and handed in once', async ({ phone, page }) => {
  test.slow() // the app starts twice
  await startWith(phone)
  await phone.start({ as: 'student' })
  // Nobody waits for the copy of earlier answers, and what it brings replaces nothing.
  const exams = [
    { id: 101110001, answer: 'A' },
    { id: 101110002, answer: 'C' },
  ]
  await phone.doElsewhere('cache/practice_action', { chapter_id: 10111, exams })
  const copy = await phone.hold('index/cache/practice')
  await phone.open(`${practice}?${chapter}`)
  await option(page, '系统论').click()
  await expect(question(page).getByText('【解析】')).toBeVisible()
  await copy()
  await expect
    .poll(async () => (await phone.stored('examCache1001')) as object)
    .toMatchObject({ practice: [{ lists: [{ answer: 'B' }, { answer: 'C' }] }] })
  await tool(page, '下一题').click()
  await expect(question(page).getByText('正确答案：C')).toBeVisible()
  await phone.goBack()
  // What this phone knows is there at once.
  const copyAgain = await phone.hold('index/cache/practice')
  await phone.open(`${practice}?${chapter}`)
  await expect(question(page).getByText('正确答案：C')).toBeVisible()
  await copyAgain()
  await phone.goBack()

  const other = await phone.another()
  await startWith(other)
  await other.start({ as: 'student' })
  await other.open(`${practice}?${chapter}`)
  await expect(question(other.page)).toContainText('2.病人')
  await tool(other.page, '下一题').click()
  await option(other.page, '血压160').click()
  await question(other.page).getByRole('button', { name: '确认' }).click()
  await tool(other.page, '提交').click()
  await other.order({ path: 'index/exam/practise_action', fail: 'drop' })
  await confirm(other)
  await other.says('网络不稳定，请重试')
  const answer = await other.hold('index/exam/practise_action')
  const sent = other.page.waitForRequest(/practise_action/)
  await confirm(other)
  expect(((await sent).postDataJSON() as { exams: unknown[] }).exams).toHaveLength(3)
  // What is under way can't be called off.
  await expect(other.page.getByRole('button', { name: '取消' })).toBeDisabled()
  await other.goBack()
  await answer()
  await expect(other.screen('pages1/topic_list/practice_result')).toBeVisible()

  await other.open(`${practice}?${chapter}&curExcamId=101110003`)
  await expect(question(other.page)).toContainText('3.下列资料')
  await expect(question(other.page).getByText('【解析】')).toBeHidden()
  await other.page.context().close()
})

test('answers that come late do not take an error report to another question', async ({ phone, page }) => {
  await startWith(phone)
  await phone.start({ as: 'student' })
  const exams = [1, 2, 3].map(number => ({ id: 101110000 + number, answer: 'A' }))
  await phone.doElsewhere('cache/practice_action', { chapter_id: 10111, exams })
  const copy = await phone.hold('index/cache/practice')
  await phone.open(`${practice}?${chapter}`)
  await tool(page, '纠错').click()
  const report = page.getByPlaceholder('请说明具体的错误答案和内容')
  await report.fill('系统论有误')
  await copy()
  await expect(question(page)).toContainText('1.在护理程序')
  await expect(report).toHaveValue('系统论有误')
})

test('an exam goes on with its time after the app was killed, and its wrong questions are trained', async ({
  phone,
  page,
}) => {
  await startWith(phone)
  await phone.start({ as: 'student' })
  const exams = [{ id: 101110002, answer: 'C' }]
  await phone.doElsewhere('cache/examination_action', { chapter_id: 10111, exams, exam_time: 95 })
  await phone.open(`${examination}?${chapter}`)
  await expect(page.getByText('00:01:')).toBeVisible()
  await option(page, '人的基本需要').click()
  await option(page, '信息交流论').click()
  await expect(question(page).getByText('【解析】')).toBeHidden()
  await phone.restart()

  await phone.open(`${examination}?${chapter}`)
  await expect(question(page)).toContainText('2.病人')
  await tool(page, '提交').click()
  await expect(page.getByText('已浏览题目中有未答题，是否提交？')).toBeVisible()
  const sent = page.waitForRequest(/exam_action/)
  await confirm(phone)
  expect((await sent).postDataJSON()).toMatchObject({
    exams: expect.arrayContaining([
      { id: 101110001, answer: 'C' },
      { id: 101110002, answer: 'C' },
    ]) as unknown,
  })

  await page.getByRole('button', { name: '查看解析' }).click()
  await expect(question(page).getByText('我的答案：C')).toBeVisible()
  await tool(page, '只看错题').click()
  await phone.goBack()
  await page.getByText('立即训练').click()
  await question(page).getByRole('radio').nth(1).click()
  await tool(page, '提交').click()
  await confirm(phone)
  await expect(page.getByText('您在本次强化训练考试中获得的分数是:')).toBeVisible()
})

test('what is chosen or written and not confirmed is handed in, unless another phone was quicker', async ({
  phone,
  page,
}) => {
  await startWith(phone)
  await phone.start({ as: 'student' })
  const known = phone.replied('third/exam/index')
  await phone.open(`${practice}?${chapter}&curExcamId=101110003`)
  await known
  await question(page).getByRole('checkbox').first().click()
  await phone.goBack()
  const exams = [{ id: 101110003, answer: 'B,D,E' }]
  await phone.doElsewhere('exam/practise_action', { chapter_id: 10111, exams })

  // This phone hears of it only when it hands in.
  await phone.order({ path: 'third/exam/index', fail: 'drop' })
  const lost = page.waitForEvent('requestfailed', asked => asked.url().includes('third/exam/index'))
  await phone.open(`${practice}?${chapter}&curExcamId=101110012`)
  await lost
  await question(page).getByRole('textbox').fill('一个看人，一个看病')
  await tool(page, '提交').click()
  const sent = page.waitForRequest(/practise_action/)
  await confirm(phone)
  expect((await sent).postDataJSON()).toMatchObject({ exams: [{ answer: '一个看人，一个看病' }] })
})

test('a question that is answered rightly or taken out leaves the older book', async ({ phone, page }) => {
  await startWith(phone)
  await phone.start({ as: 'student' })
  const book =
    'pages1/errQuestion/errRedo?course_id=0&chapter_id=0&type=1&title=错题&titles=全部错题&typeindex=1'
  await phone.open(book)
  const screen = phone.screen('pages1/errQuestion/errRedo')
  await expect(screen.getByText('共4题')).toBeVisible()
  await screen.getByText('自动删除').click()
  const answer = page.waitForRequest(/wrong_action/)
  await option(page, '肥皂水').click()
  expect((await answer).postDataJSON()).toMatchObject({ answer: 'C', status: 1 })
  await tool(page, '上一题').click()
  await phone.says('已经是第一题了')

  // It has left already; the next one takes its place.
  await tool(page, '删除').click()
  await confirm(phone, '删除')
  await expect(screen.getByText('共3题')).toBeVisible()
  await tool(page, '删除').click()
  await confirm(phone, '删除')
  await expect(screen.getByText('共2题')).toBeVisible()
  await phone.restart()
  await phone.open(book)
  await expect(screen.getByText('共2题')).toBeVisible()
})
