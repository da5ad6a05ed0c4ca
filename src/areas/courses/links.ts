import type { Query } from '@/phone/pages'
import { getCurrentPageUrl } from '@/utils/getCurrentPageUrl'
import { settings } from '@/utils/settings'

const site = () => new URL(settings.mobileSite, location.href).href

/** A page of the service's web site that shows the same to who has no app. It gets what our page was opened with. */
export function webPage(path: string, query: Query): string {
  return `${site()}#/${path}${getCurrentPageUrl({ ...query, appshare: '1' })}`
}

/** A link to an e-book's chapter. It opens the chapter for `pid`, who shares it, once a friend has tapped it. */
export function chapterLink(ids: { id: number; cid: number; pid: number | string }): string {
  const query = new URLSearchParams(Object.entries(ids).map(([name, id]) => [name, String(id)]))
  const target = `${site()}#/pages/course_purchase/course?${query}`
  return `${site()}static/html/redirect.html?app3Redirect=${encodeURIComponent(target)}`
}
