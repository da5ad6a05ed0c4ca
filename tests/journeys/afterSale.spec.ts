import { expect, test } from '../phone'

test('goods go back: what was written waits, nothing is sent by the back key, and a lost reply is no second try', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  await phone.do('openPage', 'pages2/ptGoodsDetail/order')
  const hub = phone.screen('pages2/ptGoodsDetail/order')
  await hub.getByRole('tab', { name: '实物商品' }).tap()
  const giveBack = hub.getByRole('button', { name: '申请退货' })
  await giveBack.tap()
  const form = phone.screen('pages2/ptGoodsDetail/order_refuse')
  await form.getByText('请选择').tap()
  await form.getByRole('button', { name: '少/错商品' }).tap()
  await form.getByPlaceholder('请输入详情说明').fill('少了一本')
  const add = form.getByRole('button', { name: '添加图片' })
  await phone.choosePictures(1, () => add.tap())
  await phone.goBack()
  await giveBack.tap()
  await expect(form.getByText('少/错商品')).toBeVisible()
  await expect(form.getByPlaceholder('请输入详情说明')).toHaveValue('少了一本')
  await expect(form.getByRole('button', { name: '删除图片' })).toHaveCount(1)

  const reminder = phone.page.getByText('商品如已发货请拒收，谢谢！')
  const submit = form.getByRole('button', { name: '提交' })
  await submit.tap()
  await expect(reminder).toBeVisible()
  await phone.goBack()
  await expect(reminder).toBeHidden()
  await expect(submit).toBeEnabled()
  await phone.loseReply('order/refund_action')
  await submit.tap()
  await phone.confirm()
  await expect(form.getByText('你的申请已提交，等待平台审核')).toBeVisible()
  await form.getByRole('button', { name: '返回订单' }).tap()
  await expect(giveBack).toBeHidden()

  // Another one is to be sent back: its waybill shows in the order.
  await phone.open('pages2/ptGoodsDetail/orderDetail?id=8009')
  const order = phone.screen('pages2/ptGoodsDetail/orderDetail')
  await order.getByRole('button', { name: '退货单号' }).tap()
  const waybill = phone.screen('pages2/ptGoodsDetail/order_refuse_logistics')
  await waybill.getByPlaceholder('请输入退货物流单号').fill('LT7788')
  await waybill.getByText('请选择').tap()
  await waybill.getByRole('button', { name: '骆驼快递' }).tap()
  await waybill.getByRole('button', { name: '提交' }).tap()
  await waybill.getByRole('button', { name: '返回上一页' }).tap()
  await expect(order).toContainText('LT7788')
})

test('an order is rated with the labels that stay ticked, and once, though the reply is lost', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  await phone.open('pages1/user/orderForm/order_evaluation?id=8008')
  const rating = phone.screen('pages1/user/orderForm/order_evaluation')
  const submit = rating.getByRole('button', { name: '提交' })
  await submit.tap()
  await phone.says('请输入评价内容！')
  for (const name of ['包装完好', '讲解清楚', '物流快', '物流快']) {
    await rating.getByRole('checkbox', { name }).tap()
  }
  await rating.getByPlaceholder('请输入评价内容~').fill('很好背')
  const sent = phone.page.waitForRequest('**/order/evaluation_action')
  await phone.loseReply('order/evaluation_action')
  await submit.tap()
  expect((await sent).postDataJSON()).toMatchObject({ labels: '1,4', content: '很好背', images: '' })
  await phone.says('评价成功')
  await expect(phone.screen('pages/tabbar/index')).toBeVisible()
})

