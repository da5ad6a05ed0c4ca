import { expect, test } from '../phone'

const book = 'pages2/ptGoodsDetail/address'

test('an order goes to the address that was written for it, and costs what that takes', async ({
  phone,
  page,
}) => {
  await phone.start({ as: 'student' })
  // An earlier version of the app has left it here: a promotion that waits for an address, and was over long ago.
  await page.evaluate(() => localStorage.setItem('2022gqj', '{}'))
  const route = 'pages3/productGoods/payment'
  await phone.do('openPage', `${route}?id=302&spec_id=1`)
  const checkout = phone.screen(route)
  await expect(checkout.locator('.page-foot')).toContainText('￥45.00')
  await checkout.getByText('文三路199号市立医院护士站').tap()

  const addresses = phone.screen(book)
  await addresses.getByRole('button', { name: '添加收货地址' }).tap()
  const save = addresses.getByRole('button', { name: '保存' })
  await addresses.getByPlaceholder('收货人姓名').fill('王小明')
  await addresses.getByPlaceholder('收货人手机号').fill('12912345678')
  await save.tap()
  await phone.says('请填写正确的手机号')
  await addresses.getByPlaceholder('收货人手机号').fill('16912345678')
  await addresses.getByText('请选择你的地区').tap()
  await addresses.getByRole('button', { name: '西藏自治区' }).tap()
  await expect(addresses.getByRole('button', { name: '拉萨市' })).toBeVisible()
  await addresses.getByRole('button', { name: '确定' }).tap()
  await expect(addresses.getByText('西藏自治区 - 拉萨市 - 城关区')).toBeVisible()
  await addresses.getByPlaceholder('请输入详细地址').fill('北京路1号')

  // The service keeps it, and only the reply is lost: another try would add it twice.
  await phone.loseReply('address/address_add')
  await save.tap()
  await phone.says('地址添加成功！')
  const card = addresses.locator('.address-card').filter({ hasText: '王小明' })
  await card.getByText('北京路1号').tap()
  await expect(checkout.locator('.delivery-address')).toContainText('王小明')
  await expect(checkout.locator('.page-foot')).toContainText('￥54.00')

  await checkout.locator('.delivery-address').tap()
  await card.getByRole('button', { name: '修改' }).tap()
  await addresses.getByPlaceholder('收货人姓名').fill('王晓明')
  await save.tap()
  await expect(addresses.getByText('王晓明')).toBeVisible()
  await phone.goBack()
  await expect(checkout.locator('.delivery-address')).toContainText('王晓明')

  await checkout.locator('.delivery-address').tap()
  await addresses
    .locator('.address-card')
    .filter({ hasText: '王晓明' })
    .getByRole('button', { name: '删除' })
    .tap()
  await page.getByRole('button', { name: '确定' }).tap()
  await phone.says('地址删除成功！')
  await phone.goBack()
  await expect(checkout.locator('.delivery-address')).toContainText('林小雨')
  await expect(checkout.locator('.page-foot')).toContainText('￥45.00')
})

test('coins are paid once and credited once, whatever gets lost', async ({ phone, page }) => {
  await phone.start({ as: 'student', device: 'ios' })
  const route = 'pages/recharge/recharge'
  const bringBalance = await phone.hold('index/recharge/get_data')
  await phone.open(route)
  const wallet = phone.screen(route)
  const buy = wallet.getByRole('button', { name: '充值', exact: true })
  const pay = page.getByText('支付成功', { exact: true })
  const choose = () => wallet.getByRole('radio', { name: '30' }).tap()
  const balance = wallet.locator('strong')
  await expect(balance).toHaveText('--') // "0.00" would say that what was paid for is gone
  await bringBalance()
  await expect(balance).toHaveText('128.00')
  await buy.tap()
  await phone.says('请选择您要购买的商品')

  await phone.order({ path: 'index/recharge/apple_pay_notify', fail: 'drop' })
  await choose()
  await buy.tap()
  await pay.tap()
  await phone.says('网络不稳定，请重试')
  await buy.tap()
  await phone.says('上次购买的医学币已到账')
  await expect(balance).toHaveText('158.00')
  await expect(pay).toBeHidden()

  // The service has credited this one, but the phone hears a refusal: the next visit brings the receipt once more.
  await page.route('**/recharge/apple_pay_notify', async route => {
    await route.fetch()
    await route.fulfill({ json: { code: 0, msg: '系统繁忙', data: null } })
  })
  await choose()
  await buy.tap()
  await pay.tap()
  await phone.says('系统繁忙')
  expect(await phone.stored('appStoreQueue')).toHaveLength(1)
  await phone.open(route)
  await expect(balance).toHaveText('188.00')
  await expect.poll(() => phone.stored('appStoreQueue')).toEqual([])

  await wallet.getByRole('button', { name: '充值记录' }).tap()
  await expect(
    phone.screen('pages/rechargeRecord/rechargeRecord').getByText('充值医学币：30', { exact: true }),
  ).toHaveCount(5)
})

test('a code that was refused can be mended, and opens its course', async ({ phone }) => {
  await phone.start({ as: 'student' })
  const route = 'pages3/couponList/couponList'
  await phone.open(route)
  const coupons = phone.screen(route)
  await coupons.getByRole('tab', { name: '未使用' }).tap()
  await expect(coupons.locator('.coupon-card')).toHaveText(/会员日立减券.*去使用/)

  await coupons.getByRole('tab', { name: '激活码' }).tap()
  await coupons.getByRole('button', { name: '兑换激活码' }).tap()
  const code = coupons.getByPlaceholder('请输入激活码')
  await code.fill('QUILLON202')
  await coupons.getByRole('button', { name: '确定' }).tap()
  await phone.says('激活码错误或已被使用')
  await code.press('End')
  await code.pressSequentially('5')
  await coupons.getByRole('button', { name: '确定' }).tap()
  await expect(coupons.getByText('护士资格基础知识章节题库')).toBeVisible()
  await expect(code).toBeHidden()
})
