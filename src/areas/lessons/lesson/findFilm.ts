import type { Definition } from '@/areas/video'
import { device } from '@/phone/device'
import { isDone } from '@/request'
import { keptFilm } from '../downloads/onPhone'
import * as requests from '../requests'
import type { Id, LessonVideo, PlayCredential } from '../types'
import type { Way } from './ways'

/** What is played in a lesson, and from where. */
export interface FoundFilm {
  video: LessonVideo
  /** Those of a film that comes in pieces from the network. */
  definitions: readonly Definition[]
  /** Of a film that can't be had by the address that everybody knows. */
  address?: string
  /** That address is on the phone. */
  isKept: boolean
  /** When the address runs out, in ms. */
  expires: number
  /** When the service was asked for it, in ms. */
  asked: number
}

/** Only the video service's own player can show these. */
export const isEncrypted = ({ encrypt }: LessonVideo) =>
  encrypt === 'AliyunVoDEncryption' && device.platform === 'android'

/** What the video service wants to see before it plays a film. It does not last as long as a film. */
export const sourceWith = ({ auth, expire_time }: PlayCredential) => {
  return { address: auth, expires: Date.now() + expire_time * 1000 }
}

/** What is played in a lesson, from the phone or from the network. `known` runs when the lesson is. */
export async function findFilm(lesson: Id, way: Way, known: () => void): Promise<FoundFilm | undefined> {
  const asked = Date.now()
  const reply = await way.asks.video(lesson)
  if (!isDone(reply)) return undefined
  known()
  const { info: video, lists } = reply
  const film = { video, definitions: lists ?? [], isKept: false, expires: Infinity, asked }

  const address = way.playsDownloads ? await keptFilm(video.video_id) : undefined
  if (address) return { ...film, definitions: [], address, isKept: true }
  if (!way.alwaysAsksCredential && !isEncrypted(video)) return film
  const credential = await requests.credential(video.video_id)
  return isDone(credential) ? { ...film, ...sourceWith(credential) } : undefined
}
