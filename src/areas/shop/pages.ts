import { page, type AreaPages } from '@/ui/areaPages'
import type { CheckoutName } from './checkout/checkouts'
import type { GoodsPageName } from './detail/goodsPages'

const checkout = (of: CheckoutName) => page(() => import('./checkout/CheckoutPage.vue'), { of })

const paidPage = () => import('./paid/PaidPage.vue')
const goods = (of: GoodsPageName) => page(() => import('./detail/GoodsPage.vue'), { of })
const shelf = (of: 'courses' | 'products') => page(() => import('./goods/ShelfPage.vue'), { of })
const addressBook = (of: 'newer' | 'older') => page(() => import('./address/AddressBookPage.vue'), { of })

export const pages: AreaPages = {
  'pages1/index/goodsDetail/goodsDetail': goods('olderGoods'),
  'pages1/index/goodsDetail/productDetail': goods('olderProduct'),
  'pages3/productGoods/productGoods': goods('product'),
  'pages3/virtualGoods/virtualGoods': goods('course'),
  'pages/goods/detail': page(() => import('./detail/FirstGoodsPage.vue')),
  'pages1/index/goodsDetail/appraise': page(() => import('./detail/ReviewsPage.vue')),
  'pages1/index/goodsList': shelf('courses'),
  'pages1/index/goodsList2': shelf('products'),

  'pages1/index/goodsDetail/payment': checkout('olderCourse'),
  'pages1/index/goodsDetail/order': checkout('olderProduct'),
  'pages1/index/goodsDetail/checkoutSuccess': page(() => import('./checkout/WaitingOrderPage.vue')),
  'pages1/index/goodsDetail/paySucess': page(paidPage, {
    study: 'pages/tabbar/study1',
    home: 'pages/tabbar/index',
  }),
  'pages1/index/goodsDetail/paySucess2': page(paidPage, {
    study: 'pages1/user/study/study',
    home: 'pages/index/index',
  }),

  'pages1/index/goodsDetail/address': addressBook('older'),
  'pages1/index/goodsDetail/addressedit': page(() => import('./address/AddressPage.vue')),
  'pages2/ptGoodsDetail/address': addressBook('newer'),

  'pages2/classPayment/classPayment': checkout('olderClass'),
  'pages3/productGoods/payment': checkout('product'),
  'pages3/virtualGoods/payment': checkout('course'),
  'pages3/classPayment/classPayment': checkout('described'),

  'pages3/couponList/couponList': page(() => import('./coupons/CouponListPage.vue')),
  'pages/recharge/recharge': page(() => import('./coins/RechargePage.vue')),
  'pages/rechargeRecord/rechargeRecord': page(() => import('./coins/RechargeListPage.vue')),
}
