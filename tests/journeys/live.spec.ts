import type { Page } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

const list = 'pages2/liveList/liveList'

const film = (page: Page) =>
  page.locator('.page[data-top] video').evaluate((video: HTMLVideoElement) => video.currentTime)

async function enter(phone: Phone, name: string): Promise<void> {
  await phone.do('openPage', `${list}?current=0`)
  await phone.screen(list).getByText(name).click()
  await expect(phone.screen('pages2/liveDetail/liveDetail')).toBeVisible()
}

async function say(phone: Phone, text: string): Promise<void> {
  const box = phone.page.getByLabel('评论', { exact: true })
  await box.fill(text)
  await box.press('Enter')
}

test('people in a live room hear each other; the teacher deletes what is said, and mutes all', async ({
  phone,
  page,
}) => {
  test.slow() // two phones
  await phone.start({ as: 'student' })
  const teacher = await phone.another()
  await teacher.start({ as: 'teacher' })
  await enter(phone, '晚间答疑')
  await enter(teacher, '晚间答疑')
  await expect.poll(() => film(page)).toBeGreaterThan(0.5)

  // Somebody who is back before leaving has ended is in the room all the same.
  const leave = await phone.hold('messaging/quitGroup', { isHeard: false })
  await phone.goBack()
  await phone.screen(list).getByText('晚间答疑').click()
  await expect(page.getByText('在线人数：330人')).toBeVisible()
  await leave()

  const question = "滴速 <b>怎么算</b>？it's 15 \\ 20"
  await say(phone, question)
  await expect(teacher.page.getByText(question)).toBeVisible()
  await say(teacher, '看第三页')
  await expect(page.getByText('看第三页')).toBeVisible()

  const muting = teacher.page.getByRole('switch').first()
  await expect(muting).toBeVisible()
  await teacher.page.getByText(question).click()
  await teacher.page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText(question)).toBeHidden()
  await expect(teacher.page.getByText(question)).toBeHidden()
  await expect(page.getByText('看第三页')).toBeVisible()

  await muting.click()
  await teacher.says('设置成功')
  await say(phone, '还有一个问题')
  await expect(page.getByText('当前已关闭评论功能')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByLabel('评论', { exact: true })).toHaveValue('还有一个问题')
  await muting.click()
  await expect(muting).not.toBeChecked()
  await page.getByLabel('评论', { exact: true }).press('Enter')
  await expect(teacher.page.getByText('还有一个问题')).toBeVisible()
  await teacher.page.context().close()
})

test('a class is booked and given back; a recording goes on where it was left', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', `${list}?current=0`)
  const screen = phone.screen(list)
  const card = screen.locator('li', { hasText: '用药护理高频考点精讲' })
  await card.getByRole('button', { name: '立即预约' }).click()
  await phone.says('预约成功')
  await screen.getByRole('tab', { name: '我的直播' }).click()
  await screen.getByRole('tab', { name: '已预约' }).click()
  await expect(card).toContainText(/距开始：2[56]:\d\d:\d\d/)
  await expect(page.locator('.toast')).toBeHidden() // a tap that comes before it can be read isn't meant
  await card.getByRole('button', { name: '取消预约' }).click()
  await expect(card).toBeHidden()

  await screen.getByRole('tab', { name: '直播回放' }).click()
  const replay = screen.locator('li', { hasText: '第二讲' })
  await expect(replay).toContainText('已看50.00%')
  await replay.click()
  await page.getByRole('button', { name: '开始' }).click()
  await expect.poll(() => film(page)).toBeGreaterThan(156)
  await phone.goBack()
  await expect(replay).not.toContainText('已看50.00%')
  await expect(replay).toContainText('未看完')
  await screen.getByLabel('播放状态').selectOption('已看完')
  await expect(replay).toBeHidden()
  await expect(screen.getByText('第三讲')).toBeVisible()
})

test('the live web site knows who has come, and talks with its room through the app', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/web_view/about_webview?url=/pages/index/index')
  const site = page.frameLocator('.page[data-top] iframe')
  await expect(site.getByText('人在线')).toBeVisible()
  await site.getByLabel('评论').fill('老师好')
  await site.getByRole('button', { name: '发送' }).click()
  await expect(site.getByText('老师好')).toBeVisible()

  const address = await page.locator('.page[data-top] iframe').getAttribute('src')
  const told = JSON.parse(new URLSearchParams(address!.split('#/')[1]).get('prams')!) as object
  const { token } = (await phone.stored('user')) as { token: string }
  expect(told).toMatchObject({ token, path: '/pages/index/index', live_delect_ids: [] })
  await expect(page.getByText('在浏览器中打开')).not.toHaveAttribute('href', new RegExp(token))
})
