import { isPlayed } from '../isPlayed'
import type { Payment } from './client'
import { paymentStandIn } from './standIn'

export * from './client'

/** Nothing is played in a build for phones. The real part belongs here; until then each try says that it is missing. */
const onPhones: Payment = { pay: () => Promise.reject(new Error('支付功能尚未接入')) }

/** Pays the orders that the service has prepared. */
export const payment: Payment = isPlayed ? paymentStandIn : onPhones
