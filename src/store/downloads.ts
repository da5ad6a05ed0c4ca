import { events } from '@/phone/events'
import { downloads, type DownloaderEvent } from '@/phone/outside/downloads'
import { actionSheet } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { changed } from './changes'
import { downloadRecords, forgetDownload, ownDownloads } from './downloadRecords'
import { globalData } from './globalData'

/** Removes a film from the signed-in user's, and from the phone when nobody else who uses it has it. */
export function removeDownload(vid: string): void {
  forgetDownload(vid)
  if (!downloadRecords.value.some(record => record.vid === vid)) downloads.deleteFile({ vid })
}

/** For who leaves for good. */
export const removeOwnDownloads = () => ownDownloads().forEach(({ vid }) => removeDownload(vid))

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
