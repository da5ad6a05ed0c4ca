import type { Payment } from './client'
import { paymentStandIn } from './standIn'

export * from './client'

/** Pays the orders that the service has prepared. */
export const payment: Payment = paymentStandIn
