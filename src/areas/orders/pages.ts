import { page, type AreaPages } from '@/ui/areaPages'
import type { HubName } from './actions/actions'

const order = (of: HubName) => page(() => import('./detail/OrderPage.vue'), { of })
const tracking = (closesIfEmpty: boolean) =>
  page(() => import('./detail/TrackingPage.vue'), { closesIfEmpty })

const request = (of: HubName) => page(() => import('./returns/ReturnRequestPage.vue'), { of })
const waybill = (of: HubName) => page(() => import('./returns/WaybillPage.vue'), { of })
const rating = (of: 'order' | 'course') => page(() => import('./rating/RatingPage.vue'), { of })

export const pages: AreaPages = {
  'pages2/ptGoodsDetail/order': page(() => import('./list/HubPage.vue')),
  'pages2/ptGoodsDetail/orderDetail': order('mall'),
  'pages2/ptGoodsDetail/xn_orderDetail': page(() => import('./detail/CourseOrderPage.vue')),
  'pages2/ptGoodsDetail/order_logistics': tracking(false),
  'pages2/ptGoodsDetail/order_refuse': request('mall'),
  'pages2/ptGoodsDetail/order_refuse_logistics': waybill('mall'),
  'pages2/ptGoodsDetail/order_evaluation': rating('order'),

  'pages1/user/orderForm/orderForm': page(() => import('./list/OlderListPage.vue')),
  'pages1/user/orderForm/oderDetil': order('older'),
  'pages1/user/orderForm/Logistics': tracking(true),
  'pages1/user/orderForm/oder_refund': request('older'),
  'pages1/user/orderForm/refund_odd': waybill('older'),
  'pages1/user/orderForm/order_evaluation': rating('order'),

  'pages1/user/study/study': page(() => import('./study/StudyListPage.vue')),
  'pages1/user/study/totranslation': rating('course'),

  'pages2/ptGoodsDetail/ptGoodsDetail': page(() => import('./points/PointsGoodsPage.vue')),
  'pages2/ptGoodsDetail/integral': page(() => import('./points/PointsCheckoutPage.vue')),
  'pages/integral/integral': page(() => import('./points/PointsHomePage.vue')),
  'pages1/members/members': page(() => import('./membership/MembershipPage.vue')),
  'pages1/point/point': page(() => import('./articles/ArticlePage.vue')),
  'pages1/point/pay': page(() => import('./articles/ArticleCheckoutPage.vue')),
}
