import { events } from '@/phone/events'
import { downloads, type DownloaderEvent } from '@/phone/outside/downloads'
import { actionSheet, toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { changed } from './changes'
import { downloadRecords, forgetDownload, ownDownloads } from './downloadRecords'
import { globalData } from './globalData'

/** Removes a download of the signed-in user. The file is deleted unless another user of this phone has it, too. */
export function removeDownload(vid: string): void {
  forgetDownload(vid)
  if (!downloadRecords.value.some(record => record.vid === vid)) downloads.deleteFile({ vid })
}

/** For a deleted account. */
export const removeOwnDownloads = () => ownDownloads().forEach(({ vid }) => removeDownload(vid))

declare module '@/phone/events' {
  interface GlobalEvents {
    /** The progress of a download. */
    downprogress: { progress: number; vid: string; status: string }
  }
}

export function onDownloader(event: DownloaderEvent): void {
  if (event.type === 'prepared') return void offerQualities(event)
  const { progress, vid, status } = event.item
  events.emit('downprogress', { progress, vid, status })
}

/** The video whose qualities are on the screen. */
let offered = ''

const begun = new Set<string>()
/** Whether a download was started since the app was. The downloader may take a while to list it. */
export const isJustBegun = (vid: string) => begun.has(vid)

/** Asks for the quality of a download that a page has requested. Without a choice the download is dropped. */
async function offerQualities({ vid, qualities }: { vid: string; qualities: string[] }): Promise<void> {
  if (!globalData.isStartDownload) return
  const { isNavigateTo } = globalData
  Object.assign(globalData, { isStartDownload: false, isNavigateTo: true })
  if (vid === offered) return // asked for twice: the choice is still open
  offered = vid
  const picked = qualities.length
    ? qualities[await actionSheet(qualities)]
    : void toast('视频暂时无法下载，请稍后再试')
  if (vid === offered) offered = ''
  if (picked) {
    begun.add(vid)
    downloads.startDownload({ vid, quality: picked })
  } else removeDownload(vid)
  changed('downloads')
  if (picked && isNavigateTo) setTimeout(() => navigateTo('pages1/video_list/videoDown', { current: 1 }), 500)
}

downloads.setDownloadListener(onDownloader)
