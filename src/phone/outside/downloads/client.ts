/** What one video may be played and kept with. */
export interface VidAuth {
  vid: string
  playAuth: string
  region: string
}

/** A video on the phone, or on its way there. */
export interface NativeDownloadItem {
  vid: string
  /** 0 to 100. */
  progress: number
  status: string
  savePath: string
  coverUrl: string
  quality: string
  /** In bytes. */
  size: number
}

/**
 * News of the downloader. Where the item is depends on the event and on the kind of phone: in the data itself, under
 * `info`, or under `info.info`.
 */
export type DownloaderEvent =
  | { type: 'prepared'; data: { quality: string[]; list: { vid: string }[] } }
  | {
      type: 'progress' | 'error' | 'start' | 'start-download' | 'stop' | 'completion'
      data: ItemSomewhere
    }

export type ItemSomewhere = Partial<NativeDownloadItem> & { info?: ItemSomewhere }

/** What the app expects of the video service's downloader. It knows nothing of users and lessons. */
export interface Downloads {
  /** From then on every event goes to `listener`. */
  setDownloadListener(listener: (event: DownloaderEvent) => void): void
  /** Answered by "prepared", with the qualities to choose from. */
  prepareVidAuth(auth: VidAuth): void
  /** Starts what was prepared. */
  startDownload(quality: string): void
  pauseDownload(item: Pick<NativeDownloadItem, 'vid'>): void
  resumeDownload(item: Pick<NativeDownloadItem, 'vid'> & { vidAuth: VidAuth }): void
  /** Ends a download or removes a finished one, with its files. */
  deleteFile(item: Pick<NativeDownloadItem, 'vid'>): void
  /** Every download on the phone, finished or not, of every user. */
  getAllDownloadVideos(): Promise<NativeDownloadItem[]>
}
