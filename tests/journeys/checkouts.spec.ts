import { expect, test } from '../phone'

test('a course is paid at the second try, costs what was shown, and is among the own ones at once', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  const route = 'pages3/classPayment/classPayment'
  await phone.open(`${route}?type=1&id=11002&purchase_ids=11010`)
  const checkout = phone.screen(route)
  await checkout.getByText('有1张可用').tap()
  await checkout.getByRole('button', { name: '去使用' }).tap()
  await expect(checkout.locator('.page-foot')).toContainText('2件商品 共省5.00元 ￥593.00')
  await checkout.getByText('微信支付').tap()
  await checkout.getByRole('button', { name: '支付宝支付' }).tap()
  const pay = checkout.getByRole('button', { name: '立即付款' })
  await phone.order({ path: 'third/course/payment_action', reply: { code: 201 } })
  await pay.tap()
  await phone.fillSignIn('student') // they come back to what they had chosen
  await pay.tap()
  await expect(phone.page.getByText('支付宝（模拟）：护士资格基础知识精讲课等2件 ￥593.00')).toBeVisible()
  await expect(checkout.locator('.order')).toHaveAttribute('inert') // another coupon would be another price
  await phone.goBack() // they change their mind

  await expect(checkout.getByText('订单支付失败')).toBeVisible()
  await checkout.getByRole('button', { name: '重新支付' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await expect(checkout.getByText('订单支付成功')).toBeVisible()
  await checkout.getByRole('button', { name: '去学习' }).tap()
  const own = phone.screen('pages/tabbar/study')
  await expect(own.getByText('护士资格基础知识精讲课')).toBeVisible()
  await expect(own.getByText('护士资格专业知识精讲课')).toBeVisible()
})

test('a book is sent where the person says, and the same order is paid after a lost reply and a failure', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  const route = 'pages3/productGoods/payment'
  await phone.open(`${route}?id=302&spec_id=2`)
  const checkout = phone.screen(route)
  await expect(checkout.locator('.page-foot')).toContainText('￥58.00')
  const orders: string[] = []
  phone.page.on('request', request => {
    if (request.method() === 'POST') orders.push(new URL(request.url()).pathname.split('/').at(-1)!)
  })
  await phone.loseReply('product/payment_action')
  await checkout.getByRole('button', { name: '立即付款' }).tap()
  await phone.page.getByText('支付失败', { exact: true }).tap()
  await checkout.getByRole('button', { name: '重新支付' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await expect(checkout.getByText('订单支付成功')).toBeVisible()
  expect(orders.filter(path => /pay/.test(path))).toEqual(['payment_action', 'order_pay', 'order_pay'])

  // Beneath the result nothing can be ordered once more.
  await phone.goBack()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('on an iPhone coins pay a course, also when the reply to that gets lost', async ({ phone }) => {
  await phone.start({ as: 'student', device: 'ios' })
  const route = 'pages1/index/goodsDetail/payment'
  await phone.open(`${route}?id=11003&payType=1`)
  const checkout = phone.screen(route)
  await expect(checkout.locator('.page-foot')).toContainText('共省7.00元 ￥32.90')
  await checkout.getByRole('switch', { name: '积分抵扣' }).tap()
  await expect(checkout.locator('.page-foot')).toContainText('共省5.00元 ￥34.90')
  await checkout.getByRole('button', { name: '立即付款' }).tap()
  await expect(checkout.locator('.coin-pay-popup')).toContainText('医学币剩余：128.00')
  await phone.loseReply('course/payment_action')
  await checkout.getByRole('button', { name: '确定' }).tap()
  await expect(checkout.getByText('订单支付成功')).toBeVisible()
  await expect(checkout.locator('.coin-pay-popup')).toBeHidden()
})

test('coins pay what is shown, also when an offer has ended while somebody bought more of them', async ({
  phone,
}) => {
  await phone.start({ as: 'student', device: 'ios' })
  const info = { id: 11005, total_price: '9.90', final_price: '9.90', save_money: '0.00' }
  await phone.order({ path: 'index/course/payment', reply: { data: { info, lists: [] } } })
  const route = 'pages1/index/goodsDetail/payment'
  await phone.open(`${route}?id=11005&payType=1`)
  const foot = phone.screen(route).locator('.page-foot')
  await expect(foot).toContainText('￥9.90')
  await phone.do('openPage', 'pages/recharge/recharge')
  await expect(phone.screen('pages/recharge/recharge')).toBeVisible()
  await phone.goBack()
  await expect(foot).toContainText('￥91.00')
})

test('with too few coins only those buy more who do not have the course already', async ({ phone }) => {
  await phone.start({ as: 'student', device: 'ios' })
  const route = 'pages3/virtualGoods/payment'
  await phone.open(`${route}?id=11002`)
  const checkout = phone.screen(route)
  await checkout.getByRole('button', { name: '立即付款' }).tap()
  const confirm = checkout.getByRole('button', { name: '确定' })
  await confirm.tap()
  await expect(phone.page.getByText('余额不足')).toBeVisible()
  await phone.goBack()
  await phone.buyElsewhere('student', 11002)
  await checkout.getByRole('button', { name: '立即付款' }).tap()
  await confirm.tap()
  await phone.says('您已拥有该商品，无需重复购买')
})

test('an address that turns up behind the coins is shown before anything is sent there', async ({
  phone,
}) => {
  await phone.start({ as: 'student', device: 'ios' })
  const route = 'pages3/classPayment/classPayment'
  await phone.page.route('**/address/address', lost => lost.abort(), { times: 1 })
  await phone.open(`${route}?type=2&id=3&order_addr=1`)
  const checkout = phone.screen(route)
  await expect(checkout.getByText('添加收货地址')).toBeVisible()
  const bringBook = await phone.hold('index/address/address')
  await phone.do('background')
  await phone.do('foreground')
  await checkout.getByRole('button', { name: '立即付款' }).tap()
  await expect(checkout.locator('.coin-pay-popup')).toContainText('医学币剩余：128.00')
  await bringBook()
  await expect(checkout.locator('.coin-pay-popup')).toBeHidden()
  await expect(checkout.locator('.delivery-address')).toContainText('林小雨')
})

test('a book can be bought from a service that can’t list orders, and is paid once though nobody says so', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  const route = 'pages3/productGoods/payment'
  const checkout = phone.screen(route)
  const buy = async () => {
    await phone.open(`${route}?id=301`)
    await checkout.getByRole('button', { name: '立即付款' }).tap()
  }
  const pay = phone.page.getByText('支付成功', { exact: true })
  await phone.order({ path: 'index/order/index', fail: 'drop', times: 0 })
  await buy()
  await pay.tap()
  await expect(checkout.getByText('订单支付成功')).toBeVisible()

  await buy()
  await phone.order({ path: 'index/order/info', fail: 'drop', times: 2 })
  await phone.loseReply('payment/outcome')
  await pay.tap()
  await expect(checkout.getByText('未收到支付结果')).toBeVisible()
  await phone.restart()
  await buy()
  await phone.says('上次的订单已支付，本次未扣款')
  await buy() // and then another one
  await expect(pay).toBeVisible()
})

test('a waiting order is paid under its countdown', async ({ phone }) => {
  await phone.start({ as: 'student' })
  const order = await phone.page.request.post('/service/index/product/payment_action', {
    data: { id: 302 },
    headers: { WxToken: ((await phone.stored('user')) as { token: string }).token },
  })
  const { order_id } = ((await order.json()) as { data: { order_id: number } }).data
  const route = 'pages1/index/goodsDetail/checkoutSuccess'
  await phone.open(`${route}?order_id=${order_id}`)
  const waiting = phone.screen(route)
  await expect(waiting).toContainText(/00:2\d:\d\d需付金额￥40.00/)
  await waiting.getByRole('button', { name: '确认支付' }).tap()
  await phone.page.getByText('支付失败', { exact: true }).tap()
  await phone.says('支付失败')
  await waiting.getByRole('button', { name: '确认支付' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await expect(waiting.getByText('订单支付成功')).toBeVisible()

  // Another one is cancelled on another phone: it doesn't wait any longer.
  await phone.open(`${route}?order_id=8017`)
  await phone.doElsewhere('order/order_cancel', { id: 8017 })
  await waiting.getByRole('button', { name: '确认支付' }).tap()
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})
