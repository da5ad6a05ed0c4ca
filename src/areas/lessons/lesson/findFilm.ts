import { device } from '@/phone/device'
import { failed, isDone } from '@/request'
import { keptFilm } from '../downloads/startDownload'
import * as requests from '../requests'
import type { Id, LessonVideo } from '../types'
import type { Way } from './ways'

/** Only the video service's own player can show these. */
export const isEncrypted = ({ encrypt }: LessonVideo) =>
  encrypt === 'AliyunVoDEncryption' && device.platform === 'android'

/** What the video service wants to see before it plays a film; nothing when it can't be had. */
export async function credentialFor(video: LessonVideo, way: Way) {
  if (!way.alwaysAsksCredential && !isEncrypted(video)) return { expires: Infinity }
  const reply = await requests.credential(video.video_id)
  if (failed(reply)) return undefined
  return { address: reply.auth, expires: Date.now() + reply.expire_time * 1000 }
}

/** What is played in a lesson, from the phone or from the network. */
export async function findFilm(lesson: Id, way: Way) {
  const reply = await way.asks.video(lesson)
  if (!isDone(reply)) return undefined
  const { info: video, lists } = reply
  const kept = way.playsDownloads ? await keptFilm(video.video_id) : undefined
  const source = kept ? { address: kept, isKept: true, expires: Infinity } : await credentialFor(video, way)
  return source && { isKept: false, ...source, video, definitions: lists ?? [] }
}
