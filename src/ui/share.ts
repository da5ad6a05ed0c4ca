import { scaledPhoto } from '@/phone/files'
import { send } from '@/phone/network'
import { shareWebPage, type SharedPage } from '@/phone/outside/share'
import { modal, toast } from '@/phone/overlays'
import type { Query, Route } from '@/phone/pages'
import { getCurrentPageUrl } from '@/utils/getCurrentPageUrl'
import { siteOf } from '@/utils/settings'

/** The largest picture that may go along with a link. */
const largestPictureBytes = 20 * 1024

/** Offers a web page to a chat. */
export function AppShare(href: string, title: string, summary: string, imageUrl: string): Promise<void> {
  return offer('前往微信分享好友', { scene: 'WXSceneSession', href, title, summary }, imageUrl)
}

/** Offers a web page to the moments. */
export function AppShareFrend(href: string, title: string, summary: string, imageUrl: string): Promise<void> {
  return offer('前往微信分享到朋友圈', { scene: 'WXSceneTimeline', href, title, summary }, imageUrl)
}

/** The service's mobile web site, for people without the app. */
export const site = () => siteOf('mobileSite')

/** One of our pages as a link for others. */
export function linkTo(route: Route, query: Readonly<Record<string, number | string>>): string {
  const pairs = Object.entries(query).map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
  return `${site()}#/${route}?${pairs.join('&')}`
}

/** A page of the site whose path differs from that of our page. It gets the same query. */
export function webPage(path: string, query: Query): string {
  return `${site()}#/${path}${getCurrentPageUrl({ ...query, appshare: '1' })}`
}

/** Shares a web page with a chat at once. */
export function h5Share(imageUrl: string, title: string, summary: string, href: string): void {
  void shareWebPage({ scene: 'WXSceneSession', href, title, summary, picture: imageUrl })
}

async function offer(content: string, page: SharedPage, imageUrl: string): Promise<void> {
  const picture = compressImage(imageUrl) // while the person reads
  if (!(await modal({ title: '微信分享', content }))) return
  if ((await shareWebPage({ ...page, picture })) === 'failed') toast('分享失败')
}

/** A copy small enough for a shared link. Without one the link goes without a picture. */
async function compressImage(url: string): Promise<Blob | undefined> {
  try {
    const reply = await send({ url })
    if (reply.status !== 200) return undefined
    const picture = await createImageBitmap(await reply.blob())
    const width = url.endsWith('.jpg') ? 100 : 80
    const copy = await scaledPhoto(picture, width / picture.width, 0.2)
    return copy.size < largestPictureBytes ? copy : undefined
  } catch {
    return undefined
  }
}
