import { navigateTo } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { session } from '@/store/session'
import { openSignIn } from '@/store/signIn'
import { openAdvert, reportAdvertView } from '@/ui/adverts'
import { openTarget } from '@/ui/openTarget'
import type { HomeBanner, HomeLink } from './types'

/** Advertisements that stand alone on the page. */
export interface SingleAdverts {
  centre?: HomeBanner
  popup?: HomeBanner
  floating?: HomeBanner
}

const places: Record<number, keyof SingleAdverts> = { 2: 'centre', 3: 'popup', 4: 'floating' }

/** Separates the carousel from the advertisements that stand alone. Of two for one place, the later one is shown. */
export function sortBanners(banners: readonly HomeBanner[]) {
  const single: SingleAdverts = {}
  for (const banner of banners) {
    const place = places[banner.type]
    if (place) single[place] = banner
  }
  return { carousel: banners.filter(({ type }) => type === 1), single }
}

const isPicture = (url: string) => url.includes('http') && /\.(jpe?g|png|gif)$/i.test(url)

/** Opens a banner or a feature button. Guests have to sign in first, and get there afterwards. */
export function openHomeLink({ id, url }: HomeLink): void {
  if (!url) return
  if (!session.token) {
    storage.set('openAppToUrl', url)
    return openSignIn({ openApp: 1 })
  }
  if (isPicture(url)) {
    navigateTo('pages3/previewPictures/previewPictures', { urls: url })
    reportAdvertView('home', id)
  } else {
    openAdvert({ id, url }, 'home')
  }
}

/** Advertisements that stand alone need no sign-in, and the service doesn't count their views. */
export function openSingleAdvert(advert?: HomeBanner): void {
  if (advert?.url) openTarget(advert.url)
}
