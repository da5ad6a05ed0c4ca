import type { NativeDownloadItem } from '@/phone/outside/downloads'
import type { DownloadRecord } from '@/store/downloadRecords'

/** A film on the phone, and the lesson that it belongs to. */
export interface DownloadRow extends NativeDownloadItem, DownloadRecord {
  /** What the person has just asked for. `status` follows with the downloader's next news. */
  nowDoStatus?: string
}

const missingItem = (vid: string, isJustBegun: boolean): NativeDownloadItem => {
  const status = isJustBegun ? 'Start' : 'Error'
  return { vid, status, progress: 0, savePath: '', coverUrl: '', quality: '', size: 0 }
}

/**
 * The person's own downloads, the newest first. The downloader knows nothing of people. One that it doesn't have can be
 * begun anew, unless it has just `begun`: a downloader may forget it when the phone ends the app.
 */
export function rowsOf(
  items: readonly NativeDownloadItem[],
  records: readonly DownloadRecord[],
  user: number | undefined,
  begun: (vid: string) => boolean,
): DownloadRow[] {
  const rows = records.flatMap(record => {
    if (record.user_id !== user) return []
    const known = items.find(({ vid }) => vid === record.vid)
    return [{ ...(known ?? missingItem(record.vid, begun(record.vid))), ...record }]
  })
  return rows.reverse()
}

/** The downloader speaks English or Chinese. */
const words = {
  runs: ['Start', '下载中'],
  stands: ['Stop', '已暂停'],
  failed: ['Error', '下载错误'],
  whole: ['Complete', 'completion'],
}
export const says = (status: string | undefined, what: keyof typeof words) =>
  words[what].includes(status ?? '')

/** What can be done with a film on its way. */
export function actionsOf({ status, nowDoStatus }: DownloadRow) {
  const isAskedToRun = nowDoStatus === 'Start'
  return {
    again: says(status, 'failed'),
    resume: (says(status, 'stands') || nowDoStatus === 'Stop') && !isAskedToRun,
    pause: says(status, 'runs') || isAskedToRun,
  }
}

/** In MB. */
export const sizeText = (bytes: number) => `${(bytes / 1024 / 1024).toFixed(2)}MB`
