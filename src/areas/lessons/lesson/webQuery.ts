import { chosenQuality, qualityCode, type Film, type HybridPlayerQuery } from '@/areas/video'
import { orientation } from '@/phone/device'
import { api } from '@/request'
import type { Lesson } from './useLesson'

/** Where the web player page finds the film. For the qualities of one in pieces it asks the service itself. */
function sourceOf({ video, source }: NonNullable<Lesson['played']['value']>) {
  const localQuality = qualityCode(chosenQuality())
  if (video.encrypt === 'HLSEncryption') return { infoId: video.id, localQuality }
  const videoUrl = video.video_url
  return typeof source === 'object' && 'playAuth' in source
    ? { auth: source.playAuth, videoUrl, localQuality }
    : { videoUrl }
}

/** `view`: what the person has changed in the page itself. */
export function webQuery(
  { played, lessons }: Lesson,
  { start = 0, trial = 0 }: Film,
  view: { isnext: boolean; danmuDefault: boolean },
): HybridPlayerQuery {
  const { lesson, video } = played.value!
  return {
    video_id: video.video_id,
    width: innerWidth,
    height: (225 * innerWidth) / 375,
    encrypt: video.encrypt,
    seek: start,
    cover: video.cover_img,
    isfull: orientation() === 'landscape',
    isnext: view.isnext,
    curindex: lessons.value.indexOf(lesson),
    maxindex: lessons.value.length - 1,
    ...sourceOf(played.value!),
    chapter_id: lesson.id,
    danmuDefault: view.danmuDefault,
    create: api.create,
    try_num: trial,
    lock_status: lesson.lock_status,
  }
}
