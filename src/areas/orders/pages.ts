import { page, type AreaPages } from '@/ui/areaPages'
import type { HubName } from './actions/actions'

const order = (of: HubName) => page(() => import('./detail/OrderPage.vue'), { of })
const tracking = (of: HubName) => page(() => import('./detail/TrackingPage.vue'), { of })

export const pages: AreaPages = {
  'pages2/ptGoodsDetail/order': page(() => import('./list/HubPage.vue')),
  'pages2/ptGoodsDetail/orderDetail': order('mall'),
  'pages2/ptGoodsDetail/xn_orderDetail': page(() => import('./detail/CourseOrderPage.vue')),
  'pages2/ptGoodsDetail/order_logistics': tracking('mall'),

  'pages1/user/orderForm/orderForm': page(() => import('./list/OlderListPage.vue')),
  'pages1/user/orderForm/oderDetil': order('older'),
  'pages1/user/orderForm/Logistics': tracking('older'),

  'pages1/user/study/study': page(() => import('./study/StudyPage.vue')),
}
