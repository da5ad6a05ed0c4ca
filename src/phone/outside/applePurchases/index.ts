import { isPlayed } from '../isPlayed'
import type { ApplePurchases } from './client'
import { purchasesStandIn } from './standIn'

export * from './client'

const fail = () => Promise.reject(new Error('应用内购买尚未接入'))
/** Nothing is played in a build for phones. The real part belongs here; until then each try says that it is missing. */
const onPhones: ApplePurchases = {
  isOffered: fail,
  products: fail,
  purchase: fail,
  unfinished: fail,
  finish: fail,
}

export const applePurchases: ApplePurchases = isPlayed ? purchasesStandIn : onPhones
