import type { Locator } from '@playwright/test'
import { expect, test, type Phone } from '../phone'

async function openHub(phone: Phone, tab: string): Promise<Locator> {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages2/ptGoodsDetail/order')
  const hub = phone.screen('pages2/ptGoodsDetail/order')
  await hub.getByRole('tab', { name: tab }).tap()
  return hub
}

test('an order is paid, and the list that the person comes back to knows it', async ({ phone }) => {
  const hub = await openHub(phone, '实物商品')
  await hub.getByRole('button', { name: '去支付' }).tap()
  const order = phone.screen('pages2/ptGoodsDetail/orderDetail')
  await order.getByRole('button', { name: '立即支付' }).tap()
  await expect(order.locator('.order-actions')).toHaveAttribute('inert') // nobody cancels what is being paid
  await phone.page.getByText('支付失败', { exact: true }).tap()
  await order.getByRole('button', { name: '重新支付' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await expect(order.getByText('订单支付成功')).toBeVisible()
  await expect(order.getByText('立即支付')).toBeHidden() // also beneath the result
  await order.getByRole('button', { name: '查看订单' }).tap()
  await expect(hub.locator('.shop-order-card').first()).toContainText('待发货')
  await expect(hub.getByRole('button', { name: '去支付' })).toBeHidden()
})

test('once an order whose payment was called off is paid from the list, the next tap buys another one', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  const route = 'pages1/index/goodsDetail/order'
  const buy = async () => {
    await phone.open(`${route}?id=402`)
    await phone.screen(route).getByRole('button', { name: '立即付款' }).tap()
  }
  await buy()
  await phone.page.getByText('支付失败', { exact: true }).tap()
  await phone.open('pages2/ptGoodsDetail/order?current=1')
  await phone.screen('pages2/ptGoodsDetail/order').getByRole('button', { name: '去支付' }).first().tap()
  const order = phone.screen('pages2/ptGoodsDetail/orderDetail')
  await order.getByRole('button', { name: '立即支付' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await order.getByRole('button', { name: '返回首页' }).tap()
  await buy()
  await expect(phone.page.getByText('微信支付（模拟）：历年真题试卷汇编')).toBeVisible()
})

test('what a lost reply has done counts as done, and nobody loses their place in the list', async ({
  phone,
}) => {
  const hub = await openHub(phone, '实物商品')
  const cards = hub.locator('.shop-order-card')
  await phone.loseReply('order/order_confirm')
  await hub.getByRole('button', { name: '确认收货' }).tap()
  await phone.confirm()
  await phone.says('确认收货成功！')
  await expect(hub.getByRole('button', { name: '确认收货' })).toBeHidden()

  await cards.last().scrollIntoViewIfNeeded()
  await expect(cards).toHaveCount(11)
  await phone.loseReply('order/order_del')
  await cards.last().getByRole('button', { name: '删除订单' }).tap()
  await phone.confirm()
  await phone.says('订单删除成功！')
  await expect(cards).toHaveCount(10)
  await cards.last().getByRole('button', { name: '查看订单' }).tap()
  await phone.screen('pages2/ptGoodsDetail/orderDetail').getByText('退货/退款原因：').waitFor()
  await phone.goBack()
  await expect(cards.last()).toBeInViewport()

  await hub.getByRole('tab', { name: '电子商品' }).tap()
  await expect(hub.locator('.bought-card').first()).toBeInViewport({ ratio: 1 })
})

test('the refund of a course is asked for once, withdrawn, and refused when it is too late', async ({
  phone,
}) => {
  const hub = await openHub(phone, '电子商品')
  const help = hub.getByRole('button', { name: '售后' })
  const popup = hub.locator('.after-sale-popup:visible')
  await help.first().tap()
  await phone.loseReply('order/course_refund')
  await popup.getByRole('button', { name: '申请退款' }).tap()
  await phone.confirm()
  await phone.says('退款申请中')
  await help.first().tap()
  await popup.getByRole('button', { name: '取消退款' }).tap()
  await phone.confirm()
  await phone.says('取消成功')
  await expect(popup).toBeHidden()
  await help.nth(2).tap()
  await expect(popup).toContainText('审核结果：')
  await popup.getByRole('button', { name: '重新申请退款' }).tap()
  await phone.says('该商品已超过24小时，不可申请退款')
})

test('each list is searched by itself; once the search is cleared, all of them are whole again', async ({
  phone,
}) => {
  const hub = await openHub(phone, '电子商品')
  const field = hub.getByPlaceholder('搜索订单')
  const rows = hub.locator('.bought-card, .shop-order-card')
  await expect(rows).toHaveCount(4)
  await field.fill('速记')
  await hub.getByRole('button', { name: '搜索', exact: true }).tap()
  await expect(rows).toHaveCount(2)
  await hub.getByRole('tab', { name: '学习包' }).tap()
  await expect(rows).toHaveCount(2)
  await expect(rows.first()).toContainText('全程通关班')
  await hub.getByRole('button', { name: '清除' }).tap()
  await hub.getByRole('tab', { name: '电子商品' }).tap()
  await expect(rows).toHaveCount(4)
})
