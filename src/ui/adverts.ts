import { api, cm, quietly } from '@/request'
import type { Query } from '@/phone/pages'
import { openTarget } from './openTarget'

/** Where an advertisement stands. Goods and lessons opened from it pass this on to their orders. */
const placements = {
  splash: 1,
  home: 2,
  studyBottom: 3,
  mineTop: 4,
  mineBottom: 5,
  newsDetail: 6,
  studyGoods: 7,
  floatingVideo: 8,
} as const

export type Placement = keyof typeof placements

export interface Advert {
  id: number | string
  /** One of our pages, a web address, or nothing. */
  url?: string
}

/** The query that tells a page which advertisement opened it. */
export function advertQuery(placement: Placement, id: Advert['id']) {
  return { fromAdType: placements[placement], adId: id }
}

/** Opens what an advertisement leads to and tells the service. An advertisement without an address does nothing. */
export function openAdvert({ id, url }: Advert, placement: Placement): boolean {
  if (!url) return false
  const opened = openTarget(url, advertQuery(placement, id))
  reportAdvertView(placement, id)
  return opened
}

export function reportAdvertView(placement: Placement, id: Advert['id']): void {
  void cm(api.advertisementAdvert_view, { type: placements[placement] - 1, id }, quietly)
}

/** Which advertisement has led to a page, by the page's query. It counts only when both parts are known. */
export function advertOf({ adId, fromAdType }: Query): { adId: string; fromAdType: string } {
  return adId && fromAdType ? { adId, fromAdType } : { adId: '', fromAdType: '' }
}

/** The same in the form that orders send: "31_4", or "_" for none. */
export function advertTag(query: Query): string {
  const { adId, fromAdType } = advertOf(query)
  return `${adId}_${fromAdType}`
}
