import type { ElementHandle, Page } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

const route = 'pages1/video_list/video_look'
const chapter = 'course_id=11004&chapter_id=110041'

/** The web page that plays the lesson of the page on top. */
const player = (page: Page) => page.frameLocator('.page[data-top] iframe')
const film = (page: Page) => player(page).locator('video')
const button = (page: Page, name: string) => player(page).getByRole('button', { name, exact: true })
const position = (page: Page) => film(page).evaluate((video: HTMLVideoElement) => video.currentTime)
const jump = (page: Page, to: number) =>
  film(page).evaluate((video: HTMLVideoElement, to) => void (video.currentTime = to), to)

async function openLesson(phone: Phone, page: Page, query = chapter): Promise<void> {
  await page.addInitScript(() => localStorage.setItem('videoTypePlay', '2'))
  await phone.start({ as: 'student' })
  await phone.do('openPage', `${route}?${query}`)
}

test('a lesson in a web page of its own is sharpened, commented, filled and left like any other', async ({
  phone,
  page,
}) => {
  await openLesson(phone, page)
  await button(page, '开始').click()
  await phone.keepControls(film(page))
  await expect.poll(() => position(page)).toBeGreaterThan(0)
  await jump(page, 125)
  await button(page, '设置').click()
  await button(page, '清晰度').click()
  await button(page, '高清').click()
  await expect.poll(() => phone.stored('localQuality')).toBe('高清')
  await expect.poll(() => position(page)).toBeGreaterThan(125)

  await button(page, '开启弹幕').click()
  await phone.order({ path: 'index/bulletChat/send', fail: 'drop' })
  await player(page).getByPlaceholder('请输入弹幕').fill('记住了')
  await button(page, '发送').click()
  await phone.says('网络不稳定，请重试')
  const sent = page.waitForRequest(/bulletChat\/send/)
  await button(page, '发送').click()
  expect((await sent).postDataJSON()).toMatchObject({ chapter_id: 1100411, content: '记住了' })
  await button(page, '发送').click()
  await phone.says('请输入要发送的弹幕内容')
  expect(await phone.stored('danmuDefault')).toBe(true)

  await button(page, '全屏').click()
  await expect(page.locator('iframe')).toHaveCSS('height', '844px')
  await button(page, '设置').click()
  await expect(button(page, '清晰度')).toBeVisible()
  await phone.drawn() // by now the app knows of the panel, too
  await phone.goBack()
  await expect(button(page, '清晰度')).toBeHidden()
  await expect(button(page, '退出全屏')).toBeVisible()
  await phone.goBack()
  await expect(button(page, '全屏')).toBeVisible()
  // The page tells the app twice a second where its film is.
  await expect.poll(() => phone.stored('localVideoProgress')).toMatchObject([{ chapter_id: 1100411 }])
  await button(page, '下一节').click()
  await expect(page.getByRole('heading', { name: '2.输液故障的排除' })).toBeVisible()
  await expect(page.locator('iframe')).toHaveAttribute('src', /chapter_id=1100412/) // one lesson at a time
  await page.getByRole('button', { name: '周围静脉输液' }).click()
  await button(page, '开始').click()
  await expect.poll(() => position(page)).toBeGreaterThan(125)
  await phone.do('openPage', 'pages/set/set')
  const covered = page.locator(`.page[data-route="${route}"]`).frameLocator('iframe').locator('video')
  await expect.poll(() => covered.evaluate((video: HTMLVideoElement) => video.paused)).toBe(true)
  await phone.goBack()
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('the web page of a lesson is told by message who is signed in, tries again, and ends a trial', async ({
  phone,
  page,
}) => {
  await page.route('**/course/video_play*', route => route.abort(), { times: 1 })
  const asked = page.waitForRequest(/course\/video_play/)
  await openLesson(phone, page, 'course_id=11004&chapter_id=110043')
  const { token } = (await phone.stored('user')) as { token: string }
  expect((await asked).headers().authorization).toBe(token)
  expect(
    page
      .frames()
      .map(frame => frame.url())
      .join(),
  ).not.toContain(token)

  await player(page).getByText('视频加载失败，点击重试').click()
  await button(page, '开始').click()
  await expect.poll(() => position(page)).toBeGreaterThan(0)
  await jump(page, 59.5)
  await expect(page.getByText('试看结束')).toBeVisible()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('购买本节课程')).toBeVisible()

  // Under another page nothing starts it, not even a headset's button.
  const covered = (await film(page).elementHandle()) as ElementHandle<HTMLVideoElement>
  await phone.do('openPage', 'pages/set/set')
  await covered.evaluate(video => video.play().catch(() => {}))
  await expect.poll(() => covered.evaluate(video => video.paused)).toBe(true)
})
