import { expect, test, type Phone } from '../phone'
import { answer, box, filter, nursingProcess, openCard, openExam, tap } from '../questionCard'

const card = 'pages3/questionCard/questionCard'

/** The boxes of the card that can be seen: "3 wrong, 5 wrong". */
const boxes = (phone: Phone) =>
  phone.page
    .locator('.page[data-top] .answer-sheet button')
    .evaluateAll(all => all.map(box => `${box.textContent!.trim()} ${box.className}`).join(', '))

test('a chapter opens from the home tab, shows what is done, and opens any question', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await page.getByRole('dialog').locator('.van-icon').click() // an advertisement
  await page.getByText('基础护理知识和技能').click()
  await page.getByText('护理程序', { exact: true }).click()
  await expect(page.getByRole('heading', { name: '护理程序' })).toBeVisible()
  await expect(page.getByText('共计12道，对2道，错4道，未做6道，正确率33.33%')).toBeVisible()

  await filter(phone, '错题', '错题').click()
  expect(await boxes(phone)).toBe('3 wrong, 5 wrong, 7 wrong, 9 wrong')
  await box(phone, '5').click()
  await expect(phone.screen('pages3/examDetail/examDetail')).toBeVisible()
  await phone.goBack()

  await tap(phone, '重做')
  await expect(page.getByText('共计4道，对0道，错0道，未做4道，正确率0%')).toBeVisible()
  await filter(phone, '错题', '全部').click()
  await expect(page.getByText('共计12道，对2道，错0道，未做10道，正确率100.00%')).toBeVisible()
})

test('the card shows what the filters say now, however late the replies come', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openCard(phone)
  const bring = await phone.hold('third/exam/index')
  await filter(phone, '掌握', '已掌握').click()
  await filter(phone, '掌握', '未掌握').click()
  await expect(page.getByText(/^共计9道/)).toBeVisible()
  await bring()
  await expect(page.getByText(/^共计9道/)).toBeVisible()

  await phone.order({ path: 'third/exam/index', fail: 'drop' })
  await filter(phone, '掌握', '全部').click()
  await tap(phone, '重新加载')
  await expect(page.getByText(/^共计12道/)).toBeVisible()
})

test('the filters make room while the card is scrolled', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', `${card}?id=1012&title=循环系统`)
  await box(phone, '100').scrollIntoViewIfNeeded()
  await tap(phone, '展开筛选')
  await expect(filter(phone, '模式', '考试')).toBeInViewport()
  await expect(page.getByRole('button', { name: '展开筛选' })).toBeHidden()
})

test('what is answered and marked shows on the card on returning, and in its book at once', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await openCard(phone)
  await answer(phone, '6', 'C')
  await tap(phone, '收藏')
  await phone.says('收藏成功')
  await phone.goBack()
  await tap(phone, '重做')
  await tap(phone, '取消')
  await expect(page.getByRole('button', { name: '6 继续' })).toHaveClass('right')
  await filter(phone, '收藏', '已收藏').click()
  await expect(page.getByText('共计5道，对2道，错2道，未做1道，正确率50.00%')).toBeVisible()

  const book = 'pages3/questionCard/collectQuestionCard'
  await phone.do('openPage', `${book}?id=${nursingProcess}`)
  await expect(phone.screen(book).getByRole('button', { name: '6', exact: true })).toBeVisible()
})

test('an exam result leads to its wrong questions on the card', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await openExam(phone)
  await expect(page.getByText('共计12道，对5道，错4道，未做3道，正确率55.56%')).toBeVisible()

  // The result stands where the exam page stood.
  await box(phone, '1').click()
  await phone.open(`pages3/examinationResult/examination1Result?result_id=1&chapter_id=${nursingProcess}`)
  await expect(page.getByText('正确率: 55.6%')).toBeVisible()
  await expect(page.getByText('用时6分钟，全部考生作答1287次，及格率72.4%')).toBeVisible()
  await expect(page.locator('dl', { hasText: '总题数' })).toHaveText(/12.*5.*4.*3/)

  await tap(phone, '查看错题')
  await expect(page.getByText(/^共计4道/)).toBeVisible()
  expect(await boxes(phone)).toBe('3 wrong, 5 wrong, 7 wrong, 9 wrong')
  expect(await phone.stored('isCommit')).toBe(false)
})

test('a result that did not arrive can be asked for again', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.order({ path: 'third/note/examination_fruit', fail: 'drop' })
  await phone.do('openPage', 'pages3/examinationResult/noteExaminationResult?result_id=5')
  await tap(phone, '重新加载')
  await expect(page.getByText('考试耗时：10分钟')).toBeVisible()
})

test('a chapter and a book without any question are empty, and not lost', async ({ phone }) => {
  await phone.start({ as: 'student' })
  for (const [path, opened, empty] of [
    ['third/exam/index', `pages3/questionCard/questionCard?id=${nursingProcess}`, '共计0道'],
    ['third/record/index', 'pages3/jacket/jacket', '错题数量：0题'],
  ] as const) {
    await phone.order({ path, reply: { data: [] } }) // the service's word for nothing at all
    await phone.do('openPage', opened)
    await expect(phone.screen(opened.split('?')[0]!).getByText(empty)).toBeVisible()
  }
})
