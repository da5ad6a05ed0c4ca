import type { Locator } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

const player = 'pages3/memorize/memorize'

/** Opens a question of the sample chapter with its answer shown. */
async function openQuestion(phone: Phone, n: number) {
  await phone.start({ as: 'student' })
  await phone.open(`${player}?chapter_id=10111&curId=${101110000 + n}`)
  const screen = phone.screen(player)
  const slide = screen.locator('.slot.current')
  await expect(slide.getByText(`${n}.`)).toBeVisible()
  return { screen, slide, comments: slide.locator('.comment-row') }
}
const scrollToEnd = (slide: Locator) =>
  slide.locator('.question-slide').evaluate(element => element.scrollTo(0, element.scrollHeight))

test('comments stay with their question, whatever arrives late', async ({ phone, page }) => {
  const { screen, slide, comments } = await openQuestion(phone, 2)
  await expect(comments).toHaveCount(0)
  const give = await phone.hold('third/examComment/index')
  const asked = page.waitForRequest(/examComment\/index/)
  await scrollToEnd(slide)
  await asked
  await screen.getByRole('button', { name: '上一题' }).click()
  await page.getByText('知道了').click()
  await scrollToEnd(slide)
  await expect(comments).toHaveCount(20)
  await expect(screen.getByRole('button', { name: '评论 45' })).toBeVisible()
  await give() // the other question's comments
  await expect(comments.first()).toContainText('解析讲得很清楚')

  await phone.order({ path: 'third/examComment/index', fail: 'drop' })
  await scrollToEnd(slide)
  await slide.getByText('加载失败，点击重试').click()
  await expect(comments).toHaveCount(40)
  await scrollToEnd(slide)
  await expect(comments).toHaveCount(45)
  await scrollToEnd(slide)
  await phone.says('没有更多了～')
})

test('comments load where they can be seen, else at the end of their question', async ({ phone, page }) => {
  const { screen, slide, comments } = await openQuestion(phone, 5)
  const turn = async (name: string) => {
    await screen.getByRole('button', { name }).click()
    await page.waitForTimeout(400) // a quicker tap would be dropped, and the comments have been thought of by then
    await phone.drawn()
  }
  await slide.locator('.question-slide').evaluate(element => element.scrollTo(0, 50))
  await turn('下一题')
  await turn('上一题')
  expect(await slide.locator('.question-slide').evaluate(element => element.scrollTop)).toBe(0)
  await expect(comments).toHaveCount(0)

  await page.setViewportSize({ width: 390, height: 1600 })
  await turn('下一题')
  await expect(slide.getByText('这里是一片荒草地')).toBeVisible()
  await turn('上一题')
  await expect(comments).toHaveCount(3)

  // A slide keeps its tabs for the question that comes next in it, three questions on.
  await slide.getByText('只看我的').click()
  await expect(slide.getByText('这里是一片荒草地')).toBeVisible()
  await turn('上一题')
  await expect(slide.getByRole('button', { name: '全部评论' })).toHaveAttribute('aria-pressed', 'true')
  await turn('上一题')
  await turn('上一题')
  await expect(slide.getByRole('button', { name: '只看我的' })).toHaveAttribute('aria-pressed', 'true')
})

test('a comment is written once, counted, answered and deleted', async ({ phone, page }) => {
  const { screen, slide, comments } = await openQuestion(phone, 5)
  await screen.getByText('说点什么').click()
  const text = screen.getByPlaceholder('说点什么...')
  await text.fill('第一句')
  await phone.order({ path: 'third/examComment/comment_action', fail: 'drop' })
  await screen.getByText('发送').dblclick()
  await phone.says('网络不稳定，请重试')
  await expect(text).toHaveValue('第一句')
  await screen.getByText('发送').dblclick()
  await expect(text).toBeHidden()
  await scrollToEnd(slide)
  await expect(comments).toHaveCount(4)

  const own = comments.filter({ hasText: '第一句' })
  await own.getByText('回复').click()
  await screen.getByRole('switch').click()
  await text.fill('说得对')
  await screen.getByText('发送').click()
  await expect(own.getByText('隐藏1条评论')).toBeVisible()
  await expect(comments.filter({ hasText: '说得对' })).toContainText('匿名用户')

  await own.getByRole('button', { name: '更多' }).click()
  await page.getByText('删除', { exact: true }).click()
  await page.getByRole('dialog').getByText('确定', { exact: true }).click()
  await expect(comments).toHaveCount(3)
  await expect(screen.getByRole('button', { name: '评论 3' })).toBeVisible()
})

test('what is written without a network waits for its question to be opened again', async ({ phone }) => {
  const { screen } = await openQuestion(phone, 5)
  const text = screen.getByPlaceholder('说点什么...')
  await screen.getByText('说点什么').click()
  await text.fill('夜班写的')
  await phone.do('cutNetwork', true)
  await screen.getByText('发送').click()
  await phone.says('网络不稳定，请重试')

  await phone.restart()
  await phone.open(`${player}?chapter_id=10111&curId=101110005`)
  await screen.getByText('说点什么').click()
  await expect(text).toHaveValue('夜班写的')
})

