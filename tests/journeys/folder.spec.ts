import { expect, test } from '../phone'

const folder = 'pages3/jacket/jacket'
const thisYear = new Date().getFullYear()

test('only what is seen marked is deleted', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.open(`${folder}?type=1`)
  const screen = phone.screen(folder)
  await screen.getByText('批量编辑').click()
  await screen.getByRole('checkbox', { name: '专业实务' }).click()
  await expect(screen.getByText('已选5题')).toBeVisible()
  await expect(screen.getByText('基础护理知识和技能')).toBeHidden()

  // The next list does not come: nothing of the one before may be left to delete.
  await phone.order({ path: 'third/record/grasp', fail: 'drop' })
  await screen.getByRole('tab', { name: '掌握' }).click()
  await expect(screen.getByText('已选0题')).toBeVisible()
  await screen.getByText('批量删除').click()
  await expect(page.getByRole('dialog')).toBeHidden()

  await screen.getByRole('tab', { name: '收藏' }).click()
  await screen.getByText('专业实务').click()
  await screen.getByText('基础护理知识和技能').click()
  await screen.getByRole('checkbox', { name: '护理程序' }).click()
  await expect(screen.getByText('已选4题')).toBeVisible()
  await screen.getByText('批量删除').click()
  await page.getByRole('dialog').getByText('确定').click()
  await phone.says('删除成功')
  await expect(screen.getByText('1道')).toBeVisible()
})

test('wrong questions by year open the card of their chapter', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await page.getByRole('dialog', { name: '广告' }).getByLabel('关闭').click() // the advertisement
  await page.getByRole('button', { name: '错题' }).click()
  const screen = phone.screen(folder)
  await expect(screen.getByText('错题数量：4题')).toBeVisible()

  await screen.getByText(`选择年份：${thisYear}`).click()
  await expect(screen.locator('.van-picker-column__item')).toHaveCount(41)
  await screen.getByText(`${thisYear - 1}年`).click()
  await screen.getByText('取消').click()
  await screen.getByText(`选择年份：${thisYear}`).click()
  await screen.getByText('确定').click()
  await expect(screen.getByText('错题数量：4题')).toBeVisible()
  await screen.getByText(`选择年份：${thisYear}`).click()
  await screen.getByText(`${thisYear - 1}年`).click()
  await screen.getByText('确定').click()
  await expect(screen.getByText('错题数量：2题')).toBeVisible()

  await screen.getByText('专业实务').click()
  await screen.getByText('基础护理知识和技能').click()
  await screen.getByText('护理程序').dblclick()
  await expect(phone.screen('pages3/questionCard/errorQuestionCard')).toBeVisible()
  expect(await phone.query()).toEqual({ id: '10111', theYear: String(thisYear - 1) })
  await phone.goBack()
  await expect(screen.getByText('护理程序')).toBeVisible()
})

test('the notes open the noted card without a year', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.open('pages3/note/note')
  const notes = phone.screen('pages3/note/note')
  await expect(notes.getByText('笔记数量：3题')).toBeVisible()
  await notes.getByText('专业实务').click()
  await notes.getByText('基础护理知识和技能').click()
  await notes.getByText('护理程序').click()
  await expect(phone.screen('pages3/questionCard/noteQuestionCard')).toBeVisible()
  expect(await phone.query()).toEqual({ id: '10111' })
})

test('picture questions: what is locked offers ways in, and the place to go on is kept', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.open('pages3/topicCollection/topicCollection')
  await page.getByText('图说内科护理').click()
  const chapters = phone.screen('pages3/pictureQuestion/pictureQuestion')
  await chapters.getByText('影像检查').click()
  await phone.says('里面空空如也')
  await chapters.getByText('生命体征与心脏').click()
  await chapters.getByText('心脏的结构').click()
  await expect(chapters.getByText('解锁题库/课程')).toBeVisible()
  await chapters.getByRole('button', { name: '关闭' }).click()
  await chapters.getByText('体温单').click()
  await expect(phone.screen('pages3/questionCard/questionCard').getByText('体温单')).toBeVisible()
  await phone.goBack()
  await expect(chapters.getByRole('button', { name: '体温单 继续' })).toBeVisible()
})
