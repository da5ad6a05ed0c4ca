import { webAddress } from '@/ui/openTarget'
import { siteOf } from '@/utils/settings'

/** The mock exam's own web site: no other page may ask for payments here. */
export function isMockExamSite(address: string | undefined, site = siteOf('mockExamUrl')): boolean {
  const asked = webAddress(address)
  const { origin, pathname } = new URL(site)
  return asked?.origin === origin && asked.pathname.startsWith(pathname)
}

export interface SitePurchase {
  /** The order as the payment channel wants it: handed on as it came. */
  prepay: unknown
  /** What the site calls it. */
  id: string | number
}

/** The site asks for a payment by posting `[{ msg: { title: '购买', data: '{"prepay":…,"id":57}' } }]`. */
export function readPurchase(posted: unknown): SitePurchase | undefined {
  try {
    const [{ msg }] = posted as [{ msg: { title: string; data: string } }]
    const { prepay, id } = JSON.parse(msg.data) as SitePurchase
    return msg.title === '购买' ? { prepay, id } : undefined
  } catch {
    return undefined // no message of this kind
  }
}

/** How a payment went, as the site reads it. */
export const outcomeText = (isPaid: boolean, { id }: SitePurchase) =>
  `${isPaid ? '支付成功' : '支付失败'}｜${id}`
