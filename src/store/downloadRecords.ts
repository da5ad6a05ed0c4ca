import { storedRecord } from '@/phone/storage'
import { renewIds } from '@/utils/idOf'
import { session } from './session'

/** The lesson and the user that a download belongs to. */
export interface DownloadRecord {
  vid: string
  user_id: number
  /** "" for a lesson that was free, or bought alone. */
  course_id: number | ''
  chapter_id: number
  /** In ms. */
  createTime: number
  name: string
  screen_status: number | string
}

/** The newest last. */
export const downloadRecords = storedRecord<DownloadRecord[]>('downRcourd', () => [], {
  renew: records => records.forEach(record => renewIds(record, 'user_id', 'course_id', 'chapter_id')),
})

const isOwn = ({ user_id }: DownloadRecord) => user_id === session.user?.id

/** The place of the signed-in user's record of a video, or -1. */
const placeOf = (vid: string) =>
  downloadRecords.value.findIndex(record => record.vid === vid && isOwn(record))

/** The signed-in user's downloads. */
export const ownDownloads = () => downloadRecords.value.filter(isOwn)
export const hasDownloads = () => ownDownloads().length > 0
export const isOwnDownload = (vid: string) => placeOf(vid) >= 0

/** Removes the signed-in user's record of a video. */
export function forgetDownload(vid: string): void {
  const at = placeOf(vid)
  if (at >= 0) downloadRecords.change(list => list.splice(at, 1))
}
