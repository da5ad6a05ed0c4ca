import { expect, test } from '../phone'

const goodsPage = 'pages1/index/goodsDetail/goodsDetail'
const checkoutPage = 'pages1/index/goodsDetail/payment'

test('a variant is chosen over a slow network, paid with what goes along, and then studied', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  await phone.open('pages1/index/goodsList')
  await phone.screen('pages1/index/goodsList').getByRole('button', { name: '护士资格基础知识精讲课' }).tap()
  const goods = phone.screen(goodsPage)
  const bar = goods.locator('.buy-box')
  await expect(bar).toContainText('共3件商品 合计: ￥637.90')
  await bar.getByRole('button', { name: '立即抢' }).tap()

  // What goes along belongs to the newest choice, and is waited for.
  const sheet = goods.locator('.variant-sheet')
  const take = sheet.getByRole('button', { name: '确定' })
  const variant = (name: string) => sheet.getByRole('radio', { name })
  const answer = await phone.hold('index/course/binding')
  await variant('章节题库').tap()
  await expect(take).toBeDisabled()
  await variant('速记手册').tap()
  await expect(take).toBeEnabled()
  await answer()
  await expect(sheet).toContainText('共1件 合计 ￥39.90')
  await variant('章节题库').tap()
  await expect(sheet).toContainText('共3件 合计 ￥495.00')
  await phone.goBack()
  await goods.getByRole('checkbox').last().tap()
  await expect(bar).toContainText('共2件商品 合计: ￥196.00')
  await bar.getByRole('button', { name: '立即抢' }).tap()
  await expect(sheet).toContainText('共2件 合计 ￥196.00')
  await take.tap()

  const checkout = phone.screen(checkoutPage)
  await expect(checkout).toContainText('商品总价格￥196.00')
  await checkout.getByRole('button', { name: '立即付款' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await expect(checkout.getByText('订单支付成功')).toBeVisible()
  await phone.goBack()
  await bar.getByRole('button', { name: '立即抢' }).tap()
  await sheet.getByRole('button', { name: '去学习' }).tap()
  await expect(phone.screen('pages1/topic_list/unfold_list')).toBeVisible()
  expect(await phone.query()).toEqual({ id: '11001' })
})

test('a book is ordered with what was ticked, in that order', async ({ phone }) => {
  await phone.start({ as: 'student' })
  const route = 'pages3/productGoods/productGoods'
  await phone.open(`${route}?id=301&sce=spring`)
  const goods = phone.screen(route)
  const bar = goods.locator('.buy-box')
  const [paper, course] = [goods.getByRole('checkbox').first(), goods.getByRole('checkbox').last()]
  for (const [addOn, comesTo] of [
    [paper, '共2件商品 合计： ￥113.00'],
    [course, '共3件商品 合计： ￥412.00'],
    [paper, '共2件商品 合计： ￥367.00'],
    [paper, '共3件商品 合计： ￥412.00'],
  ] as const) {
    await addOn.tap()
    await expect(bar).toContainText(comesTo)
  }
  await expect(goods).toContainText(/配套课程.*护考入门公开课.*￥0.00/)
  await bar.getByRole('button', { name: '购买' }).tap()
  await expect(phone.screen('pages3/productGoods/payment')).toContainText('￥412.00')
  expect(await phone.query()).toMatchObject({ id: '301', purchase_ids: '11010,402', sce: 'spring' })
})

test('the chosen version stays when another one is sold out meanwhile', async ({ phone, page }) => {
  await phone.start({ as: 'student' })
  const route = 'pages3/productGoods/productGoods'
  await phone.open(`${route}?id=302`)
  const goods = phone.screen(route)
  await goods.locator('.buy-box').getByRole('button', { name: '购买' }).tap()
  const version = (name: string) => goods.locator('.variant-sheet').getByRole('radio', { name })
  await version('大字版').tap()
  await page.route('**/third/product/info?*', async request => {
    const reply = (await (await request.fetch()).json()) as {
      data: { specs: Record<string, { status: number }> }
    }
    Object.values(reply.data.specs)[0]!.status = 0
    await request.fulfill({ json: reply })
  })
  await page.evaluate(() => new BroadcastChannel('changes').postMessage('courses')) // bought in another window
  await expect(version('口袋版')).toBeDisabled()
  await expect(version('大字版')).toBeChecked()
})

test('on an iPhone a guest buys without an account, and an owner of one by a number that the phone knows', async ({
  phone,
}) => {
  await phone.start({ device: 'ios' })
  await phone.open(`${goodsPage}?id=11001&type=1&payType=1`)
  const goods = phone.screen(goodsPage)
  const buy = goods.getByRole('button', { name: '立即抢购' })
  await buy.tap()
  await expect(phone.screen(checkoutPage)).toContainText('￥495.00')
  expect(await phone.query()).toMatchObject({ id: '11001', isOpenIosPay: 'on' })
  expect(await phone.stored('user')).toMatchObject({ tourist: 1 })

  // The same phone, after somebody has signed in from it and out again.
  const uuid = await phone.stored('deviceId')
  const form = { mobile: '13800000001', password: '123456', uuid }
  await phone.page.request.post('/service/index/authorize/mobile_v2', { data: form })
  await phone.buyElsewhere('student', 11001)
  await phone.page.evaluate(() => localStorage.removeItem('user'))
  await phone.restart()
  await phone.open(`${goodsPage}?id=11001&type=1&payType=1`)
  await buy.tap()
  await goods.getByRole('button', { name: '138****0001' }).tap()
  await goods.getByRole('button', { name: '获取验证码' }).tap()
  const code = goods.getByPlaceholder('请输入验证码')
  await code.fill('654321')
  await goods.getByRole('button', { name: '登录' }).tap()
  await phone.says('验证码错误或已失效')
  await code.fill('123456')
  await goods.getByRole('button', { name: '登录' }).tap()

  // They have it already, and are not led to pay for it once more.
  await expect(goods.getByRole('button', { name: '立即学习' })).toBeVisible()
  await expect(goods).toBeVisible()
})
