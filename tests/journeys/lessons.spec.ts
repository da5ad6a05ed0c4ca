import type { Page, Route } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

const course = 'pages1/video_list/video_list?id=11004'
const chapter = 'course_id=11004&chapter_id=110041&total_length=3&node_num=9'

const film = (page: Page) => page.locator('.page[data-top] video')
const position = (page: Page) =>
  film(page).evaluate((video: HTMLVideoElement) => Math.floor(video.currentTime))
const row = (page: Page, name: string) => page.locator('.page[data-top]').getByRole('button', { name })
/** Where the phone knows somebody to be in the film that they watched last. */
const keptPlace = async (phone: Phone) =>
  ((await phone.stored('localVideoProgress')) as { seek: number }[] | null)?.[0]?.seek

test('a lesson goes on where it was left, and the catalogue knows how far it was studied', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', course)
  await row(page, '基础护理技术').click()
  await row(page, '静脉输液与输血').click()
  await expect(page.getByRole('heading', { name: '1.周围静脉输液' })).toBeVisible()
  await row(page, '输液反应的识别与处理').click()
  await expect(page.getByRole('heading', { name: '3.输液反应的识别与处理' })).toBeVisible()
  await row(page, '开始').click()
  await film(page).evaluate((video: HTMLVideoElement) => (video.currentTime = 31))
  await expect.poll(() => keptPlace(phone)).toBeGreaterThanOrEqual(31)

  await phone.goBack()
  await expect(row(page, '静脉输液与输血')).toContainText(/已学[2-9]\.\d\d%/)
  await expect(row(page, '静脉输液与输血')).toContainText('上次学习')
  await row(page, '静脉输液与输血').click()
  await expect(row(page, '上次播放')).toContainText('输液反应的识别与处理')
  await expect.poll(() => position(page)).toBeGreaterThanOrEqual(31)
})

const players = { 1: 'video_look', 2: 'video_look', 3: 'video_look_new' }
for (const [mode, route] of Object.entries(players))
  test(`the place that the service has not heard of counts, in play mode ${mode}`, async ({
    phone,
    page,
  }) => {
    await page.addInitScript(mode => localStorage.setItem('videoTypePlay', mode), mode)
    await phone.start({ as: 'student' })
    await phone.order({ path: 'index/course/video_study', fail: 'drop' })
    const top = page.locator('.page[data-top]')
    const player = mode === '2' ? top.frameLocator('iframe') : top
    const open = () => phone.do('openPage', `pages1/video_list/${route}?course_id=11018&chapter_id=110181`)
    const place = player.getByText(/^02:3\d$/)

    await open()
    await expect(player.getByText('05:09')).toBeVisible()
    await player.getByRole('slider').tap() // in its middle
    await expect(place).toBeVisible()
    await expect.poll(() => keptPlace(phone)).toBeGreaterThanOrEqual(150) // a player in a web page tells it by message
    await phone.do('cutNetwork', true)
    await phone.goBack()
    const told = page.waitForRequest(/video_study/)
    await phone.do('cutNetwork', false)
    await told
    await open()
    await expect(player.getByText('05:09')).toBeVisible()
    await expect(place).toBeVisible()
  })

test('a note on a lesson stands in its list as soon as it is sent', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', `pages1/video_list/video_look?${chapter}`)
  await page.getByRole('tab', { name: '心得' }).click()
  await page.getByPlaceholder('分享我的心得').fill('滴速 < 60 & 记得核对')
  await page.keyboard.press('Enter')
  await expect(page.locator('.friend-note-row').first()).toContainText('滴速 < 60 & 记得核对')
})

test('a trial ends; calling the payment off leaves the offer, paying goes on, whatever gets lost', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', `pages1/video_list/video_look_new?${chapter}&curid=1100413`)
  await row(page, '开始').click()
  await film(page).evaluate((video: HTMLVideoElement) => (video.currentTime = 59.5))
  await expect(page.getByText('试看结束')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()

  const offer = page.getByRole('listitem').filter({ hasText: '购买本节课程' })
  await offer.getByRole('button', { name: '立即解锁' }).click()
  await page.getByText('取消', { exact: true }).click()
  await phone.says('支付失败')
  await offer.getByRole('button', { name: '立即解锁' }).click()
  const arriveUnanswered = async (payment: Route) => {
    await payment.fetch()
    await payment.abort()
  }
  await page.route('**/payment/outcome', arriveUnanswered)
  await page.getByText('支付成功').click()
  await expect(offer).toBeHidden()
  await expect(row(page, '3 输液反应的识别与处理')).not.toContainText('可试学')
  await expect(page.getByRole('heading', { name: '3.输液反应的识别与处理' })).toBeVisible()
})