test('a note that was changed without a network goes on from there', async ({ phone, page }) => {
  const text = page.getByPlaceholder('写下笔记')
  const { screen } = await openQuestion(phone, 3)
  const changeNote = async () => {
    await screen.getByText('笔记', { exact: true }).click()
    await screen.getByRole('button', { name: '更多' }).last().click()
    await screen.getByText('编辑', { exact: true }).click()
  }
  await changeNote()
  await text.fill('下夜班再看一遍')
  await phone.do('cutNetwork', true)
  await page.getByText('保存').click()
  await phone.says('网络不稳定，请重试')

  await phone.restart()
  await phone.open(`${player}?chapter_id=10111&curId=101110003`)
  await changeNote()
  await expect(text).toHaveValue('下夜班再看一遍')
})

test('a comment is reported whole, with the pictures that arrived', async ({ phone, page }) => {
  const { screen, slide, comments } = await openQuestion(phone, 5)
  await screen.getByText('说点什么').click()
  await screen.getByPlaceholder('说点什么...').fill('100%对 & #1 = "A"')
  await screen.getByText('发送').click()
  await scrollToEnd(slide)
  await comments.filter({ hasText: '100%' }).getByRole('button', { name: '更多' }).click()
  await page.getByText('举报', { exact: true }).click()

  const form = phone.screen('pages3/report/report')
  await expect(form.getByText('100%对 & #1 = "A"')).toBeVisible()
  await phone.order({ path: 'index/base/upload', fail: 'drop' })
  await phone.choosePictures(2, () => form.getByRole('button', { name: '添加图片' }).click())
  await phone.says('上传失败请重试！')
  await form.getByPlaceholder('请详细填写举报说明').fill(' 广告 ')
  const sent = page.waitForRequest(/report_action/)
  await form.getByText('确认举报').click()
  await page.getByRole('dialog').getByText('确定').click()
  expect((await sent).postDataJSON()).toMatchObject({ type: 1, content: '广告', imgs: /^\/files\/\d+\.png$/ })
  await expect(screen).toBeVisible()
})

test('an error report is complete before it is sent, and stays filled in until it has arrived', async ({
  phone,
  page,
}) => {
  const { screen } = await openQuestion(phone, 1)
  await screen.getByRole('button', { name: '纠错' }).click()
  const [send, text] = [
    screen.getByText('提交', { exact: true }),
    screen.getByPlaceholder('请说明具体的错误'),
  ]
  await send.click()
  await phone.says('请选择错误类型')
  await screen.getByRole('button', { name: '解析', exact: true }).click()
  await send.click()
  await phone.says('请填写完善答案和类型')
  await text.fill('少了一个字')

  await screen.getByRole('button', { name: '添加图片' }).click()
  await phone.choosePictures(1, () => page.getByText('知道了').click())
  await phone.order({ path: 'index/talk/error_correction', reply: { code: 0, msg: '系统繁忙' } })
  await send.click()
  await phone.says('系统繁忙')
  await expect(text).toHaveValue('少了一个字')
  const sent = page.waitForRequest(/error_correction/)
  await send.click()
  expect((await sent).postDataJSON()).toMatchObject({
    exam_id: 101110001,
    label: '解析',
    content: '少了一个字',
  })
  await expect(text).toBeHidden()
  await screen.getByRole('button', { name: '纠错' }).click()
  await expect(text).toHaveValue('')
})

test('a note is written, folded when it is long, and puts its question into the noted book', async ({
  phone,
  page,
}) => {
  const { screen } = await openQuestion(phone, 1)
  const text = screen.getByPlaceholder('写下笔记')
  const openNotes = () => screen.getByText('笔记', { exact: true }).click()
  await phone.order({ path: 'third/examNote/index', fail: 'drop' })
  await openNotes()
  await screen.getByText('重新加载').click()
  await expect(screen.getByText('0 / 500')).toBeVisible()
  await screen.getByText('保存').click()
  await phone.says('请输入笔记内容')

  // What was begun waits at its question.
  await text.fill('一\n二\n三')
  await phone.goBack()
  await screen.getByRole('button', { name: '下一题' }).click()
  await openNotes()
  await expect(text).toHaveValue('')
  await phone.goBack()
  await screen.getByRole('button', { name: '上一题' }).click()
  await page.getByText('知道了').click()
  await openNotes()
  await screen.getByText('保存').dblclick()
  await expect(screen.getByText('我的笔记(1)')).toBeVisible()
  await expect(screen.getByText('三')).toBeVisible()
  await expect(screen.getByText('全文')).toBeHidden()

  await screen.getByRole('button', { name: '更多' }).click()
  await screen.getByText('编辑', { exact: true }).click()
  await expect(screen.getByText('5/500')).toBeVisible()
  await text.fill('一\n二\n三\n四')
  await screen.getByText('保存').click()
  await screen.getByText('全文').click()
  await expect(screen.getByText('折叠')).toBeVisible()

  await phone.open('pages3/note/note')
  await expect(page.getByText('笔记数量：4题')).toBeVisible()
})
