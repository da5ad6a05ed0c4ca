import type { Query } from '@/phone/pages'
import { webAddress } from '@/ui/openTarget'

/** `item` holds the address in encoded form and wins over `urls`, which holds it as it is. */
export function plainWebAddress({ item, type, urls }: Query): string | undefined {
  if (!item) return urls
  return decode(item) + (type === '1' ? '?left=applet' : '&left=applet')
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text // was not encoded
  }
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
