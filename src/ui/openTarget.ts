import { navigateTo, openPath, type QueryInput } from '@/phone/pages'
import { parseUrl } from '@/utils/url'

/**
 * Opens a target that came as text, from the service or a chat: one of our pages, or a web address.
 * Anything else, such as a script, opens nothing. `extra` joins the query of our own pages.
 */
export function openTarget(target: string, extra?: QueryInput): boolean {
  if (target.includes('http')) return navigateTo('pages1/web_view/commonWbeView', { urls: target })
  return target !== '' && openPath(target, extra)
}

/** A web address that may be shown, or `undefined` for everything that could run in its place. */
export function webAddress(text: string | undefined): URL | undefined {
  const url = parseUrl(text)
  return url && /^https?:$/.test(url.protocol) ? url : undefined
}
