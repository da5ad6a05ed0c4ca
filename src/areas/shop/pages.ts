import { page, type AreaPages } from '@/ui/areaPages'
import type { CheckoutName } from './checkout/checkouts'

const checkout = (of: CheckoutName) => page(() => import('./checkout/CheckoutPage.vue'), { of })

export const pages: AreaPages = {
  'pages1/index/goodsDetail/payment': checkout('olderCourse'),
  'pages1/index/goodsDetail/order': checkout('olderProduct'),
  'pages2/classPayment/classPayment': checkout('olderClass'),
  'pages3/productGoods/payment': checkout('product'),
  'pages3/virtualGoods/payment': checkout('course'),
  'pages3/classPayment/classPayment': checkout('described'),
}
