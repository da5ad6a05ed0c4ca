import { device } from '@/phone/device'
import { events } from '@/phone/events'
import { downloads, type DownloaderEvent, type ItemSomewhere } from '@/phone/outside/downloads'
import { actionSheet } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { storedRecord } from '@/phone/storage'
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

/** Removes the signed-in user's record of a video. */
export function forgetDownload(vid: string): void {
  const userId = String(session.user?.id)
  downloadRecords.change(list => {
    const at = list.findIndex(record => record.vid === vid && String(record.user_id) === userId)
    if (at >= 0) list.splice(at, 1)
  })
}

declare module '@/phone/events' {
  interface GlobalEvents {
    /** How a download is getting on. */
    downprogress: { progress?: number; vid?: string; status?: string }
  }
}

type Finder = (data: ItemSomewhere) => (ItemSomewhere | undefined)[]
const inInfo: Finder = ({ info }) => [info]
const deeper: Finder = ({ info }) => [info?.info]

const usual = { start: inInfo, 'start-download': inInfo, stop: inInfo }

/** Where each kind of phone puts the item; an event may bring two. */
const places: Record<typeof device.platform, Partial<Record<DownloaderEvent['type'], Finder>>> = {
  ios: {
    ...usual,
    progress: inInfo,
    error: inInfo,
    stop: data => [data.info, data],
    completion: data => [{ ...data, status: 'completion' }],
  },
  android: { ...usual, progress: deeper, error: deeper, completion: inInfo },
}

export function onDownloader(event: DownloaderEvent): void {
  if (event.type === 'prepared') return void offerQualities(event.data)
  for (const item of places[device.platform][event.type]?.(event.data) ?? [])
    if (item) events.emit('downprogress', { progress: item.progress, vid: item.vid, status: item.status })
}

/** A page has asked for a download: the person picks its quality, or thinks better of it. */
async function offerQualities({
  quality,
  list,
}: {
  quality: string[]
  list: { vid: string }[]
}): Promise<void> {
  if (!globalData.isStartDownload) return
  globalData.isStartDownload = false
  const picked = quality[await actionSheet(quality)]
  if (!picked) return forgetDownload(list[0]!.vid)
  downloads.startDownload(picked)
  if (globalData.isNavigateTo)
    setTimeout(() => navigateTo('pages1/video_list/videoDown', { current: 1 }), 500)
  globalData.isNavigateTo = true
}

downloads.setDownloadListener(onDownloader)
