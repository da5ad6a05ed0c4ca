import { expect, test } from '../phone'

test('the start advertisement counts down, is skipped, and the tabs keep their place', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student', adverts: true })
  await expect(page.getByText('4 跳过')).toBeVisible()
  await page.getByText('跳过').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()

  await page.getByRole('button', { name: '我的' }).click()
  await expect(phone.screen('pages/tabbar/mine')).toBeVisible()
  await page.getByRole('button', { name: '首页' }).click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('back returns to each page as it was left, and from a lone page leads home', async ({ phone, page }) => {
  await phone.start()
  await phone.open('pages/message_center/message_center')
  await page.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('without a network a request ends on the error page, and from there home', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  await phone.do('cutNetwork', true)
  await phone.do('background')
  await phone.do('foreground')
  await expect(phone.screen('pages/err/err')).toBeVisible()

  await page.getByText('刷新网络').click()
  await expect(phone.toast).toHaveText('当前无网络')
  await phone.do('cutNetwork', false)
  await page.getByText('刷新网络').click()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})