test('coins buy the lesson that the sheet names, though its film is refused and a trial ends beneath', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student', device: 'ios' })
  await phone.do('openPage', `pages1/video_list/video_look_new?${chapter}&curid=1100413`)
  await row(page, '开始').click()
  await expect.poll(() => position(page)).toBeGreaterThan(0)
  await phone.order({ path: 'index/course/video_info_v2', reply: { code: 0, msg: '稍后再试' } })
  await row(page, '静脉输血与输血反应').click()
  const offer = page.getByRole('listitem').filter({ hasText: '购买本节课程' })
  await expect(offer).toContainText('静脉输血与输血反应')
  await expect(page.getByText('3.输液反应的识别与处理')).toBeVisible()
  await film(page).evaluate((video: HTMLVideoElement) => (video.currentTime = 59.5))
  await page.getByRole('dialog').filter({ hasText: '试看结束' }).getByRole('button').click()
  await offer.getByRole('button', { name: '立即解锁' }).click()
  const order = page.waitForRequest(/single_action/)
  await page.locator('.coin-pay-popup').getByRole('button', { name: '确定' }).click()
  expect((await order).postDataJSON()).toMatchObject({ chapter_id: 1100414, pay_type: 2 })
})

test('a reply that comes late, or never, leaves the film in place that it belongs to', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', `pages1/video_list/video_look?${chapter}`)
  const title = page.getByRole('heading', { level: 1, name: /^\d\./ })
  await expect(title).toHaveText('1.周围静脉输液：从核对到拔针')
  await row(page, '开始').click()
  await film(page).evaluate((video: HTMLVideoElement) => (video.currentTime = 31))

  await phone.buyElsewhere('student', 11004)
  await expect(row(page, '静脉输血与输血反应')).toContainText('¥')
  await page.evaluate(() => new BroadcastChannel('changes').postMessage('courses'))
  await expect(row(page, '静脉输血与输血反应')).not.toContainText('¥')
  await expect.poll(() => position(page)).toBeGreaterThan(31) // it plays on

  await phone.order({ path: 'index/course/video_info_v2', reply: { code: 0, msg: '稍后再试' } })
  const answer = await phone.hold('index/course/video_info_v2')
  await row(page, '输液故障的排除').click()
  await row(page, '床旁演示').click() // one at a time
  await answer()
  await phone.says('稍后再试')
  await expect(title).toHaveText('1.周围静脉输液：从核对到拔针')
  await phone.order({ path: 'index/course/video_info_v2', reply: { data: null } })
  await row(page, '输液故障的排除').click()
  await phone.says('网络不稳定，请重试')
  await row(page, '床旁演示').click()
  await expect(title).toHaveText('5.床旁演示：调节滴速（竖屏）')
  await row(page, '下一节').click()
  await expect(page.getByText('已经是最后一节课了')).toBeVisible()
})

test('a lesson that is free in a course for sale is taken along and watched without a network', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/video_list/video_look?course_id=11004&chapter_id=110041')
  await page.getByRole('heading', { name: '1.周围静脉输液：从核对到拔针' }).click()
  await row(page, '下载：可下载').click()
  await page.getByText('标清', { exact: true }).click()
  const list = phone.screen('pages1/video_list/videoDown')
  await expect(list).toBeVisible()
  await page.getByRole('tab', { name: '已下载' }).click()
  const kept = list.getByRole('heading', { name: '周围静脉输液：从核对到拔针' })
  await expect(kept).toBeVisible()
  await phone.do('cutNetwork', true)
  await kept.click()
  await row(page, '开始').click()
  await film(page).evaluate((video: HTMLVideoElement) => (video.currentTime = 31))
  await expect.poll(() => position(page)).toBeGreaterThan(31)
  await phone.goBack()
  await kept.click()
  await expect.poll(() => position(page)).toBeGreaterThanOrEqual(31)
})
