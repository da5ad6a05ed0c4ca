import { api, cm } from '@/request'

/** How many coins the person has. */
export const loadBalance = () => cm<{ balance: string }>(api.rechargeGet_data)

export const receiveCoupon = (id: number) =>
  cm(api.couponReceive_action, { id }, { type: 'post', isAllres: true, showToast: false })
