import type { PlayerKind } from '@/areas/video'
import { device } from '@/phone/device'
import type { Route } from '@/phone/pages'
import * as requests from '../requests'

/** What differs between the players for lessons. People choose theirs in the settings. */
export interface PlayMode {
  /** The page that plays so. */
  route: Route
  player: PlayerKind
  /** The player stands in a web page of its own. */
  isWebPage?: boolean
  /** The requests for a chapter's lessons, and for the film of one: free courses have their own, and no credentials. */
  asks: Pick<typeof requests, 'lessons' | 'video'> & Partial<Pick<typeof requests, 'credential'>>
  /** The service counts what was seen. */
  counts: boolean
  /** A lesson that was seen whole on another phone begins anew, wherever it was left since. */
  restartsSeen?: boolean
  /** Every film needs a credential of the video service; otherwise only those that it has encrypted. */
  alwaysAsksCredential?: boolean
  /** A film that is on the phone is played from there. */
  playsDownloads?: boolean
  /** When a lesson's row says 播放中: from its first start on, or only while it plays. */
  marksPlaying?: 'started' | 'playing'
  /** A tap anywhere on a film that is for sale offers to buy it. */
  coversLocked?: boolean
  /** No other tab is opened while a lesson is asked for. */
  tabsWait?: boolean
  /**
   * How the quality that was picked is kept for the next film: `byName` as 高清 in place of "SD"; `atOnce` before the
   * service has heard of it.
   */
  keepsQuality: { byName?: boolean; atOnce?: boolean }
  /** Accounts from the short-video channel see so many seconds of each lesson. */
  channelTrial?: number
  /** A lesson's quiz shows only when it has questions. */
  hidesEmptyQuiz?: boolean
  /** The player has to be made anew for the first film that the video service has encrypted. */
  reloadsForEncrypted?: boolean
  /** When a film fails, the page asks what to do. */
  asksOnFailure?: boolean
}

const bought = { asks: requests, counts: true }
const videoLook = { ...bought, route: 'pages1/video_list/video_look', tabsWait: true } as const

export type PlayModeName = 'native' | 'webPage' | 'inPage' | 'free'

export const playModes: Record<PlayModeName, PlayMode> = {
  /** "STS模式" in the settings. */
  native: {
    ...videoLook,
    player: device.iosVersion < 18 ? 'native' : 'nativeIos18',
    alwaysAsksCredential: true,
    playsDownloads: true,
    keepsQuality: { byName: true },
  },
  /** "普通模式" */
  webPage: {
    ...videoLook,
    player: 'webPage',
    isWebPage: true,
    restartsSeen: true,
    coversLocked: true,
    marksPlaying: 'started',
    keepsQuality: { byName: true, atOnce: true },
  },
  /** "优越模式" */
  inPage: {
    ...bought,
    route: 'pages1/video_list/video_look_new',
    player: 'lesson',
    restartsSeen: true,
    coversLocked: true,
    marksPlaying: 'playing',
    keepsQuality: {},
    channelTrial: 30,
    hidesEmptyQuiz: true,
    reloadsForEncrypted: true,
    asksOnFailure: true,
  },
  /** Courses that cost nothing, whatever the settings say. */
  free: {
    asks: { lessons: requests.freeLessons, video: requests.freeVideo },
    counts: false,
    route: 'pages2/free_video_player/free_video_player',
    player: 'freeVideo',
    restartsSeen: true,
    keepsQuality: {},
    asksOnFailure: true,
  },
}
