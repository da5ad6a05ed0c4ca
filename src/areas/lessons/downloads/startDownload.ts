import { downloads, type VidAuth } from '@/phone/outside/downloads'
import { isDone } from '@/request'
import { downloadRecords, forgetDownload } from '@/store/downloadRecords'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { showWork } from '@/ui/atWork'
import * as requests from '../requests'
import type { Id, LessonItem, LessonVideo, PlayCredential } from '../types'

/** What the players and the downloader of the video service take for a film. */
export const authOf = (vid: string, { video_url }: LessonVideo, { auth }: PlayCredential): VidAuth => {
  return { vid, playAuth: auth, region: 'cn-shanghai', address: video_url }
}

/** The same for the film of a lesson, asked for anew; nothing when the service doesn't give it. */
export async function vidAuth(lesson: Id, vid: string): Promise<VidAuth | undefined> {
  const [film, credential] = await showWork(Promise.all([requests.video(lesson), requests.credential(vid)]))
  return isDone(film) && isDone(credential) ? authOf(vid, film.info, credential) : undefined
}

/** The person is shown the qualities to choose from, and the film comes in the one that they pick. */
export function beginDownload(auth: VidAuth): void {
  globalData.isStartDownload = true
  downloads.prepareVidAuth(auth)
}

/** Notes for which lesson and whom the film is on the phone: the downloader knows neither. */
export function recordDownload(course_id: Id, lesson: LessonItem, video: LessonVideo): void {
  const { video_id: vid, name, screen_status } = video
  forgetDownload(vid)
  const whose = { user_id: session.user!.id, course_id, chapter_id: lesson.id, vid }
  downloadRecords.change(list => list.push({ ...whose, createTime: Date.now(), name, screen_status }))
}
