import { expect, test } from '../phone'

test.use({ serviceWorkers: 'allow' })

test('an installed app starts without a network and plays the lessons that were taken along', async ({
  phone,
  page,
  context,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages1/video_list/video_look?course_id=11018&chapter_id=110181')
  await page.getByRole('heading', { name: '1.体温、脉搏、呼吸与血压的测量' }).click()
  await page.getByRole('button', { name: '下载：可下载' }).click()
  await page.getByText('标清', { exact: true }).click()
  await page.getByRole('tab', { name: '已下载' }).click()
  const lesson = page.getByRole('heading', { name: '体温、脉搏、呼吸与血压的测量' })
  await expect(phone.screen('pages1/video_list/videoDown').locator(lesson)).toBeVisible()
  await page.waitForFunction(() => navigator.serviceWorker.controller)

  await context.setOffline(true)
  await phone.do('openPage', 'pages/fontsize/fontsize')
  await expect(phone.screen('pages/fontsize/fontsize')).toContainText('调整练习做题页面的题目')
  await phone.do('restart')
  await page.getByRole('button', { name: '我的下载' }).click()
  await page.getByRole('tab', { name: '已下载' }).click()
  await lesson.click()
  await page.getByRole('button', { name: '开始' }).click()
  await expect
    .poll(() => page.locator('video').evaluate((film: HTMLVideoElement) => film.currentTime))
    .toBeGreaterThan(1)

  await context.setOffline(false)
  await phone.goBack()
  await phone.goBack()
  await page.getByText('刷新网络').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})
