import type { Page } from '@playwright/test'
import { expect, test } from '../phone'

/** Where the film on the screen stands, in seconds, and whether it goes on. */
const film = (page: Page) =>
  page.locator('video').evaluate((video: HTMLVideoElement) => ({
    at: Math.floor(video.currentTime),
    plays: !video.paused,
  }))

for (const hasHls of [true, false])
  test(`a film in pieces is started, jumped in and sharpened, ${hasHls ? 'by the browser' : 'by us'}`, async ({
    phone,
    page,
  }) => {
    if (!hasHls)
      await page.addInitScript(() => {
        HTMLMediaElement.prototype.canPlayType = () => ''
      })
    await phone.start()
    await phone.do('openPage', 'pages1/video_list/video_look_new?course_id=11018&chapter_id=110181')
    await page.getByRole('button', { name: '开始' }).click()
    await phone.keepControls(page.locator('video'))
    await expect.poll(async () => (await film(page)).at).toBeGreaterThan(0)

    await page.getByRole('slider').tap() // in its middle
    await expect.poll(async () => (await film(page)).at).toBeGreaterThan(150)
    await page.getByRole('button', { name: '设置' }).click()
    await page.getByRole('button', { name: '清晰度' }).click()
    await page.getByRole('button', { name: '高清' }).click()
    const width = () => page.locator('video').evaluate((video: HTMLVideoElement) => video.videoWidth)
    await expect.poll(width).toBe(960)
    await expect.poll(async () => (await film(page)).at).toBeGreaterThan(150)
    await expect.poll(async () => (await film(page)).plays).toBe(true)
  })

test('a film stops under a page that covers it; back leaves full screen first, then the film', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages3/questionCard/questionCard?id=10111')
  await page.getByRole('button', { name: /^9\b/ }).click()
  await page.getByRole('button', { name: '查看视频' }).click()
  await expect.poll(async () => (await film(page)).plays).toBe(true)

  await phone.do('openPage', 'pages/set/set')
  await expect.poll(async () => (await film(page)).plays).toBe(false)
  await phone.goBack()
  await page.getByRole('button', { name: '全屏', exact: true }).click()
  await expect(page.getByRole('button', { name: '退出全屏' })).toBeVisible()
  await phone.goBack()
  await expect(page.getByRole('button', { name: '全屏', exact: true })).toBeVisible()
  await phone.goBack()
  await expect(page.locator('video')).toBeHidden()
  await expect(page.getByText('第9/12题')).toBeVisible()
})

test('a film alone, from another host, lies on its side, by itself on a page that back leads away from', async ({
  phone,
  page,
  baseURL,
}) => {
  await phone.start()
  const host = baseURL!.replace('localhost', 'films.localhost')
  const lists = [{ Definition: 'LD', PlayURL: `${host}/service/media/infusion/ld.m3u8` }]
  await page.evaluate(() =>
    addEventListener('orientationlock', event => (window.name = String((event as CustomEvent).detail))),
  )
  // On a slow network the film is started before the code that plays it is there.
  let startLoading = () => {}
  const isStarted = new Promise<void>(done => (startLoading = done))
  await page.route(/hls[^/]*\.js$/, route => isStarted.then(() => route.continue()))
  await phone.do(
    'openPage',
    `pages1/web_view/fullVideoWebView?curdata={"encrypt":"HLSEncryption"}&palyVideo_lists=${JSON.stringify(lists)}`,
  )
  const player = page.frameLocator('iframe')
  await player.getByRole('button', { name: '开始' }).click()
  startLoading()
  const at = () => player.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime)
  await expect.poll(at).toBeGreaterThan(0)
  expect(await page.evaluate(() => window.name)).toBe('landscape-primary')
  expect(await phone.stored('fullscreenVideo')).toBe(true)
  await phone.do('background')
  await expect
    .poll(() => player.locator('video').evaluate((video: HTMLVideoElement) => video.paused))
    .toBe(true)
  await phone.do('foreground')
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})
