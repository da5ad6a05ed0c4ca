import type { Query } from '@/phone/pages'
import { authFor } from '../authFor'
import type { Film, Quality } from '../types'

/**
 * What the web player page is opened with, in this order. No address holds the person's sign-in: the page is told
 * by message.
 */
export interface HybridPlayerQuery {
  video_id: string
  /** In px. */
  width: number
  height: number
  encrypt: string
  /** Where the film starts, in seconds. */
  seek: number
  cover: string
  /** The phone lies on its side. */
  isfull: boolean
  /** The lesson follows one that was played here. */
  isnext: boolean
  /** The lesson's place in its chapter, and the last one there is. */
  curindex: number
  maxindex: number
  /** By this the page asks for the film's qualities; other films come with what they are played with. */
  infoId?: string | number
  /** The credential of the video service, for its own player. */
  auth?: string
  videoUrl?: string
  /** The code of the quality to start in. */
  localQuality?: string
  /** The lesson. */
  chapter_id: string | number
  /** Whether comments fly over the film. */
  danmuDefault: boolean
  /** 1 for the production service, 0 for the test service. */
  create: number
  try_num: number
  /** 0 while the lesson is for sale. */
  lock_status: number
}

export function webPlayerAddress(query: HybridPlayerQuery): string {
  const fields = Object.entries(query).filter(([, value]) => value !== undefined)
  return `/hybrid/html/index.html?${new URLSearchParams(fields.map(([name, value]) => [name, String(value)]))}`
}

/** A film in pieces has its qualities; every other one has an address. */
export const isInPieces = ({ encrypt }: Query) => encrypt === 'HLSEncryption'

/** The film that the page was opened for. */
export function filmOf(query: Query, qualities?: readonly Quality[]): Film {
  const { video_id = '', auth, videoUrl = '', localQuality, cover, chapter_id } = query
  const trial = Number(query.try_num)
  return {
    source: qualities ?? (auth && auth !== 'false' ? authFor(video_id, auth, videoUrl) : videoUrl),
    quality: localQuality,
    cover,
    start: Number(query.seek) || 0,
    trial,
    locked: Number(query.lock_status) === 0 && !trial,
    lesson: chapter_id,
  }
}
