import type { ApplePurchases } from './client'
import { purchasesStandIn } from './standIn'

export * from './client'

export const applePurchases: ApplePurchases = purchasesStandIn
