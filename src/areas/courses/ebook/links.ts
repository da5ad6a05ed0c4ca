import { site } from '@/ui/share'

/** A link to an e-book's chapter. Once a friend has tapped it, the chapter is open to `pid`, the one who shared it. */
export function chapterLink(ids: { id: number; cid: number; pid: number | string }): string {
  const query = new URLSearchParams(Object.entries(ids).map(([name, id]) => [name, String(id)]))
  const target = `${site()}#/pages/course_purchase/course?${query}`
  return `${site()}static/html/redirect.html?app3Redirect=${encodeURIComponent(target)}`
}
