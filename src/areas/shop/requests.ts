import { api, cm } from '@/request'

/** How many coins the person has. */
export const loadBalance = () => cm<{ balance: string }>(api.rechargeGet_data)
