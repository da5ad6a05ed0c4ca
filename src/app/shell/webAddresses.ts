import type { Query } from '@/phone/pages'
import { webAddress } from '@/ui/openTarget'
import { decoded } from '@/utils/url'

/** `item` holds the address in encoded form and wins over `urls`, which holds it as it is. */
export function plainWebAddress({ item, type, urls }: Query): string | undefined {
  if (!item) return urls
  return decoded(item) + (type === '1' ? '?left=applet' : '&left=applet')
}

/** The service's own web pages are told who is signed in; no other address learns the token. */
export function ownWebAddress(
  urls: string | undefined,
  token: string | undefined,
  ownOrigins: readonly string[],
) {
  const origin = webAddress(urls)?.origin
  if (!urls || !token || !origin || !ownOrigins.includes(origin)) return urls
  return `${urls}${urls.includes('?') ? '&' : '?'}code=kvpo${token}`
}
