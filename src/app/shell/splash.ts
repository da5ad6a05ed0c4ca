/** An advertisement of the start: a full-screen picture, and where a tap leads. */
export interface SplashAdItem {
  _id: string | number
  image: string
  /** One of our pages, a web address, or nothing. */
  url: string
}

export interface SplashAdReply {
  list: SplashAdItem[]
  /** Seconds until the app goes on by itself; 5 where the service doesn't say. */
  time?: number
}

/** Successive starts show the advertisements in turn. */
export function nextAdvert(last: string | undefined, count: number): number {
  const next = last === undefined ? 0 : Number(last) + 1
  return next < count ? next : 0
}
