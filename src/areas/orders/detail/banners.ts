import type { ShopOrder } from '../types'

interface Banner {
  name: string
  line: string
  icon: string
}

/** How an order stands, by `status`. */
const banners: readonly Banner[] = [
  { name: '待付款', line: '去付款', icon: 'pending-payment' },
  { name: '待发货', line: '你的商品已成功出库啦，我们会以最快的速度发货', icon: 'send-gift-o' },
  { name: '待收货', line: '你的宝贝已经在路上啦', icon: 'logistics' },
  { name: '已完成', line: '感谢对我们产品的使用', icon: 'passed' },
  { name: '已取消', line: '你的订单已取消，感谢对我们产品的使用', icon: 'close' },
]
/** Once it is given back, by `refund_status`. */
const returns = ['退款中', '已退款', '待审核', '退货中', '已退货']

export function bannerOf({ status, refund_status }: ShopOrder): Banner | undefined {
  if (Number(status) !== 5) return banners[status]
  return { name: returns[refund_status] ?? '', line: '售后无忧', icon: 'after-sale' }
}
