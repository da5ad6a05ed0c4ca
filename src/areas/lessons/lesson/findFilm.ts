import { authFor, type Definition, type FilmSource } from '@/areas/video'
import { device } from '@/phone/device'
import { failed, isDone, quietly, type Reply } from '@/request'
import { keptFilm } from '../downloads/onPhone'
import type { LessonVideo, PlayCredential } from '../types'
import type { PlayMode } from './playModes'

/** The film of a lesson, and where it can be had. */
export interface FoundFilm {
  video: LessonVideo
  /** The qualities of a film in pieces. Empty for one that is played from the phone. */
  definitions: readonly Definition[]
  /** Set when the film is played from elsewhere than `video.video_url`: from the phone, or with a credential. */
  source?: FilmSource
  /** It is played from the phone. */
  isKept: boolean
  /** When its credential runs out, in ms. */
  expires: number
  /** When the service was asked for it, in ms. */
  asked: number
}

/** Only the video service's own player can show these. */
export const isEncrypted = ({ encrypt }: LessonVideo) =>
  encrypt === 'AliyunVoDEncryption' && device.platform === 'android'

/**
 * A credential may run out before the film has ended. It counts as over a little before: the video service's clock has
 * been running since it was made. Without a time it lasts until the player refuses it.
 */
export function sourceWith({ video_id, video_url }: LessonVideo, { auth, expire_time }: PlayCredential) {
  return {
    source: authFor(video_id, auth, video_url),
    expires: expire_time > 0 ? Date.now() + 0.9 * expire_time * 1000 : Infinity,
  }
}

/** Finds the film on the phone or in the network. `known` is called before its credential is asked for. */
export async function findFilm(lesson: number, mode: PlayMode, known: () => void): Promise<Reply<FoundFilm>> {
  const asked = Date.now()
  const reply = await mode.asks.video(lesson)
  if (!isDone(reply)) return reply
  known()
  const { info: video, lists } = reply
  const film = { video, definitions: lists ?? [], isKept: false, expires: Infinity, asked }

  const source = mode.playsDownloads ? await keptFilm(video.video_id) : undefined
  if (source) return { ...film, definitions: [], source, isKept: true }
  const needsCredential = mode.alwaysAsksCredential || isEncrypted(video)
  if (!needsCredential || !mode.asks.credential) return film
  const credential = await mode.asks.credential(video.video_id, quietly)
  if (!failed(credential)) return { ...film, ...sourceWith(video, credential) }
  // The service may give credentials to buyers only. Whoever tries a lesson sees it all the same, unless it is encrypted.
  if (!isEncrypted(video) && video.video_url) return film
  isDone(credential)
  return credential
}
