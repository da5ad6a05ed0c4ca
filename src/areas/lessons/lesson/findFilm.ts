import type { Definition } from '@/areas/video'
import { device } from '@/phone/device'
import { downloads } from '@/phone/outside/downloads'
import { isDone } from '@/request'
import { keptFilm } from '../downloads/onPhone'
import { authOf } from '../downloads/startDownload'
import * as requests from '../requests'
import type { Id, LessonVideo, PlayCredential } from '../types'
import type { PlayMode } from './playModes'

/** The film of a lesson, and where it can be had. */
export interface FoundFilm {
  video: LessonVideo
  /** The qualities of a film in pieces. Empty for one that is played from the phone. */
  definitions: readonly Definition[]
  /** Set when the film is played from elsewhere than `video.video_url`: from the phone, or with a credential. */
  address?: string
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

/** A credential may run out before the film has ended. */
export async function sourceWith(video: LessonVideo, credential: PlayCredential) {
  const expires = Date.now() + credential.expire_time * 1000
  return { address: await downloads.addressWith(authOf(video.video_id, video, credential)), expires }
}

/** Finds the film on the phone or in the network. `known` is called before its credential is asked for. */
export async function findFilm(
  lesson: Id,
  mode: PlayMode,
  known: () => void,
): Promise<FoundFilm | undefined> {
  const asked = Date.now()
  const reply = await mode.asks.video(lesson)
  if (!isDone(reply)) return undefined
  known()
  const { info: video, lists } = reply
  const film = { video, definitions: lists ?? [], isKept: false, expires: Infinity, asked }

  const address = mode.playsDownloads ? await keptFilm(video.video_id) : undefined
  if (address) return { ...film, definitions: [], address, isKept: true }
  if (!mode.alwaysAsksCredential && !isEncrypted(video)) return film
  const credential = await requests.credential(video.video_id)
  return isDone(credential) ? { ...film, ...(await sourceWith(video, credential)) } : undefined
}
