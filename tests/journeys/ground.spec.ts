import type { Page } from '@playwright/test'
import { expect, test } from '../phone'

test('the start advertisement counts down, is skipped, and the tabs keep their place', async ({
  phone,
  page,
}) => {
  const list = [{ _id: 1, image: '/service/media/splash-1.png', url: '' }]
  await phone.order({ path: 'index/advertisement/index', reply: { data: { list, time: 60 } } })
  // The app's time stands still: it waits only a few seconds for an advertisement.
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 1000)
  await phone.start({ as: 'student', adverts: true })
  await expect(page.getByText('60 跳过')).toBeVisible()
  await page.clock.runFor(3000)
  await expect(page.getByText('57 跳过')).toBeVisible()
  await page.clock.resume()
  await page.getByText('跳过').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()

  await page.getByRole('button', { name: '课程', exact: true }).click()
  const courses = phone.screen('pages/tabbar/study')
  const scroller = courses.locator('.page-scroller')
  await expect(courses.getByText('共3章4节内容').first()).toBeVisible()
  await scroller.evaluate(element => element.scrollTo(0, 200))
  await page.getByRole('button', { name: '我的' }).click()
  await expect(phone.screen('pages/tabbar/mine')).toBeVisible()
  await page.getByRole('button', { name: '课程', exact: true }).click()
  await expect.poll(() => scroller.evaluate(element => element.scrollTop)).toBe(200)
  await courses.getByText('共3章4节内容').first().click({ trial: true }) // the tab left last lies over nothing
})

/** The phone's back gesture. */
async function swipeFromEdge(page: Page): Promise<void> {
  const devtools = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints: at.map(x => ({ x, y: 400 })) })
  await touch('touchStart', 5)
  for (let x = 30; x <= 240; x += 30) await touch('touchMove', x)
  await touch('touchEnd')
}

test('a launch link opens its page, and late advertisements do not take it away', async ({ phone }) => {
  const answer = await phone.hold('index/advertisement/index')
  await phone.start({ link: 'quillon://pages/message_center/message_center' })
  const opened = phone.screen('pages/message_center/message_center')
  await expect(opened).toBeVisible()
  await answer()
  await expect(opened).toBeVisible()
})

