import { site } from '@/ui/share'

/** A link to an e-book's chapter. It opens the chapter for `pid`, who shares it, once a friend has tapped it. */
export function chapterLink(ids: { id: number; cid: number; pid: number | string }): string {
  const query = new URLSearchParams(Object.entries(ids).map(([name, id]) => [name, String(id)]))
  const target = `${site()}#/pages/course_purchase/course?${query}`
  return `${site()}static/html/redirect.html?app3Redirect=${encodeURIComponent(target)}`
}
