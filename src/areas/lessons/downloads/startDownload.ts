import { authFor } from '@/areas/video'
import { downloads, type VidAuth } from '@/phone/outside/downloads'
import { failed, isDone, quietly } from '@/request'
import { downloadRecords, forgetDownload } from '@/store/downloadRecords'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { showWork } from '@/ui/atWork'
import * as requests from '../requests'
import type { LessonItem, LessonVideo } from '../types'

/** What a lesson's film is downloaded with; nothing when the service doesn't give it. */
export async function vidAuth(vid: string, address: string | Promise<string>): Promise<VidAuth | undefined> {
  const [credential, known] = await showWork(Promise.all([requests.credential(vid), address]))
  return isDone(credential) ? authFor(vid, credential.auth, known) : undefined
}

/** Where the film is by now, or "": most downloaders find it by its credential, or know the place from before. */
export async function newAddress(lesson: number): Promise<string> {
  const film = await requests.video(lesson, { ...quietly, inBackground: true, timeoutMs: 5000 })
  return failed(film) ? '' : film.info.video_url
}

/** The person is shown the qualities to choose from, and the film comes in the one that they pick. */
export function beginDownload(auth: VidAuth): void {
  globalData.isStartDownload = true
  downloads.prepareVidAuth(auth)
}

/** Notes for which lesson and whom the film is on the phone: the downloader knows neither. */
export function recordDownload(course_id: number | '', lesson: LessonItem, video: LessonVideo): void {
  const { video_id: vid, name, screen_status } = video
  forgetDownload(vid)
  const whose = { user_id: session.user!.id, course_id, chapter_id: lesson.id, vid }
  downloadRecords.change(list => list.push({ ...whose, createTime: Date.now(), name, screen_status }))
}
