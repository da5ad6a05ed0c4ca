/** What one video may be played and kept with. */
export interface VidAuth {
  vid: string
  playAuth: string
  region: string
  /** Where it is, or "": for a player or downloader that doesn't know the video service. */
  address: string
}

/** A video on the phone, or on its way there. */
export interface NativeDownloadItem {
  vid: string
  /** 0 to 100: that is when it can be played. */
  progress: number
  /** What it does. Of other words the app knows only 下载中, 已暂停 and 下载错误. */
  status: 'Start' | 'Stop' | 'Error' | 'Complete'
  savePath: string
  coverUrl: string
  quality: string
  /** In bytes. */
  size: number
  /** Why it has failed, in words for the person, if they can do something about it. */
  problem?: string
}

/**
 * News of the downloader: a video can be had in these qualities, in none when it can't, or a download has got on. Then the
 * app looks at all of them, so that news may come late, twice and in any order.
 */
export type DownloaderEvent =
  { type: 'prepared'; vid: string; qualities: string[] } | { type: 'changed'; item: NativeDownloadItem }

/** What the app expects of the video service: its films and its downloader. It knows nothing of users and lessons. */
export interface Downloads {
  /** From then on every event goes to `listener`. */
  setDownloadListener(listener: (event: DownloaderEvent) => void): void
  /** Answered by "prepared", with the qualities to choose from. */
  prepareVidAuth(auth: VidAuth): void
  /** From the beginning, also when some of the film or all of it is on the phone already. */
  startDownload(film: { vid: string; quality: string }): void
  pauseDownload(item: Pick<NativeDownloadItem, 'vid'>): void
  resumeDownload(item: Pick<NativeDownloadItem, 'vid'> & { vidAuth: VidAuth }): void
  /** Ends a download or removes a finished one, with its files. */
  deleteFile(item: Pick<NativeDownloadItem, 'vid'>): void
  /** Every download on the phone, finished or not, of every user. One that is missing has to be begun anew. */
  getAllDownloadVideos(): Promise<NativeDownloadItem[]>
  /** What the player takes for a film that is on the phone whole, also without a network; nothing when it is gone. */
  addressOf(item: Pick<NativeDownloadItem, 'savePath'>): Promise<string | undefined>
}
