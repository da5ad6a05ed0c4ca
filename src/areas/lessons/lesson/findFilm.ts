import { device } from '@/phone/device'
import { isDone } from '@/request'
import { keptFilm } from '../downloads/onPhone'
import * as requests from '../requests'
import type { Id, LessonVideo, PlayCredential } from '../types'
import type { Way } from './ways'

/** Only the video service's own player can show these. */
export const isEncrypted = ({ encrypt }: LessonVideo) =>
  encrypt === 'AliyunVoDEncryption' && device.platform === 'android'

/** What the video service wants to see before it plays a film. It does not last as long as a film. */
export const sourceWith = ({ auth, expire_time }: PlayCredential) => {
  return { address: auth, expires: Date.now() + expire_time * 1000 }
}

/** What is played in a lesson, from the phone or from the network. `known` runs when the lesson is. */
export async function findFilm(lesson: Id, way: Way, known: () => void) {
  const reply = await way.asks.video(lesson)
  if (!isDone(reply)) return undefined
  known()
  const { info: video, lists } = reply
  const film = { video, definitions: lists ?? [], isKept: false, expires: Infinity }

  const address = way.playsDownloads ? await keptFilm(video.video_id) : undefined
  if (address) return { ...film, address, isKept: true }
  if (!way.alwaysAsksCredential && !isEncrypted(video)) return film
  const credential = await requests.credential(video.video_id)
  return isDone(credential) ? { ...film, ...sourceWith(credential) } : undefined
}
