import type { Route } from '@/phone/pages'
import type { HubName } from '../actions/actions'
import type { OrderLine } from '../types'

/** What differs between the two generations of the page for an order. */
interface OrderPage {
  /** The page that takes the payment; by default this one does. */
  paysOn?: Route
  /** The name of the order's state comes from the service, and not from `stateOf`. */
  isNamedByService?: true
  /** Whether a line of the order comes by post. */
  isPosted(line: OrderLine): boolean
  showsParcel?: true
  showsVersions?: true
  showsRemark?: true
  showsDiscounts?: true
}

export const orderPages: Record<HubName, OrderPage> = {
  mall: {
    isPosted: ({ unit_type }) => unit_type === 1,
    showsParcel: true,
    showsVersions: true,
    showsRemark: true,
    showsDiscounts: true,
  },
  older: {
    paysOn: 'pages1/index/goodsDetail/checkoutSuccess',
    isNamedByService: true,
    isPosted: ({ type }) => type === 1,
  },
}
