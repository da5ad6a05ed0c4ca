import { page, type AreaPages } from '@/ui/areaPages'
import type { CheckoutName } from './checkout/checkouts'

const checkout = (of: CheckoutName) => page(() => import('./checkout/CheckoutPage.vue'), { of })

const paidPage = () => import('./paid/PaidPage.vue')

export const pages: AreaPages = {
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

  'pages2/classPayment/classPayment': checkout('olderClass'),
  'pages3/productGoods/payment': checkout('product'),
  'pages3/virtualGoods/payment': checkout('course'),
  'pages3/classPayment/classPayment': checkout('described'),
}