test('advertisements keep nobody from the app: not one that does not come, nor one without a time', async ({
  phone,
  page,
}) => {
  await page.clock.install()
  await phone.hold('index/advertisement/index', { isHeard: false })
  const asked = page.waitForRequest('**/advertisement/index')
  await phone.start({ adverts: true })
  await asked
  await page.clock.runFor(5000)
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()

  const list = [{ _id: 1, image: '/service/media/splash-1.png', url: '' }]
  await phone.order({ path: 'index/advertisement/index', reply: { data: { list } } })
  await phone.start({ adverts: true })
  await expect(page.getByText('跳过')).toBeVisible()
  await page.clock.runFor(5000)
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('every way back closes one page, and those beneath are as they were left', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const feedback = phone.screen('pages/feedback/feedback')
  const settings = phone.screen('pages/set/set')
  await phone.do('openPage', 'pages/feedback/feedback')
  await feedback.getByRole('textbox').first().fill('写了一半')
  for (const route of ['set/set', 'aboutMe/aboutMe', 'fontsize/fontsize', 'manage/manage'])
    await phone.do('openPage', `pages/${route}`)

  await page.getByLabel('返回').last().click()
  await expect(phone.screen('pages/fontsize/fontsize')).toBeVisible()
  await swipeFromEdge(page)
  await expect(phone.screen('pages/aboutMe/aboutMe')).toBeVisible()
  await phone.goBack()
  await expect(settings).toBeVisible()

  // A launch link in the address takes the place of the page on top, and leaves no trace to go back to.
  await page.evaluate(() => (location.hash = 'quillon://pages/me/me?name=100%'))
  await expect(phone.screen('pages/me/me')).toBeVisible()
  expect(await phone.query()).toEqual({ name: '100%' })
  expect(page.url()).not.toContain('#')
  await phone.goBack()
  await expect(feedback.getByRole('textbox').first()).toHaveValue('写了一半')
})

test('after back has closed a question, the next back closes the page', async ({ phone, page }) => {
  const devtools = await page.context().newCDPSession(page)
  const entry = async () => {
    const { currentIndex, entries } = await devtools.send('Page.getNavigationHistory')
    return entries[currentIndex]!.id
  }
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages/set/set')
  await page.getByText('清除缓存').click()
  const before = await entry()
  await phone.goBack()
  await expect(page.getByRole('dialog')).toBeHidden()
  // A new entry in its place would be one without a tap, and a person's back would skip it.
  await expect.poll(entry).toBe(before)
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

for (const isTapped of [true, false])
  test(`links followed in a web page cost no back, ${isTapped ? 'after a tap' : 'when it came by itself'}`, async ({
    phone,
    page,
    baseURL,
  }) => {
    const site = 'pages1/web_view/commonWbeView'
    await phone.start({ as: 'student' })
    if (isTapped) await page.getByRole('button', { name: '我的', exact: true }).click()
    await phone.do('openPage', 'pages/set/set')
    await phone.do('openPage', `${site}?urls=${baseURL}/service/web/checkin`)
    const web = phone.screen(site).frameLocator('iframe')
    for (const link of ['?1', '?2']) {
      const came = page.waitForResponse(response => response.url().endsWith(link))
      await web.locator('body').evaluate((_, to) => void setTimeout(() => location.assign(to)), link)
      await came
      await expect(web.getByText('分享给好友')).toBeVisible()
    }
    const depth = () => page.evaluate(() => (history.state as { depth: number }).depth)
    const before = await depth()
    await phone.screen(site).getByRole('button', { name: '返回' }).click()
    await expect.poll(depth).toBeLessThan(before)
    await expect(phone.screen('pages/set/set')).toBeVisible()
    await phone.goBack()
    await expect(phone.screen('pages/set/set')).toBeHidden()
  })

test('from a lone page back leads home', async ({ phone }) => {
  await phone.start()
  await phone.open('pages/message_center/message_center')
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('without a network a request ends on the error page, and from there home', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.do('cutNetwork', true)
  await phone.do('background')
  await phone.do('foreground')
  await expect(phone.screen('pages/err/err')).toBeVisible()

  await page.getByText('刷新网络').click()
  await phone.says('当前无网络')
  await phone.do('cutNetwork', false)
  await page.getByText('刷新网络').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('a page whose code cannot be fetched says so, and comes with the network', async ({
  phone,
  page,
  context,
}) => {
  await phone.start({ as: 'student' })
  await page.waitForLoadState('networkidle') // a request that gets lost would open the error page
  await context.setOffline(true)
  await phone.do('openPage', 'pages/set/set')
  await expect(page.getByText('打开此页面需要网络')).toBeVisible()
  await phone.do('openPage', 'components/dialog/dialog?title=没有错题')
  await page.getByRole('button', { name: '确定' }).click()
  await context.setOffline(false)
  await expect(page.getByText('清除缓存')).toBeVisible()
})

test('however pages were closed, one back on the home tab leaves the app', async ({ phone, page }) => {
  // No advertisement may open over the tab: back would close it first.
  const data = { banner: [], navigations: [], courses: [] }
  await phone.order({ path: 'third/index/index', times: 0, reply: { data } })
  await phone.start()
  for (let times = 0; times < 2; times++) {
    await phone.do('openPage', 'pages/err/err')
    await phone.do('openPage', 'pages/message_center/message_center')
    await phone.screen('pages/message_center/message_center').getByRole('button', { name: '返回' }).click()
    await phone.restart()
  }
  await phone.do('openPage', 'pages/message_center/message_center')
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
  await phone.goBack()
  await expect(page).toHaveURL('about:blank')
})
