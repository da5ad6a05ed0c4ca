/** What one video may be played and kept with. */
export interface VidAuth {
  vid: string
  playAuth: string
  region: string
  /** Where it is, for a downloader that doesn't know the video service. */
  address: string
}

/** A video on the phone, or on its way there. */
export interface NativeDownloadItem {
  vid: string
  /** 0 to 100. */
  progress: number
  /** What it does. Of other words the app knows only 下载中, 已暂停 and 下载错误. */
  status: 'Start' | 'Stop' | 'Error' | 'Complete'
  savePath: string
  coverUrl: string
  quality: string
  /** In bytes. */
  size: number
}

/** News of the downloader: a video can be had in these qualities, in none when it can't, or a download has got on. */
export type DownloaderEvent =
  { type: 'prepared'; vid: string; qualities: string[] } | { type: 'changed'; item: NativeDownloadItem }

/** What the app expects of the video service: its films and its downloader. It knows nothing of users and lessons. */
export interface Downloads {
  /** From then on every event goes to `listener`. */
  setDownloadListener(listener: (event: DownloaderEvent) => void): void
  /** Answered by "prepared", with the qualities to choose from. */
  prepareVidAuth(auth: VidAuth): void
  startDownload(quality: string): void
  pauseDownload(item: Pick<NativeDownloadItem, 'vid'>): void
  resumeDownload(item: Pick<NativeDownloadItem, 'vid'> & { vidAuth: VidAuth }): void
  /** Ends a download or removes a finished one, with its files. */
  deleteFile(item: Pick<NativeDownloadItem, 'vid'>): void
  /** Every download on the phone, finished or not, of every user. */
  getAllDownloadVideos(): Promise<NativeDownloadItem[]>
  /** Where a player finds a film that is on the phone whole, also without a network; nothing when it is gone. */
  addressOf(item: Pick<NativeDownloadItem, 'savePath'>): Promise<string | undefined>
  /** Where a player finds a film in the network that needs this credential; nothing when it can't be had. */
  addressWith(auth: VidAuth): Promise<string | undefined>
}
