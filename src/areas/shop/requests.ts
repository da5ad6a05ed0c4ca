import { api, cm, post } from '@/request'

/** How many coins the person has. */
export const loadBalance = () => cm<{ balance: string }>(api.rechargeGet_data)

export const receiveCoupon = (id: number) =>
  post(api.couponReceive_action, { id }, { isAllres: true, showToast: false })
