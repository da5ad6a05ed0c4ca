import { events } from '@/phone/events'
import { downloads, type DownloaderEvent } from '@/phone/outside/downloads'
import { actionSheet } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { storedRecord } from '@/phone/storage'
import { changed } from './changes'
import { globalData } from './globalData'
import { session } from './session'

/** Which lesson a download belongs to, and whose it is. */
export interface DownloadRecord {
  vid: string
  user_id: number | string
  course_id: number | string
  chapter_id: number | string
  /** In ms. */
  createTime: number
  name: string
  screen_status: number | string
}

/** The newest last. */
export const downloadRecords = storedRecord<DownloadRecord[]>('downRcourd', () => [])

const isOwn = ({ user_id }: DownloadRecord) => String(user_id) === String(session.user?.id)

/** The place of the signed-in user's record of a video, or -1. */
const placeOf = (vid: string) =>
  downloadRecords.value.findIndex(record => record.vid === vid && isOwn(record))

/** Whether the signed-in user has taken anything along. */
export const hasDownloads = () => downloadRecords.value.some(isOwn)
export const isOwnDownload = (vid: string) => placeOf(vid) >= 0

/** Removes the signed-in user's record of a video. */
export function forgetDownload(vid: string): void {
  const at = placeOf(vid)
  if (at >= 0) downloadRecords.change(list => list.splice(at, 1))
}

/** Removes a film from the signed-in user's, and from the phone when nobody else who uses it has it. */
export function removeDownload(vid: string): void {
  forgetDownload(vid)
  if (!downloadRecords.value.some(record => record.vid === vid)) downloads.deleteFile({ vid })
}

declare module '@/phone/events' {
  interface GlobalEvents {
    /** How a download is getting on. */
    downprogress: { progress: number; vid: string; status: string }
  }
}

export function onDownloader(event: DownloaderEvent): void {
  if (event.type === 'prepared') return void offerQualities(event)
  const { progress, vid, status } = event.item
  events.emit('downprogress', { progress, vid, status })
}

/** A page has asked for a download: the person picks its quality, or thinks better of it. */
async function offerQualities({ vid, qualities }: { vid: string; qualities: string[] }): Promise<void> {
  if (!globalData.isStartDownload) return
  const { isNavigateTo } = globalData
  Object.assign(globalData, { isStartDownload: false, isNavigateTo: true })
  const picked = qualities[await actionSheet(qualities)]
  if (picked) downloads.startDownload(picked)
  else forgetDownload(vid)
  changed('downloads')
  if (picked && isNavigateTo) setTimeout(() => navigateTo('pages1/video_list/videoDown', { current: 1 }), 500)
}

downloads.setDownloadListener(onDownloader)