test('points buy something once, though nobody has said so before the app is closed; money is paid at the second try', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  const goods = phone.screen('pages2/ptGoodsDetail/ptGoodsDetail')
  const checkout = phone.screen('pages2/ptGoodsDetail/integral')
  const buy = async (id: number, price: string) => {
    await phone.open(`pages2/ptGoodsDetail/ptGoodsDetail?id=${id}`)
    await goods.getByRole('button', { name: '立即购买' }).tap()
    await goods.locator('.variant-sheet').getByRole('button', { name: '立即购买' }).tap()
    await expect(checkout.locator('.page-foot')).toContainText(price)
    await checkout.getByRole('button', { name: '去付款' }).tap()
  }
  const hub = phone.screen('pages2/ptGoodsDetail/order')
  await phone.page.route(
    '**/integral/direct_action',
    async route => {
      await route.fetch()
      await phone.order({ path: 'index/order/index', times: 3, fail: 'drop' }) // where the app looks for it
      await route.fulfill({ status: 502, body: '<h1>Bad Gateway</h1>' })
    },
    { times: 1 },
  )
  await buy(601, '合计:20积分')
  await phone.says('网络不稳定，请重试')
  await phone.restart()
  await buy(601, '合计:20积分')
  await expect(checkout.getByText('订单支付成功')).toBeVisible()
  await checkout.getByRole('button', { name: '查看订单' }).tap()
  await hub.getByRole('tab', { name: '实物商品' }).tap()
  await expect(hub.getByRole('tab', { name: /全部/ })).toContainText('12')

  await buy(601, '合计:20积分')
  await phone.says('您积分不足！')

  await buy(603, '合计:259.00元')
  await phone.page.getByText('支付失败', { exact: true }).tap()
  await checkout.getByRole('button', { name: '重新支付' }).tap()
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await expect(checkout.getByText('订单支付成功')).toBeVisible()
  await checkout.getByRole('button', { name: '查看订单' }).tap()
  await expect(hub).toBeVisible()
  await phone.goBack()
  await expect(checkout.getByText('订单支付成功')).toBeVisible() // and nothing to pay beneath it
})

test('a new member has their courses and points, and the plan that they choose meanwhile', async ({
  phone,
}) => {
  await phone.start({ as: 'student' })
  await phone.open('pages1/members/members')
  const members = phone.screen('pages1/members/members')
  const foot = members.locator('.page-foot')
  await expect(foot).toContainText('新会员首月仅需9.90元')
  await members.getByRole('button', { name: '立即领取' }).tap()
  await phone.says('请先购买会员卡再领取')
  await members.getByRole('radio', { name: '季卡' }).tap()
  await foot.getByRole('button', { name: '立即购买' }).tap()
  const answer = await phone.hold('index/card/index')
  await phone.page.getByText('支付成功', { exact: true }).tap()
  await members.getByRole('radio', { name: '年卡' }).tap()
  await answer()
  await expect(members.locator('.member-card')).toContainText('剩余92天')
  await expect(foot).toContainText('￥199.00')
  await members.getByRole('button', { name: '立即领取' }).tap()
  await phone.says('领取成功')
  const renewed = phone.replied('index/card/index') // they may have bought on another phone
  await phone.do('background')
  await phone.do('foreground')
  await renewed
  await members.locator('li button').nth(1).tap()
  await expect(phone.screen('pages1/video_list/video_list')).toBeVisible()
})

test('an article opens when it has been shared, or paid with points', async ({ phone }) => {
  await phone.start({ as: 'student' })
  await phone.page.evaluate(() => {
    let calls = 0
    navigator.share = async () => {
      if (!calls++) throw new DOMException('', 'AbortError')
    }
  })
  await phone.open('pages1/point/point?id=101')
  const article = phone.screen('pages1/point/point')
  const more = article.getByRole('button', { name: '点击查看原文' })
  await more.tap()
  const share = article.getByRole('button', { name: '我要分享' })
  await share.tap() // they change their mind
  await expect(share).toBeEnabled()
  await share.tap()
  await expect(more).toBeHidden()

  await article.getByRole('button', { name: '静脉输液的常见反应' }).tap()
  await more.tap()
  const checkout = phone.screen('pages1/point/pay')
  await checkout.getByRole('switch').tap()
  await expect(checkout.locator('.page-foot')).toContainText('￥0.00')
  await checkout.getByRole('button', { name: '去支付' }).tap()
  await phone.says('购买成功')
  await expect(article).toBeVisible()
  await expect(more).toBeHidden()
})
