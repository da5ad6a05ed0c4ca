import { download } from '../../network'
import { storedRecord } from '../../storage'
import type { DownloaderEvent, Downloads, NativeDownloadItem, VidAuth } from './client'

/** Where the files are. The phone's cache is another place: clearing it leaves the films alone. */
const shelf = 'films'

const items = storedRecord<NativeDownloadItem[]>('nativeDownloads', () => [])
const running = new Map<string, AbortController>()
let listener: (event: DownloaderEvent) => void = () => {}
let prepared: VidAuth | undefined
/** Addresses that were given for films on the phone. Each keeps its film in memory, so a film has one at most. */
const addresses = new Map<string, string>()

const itemOf = (vid: string) => items.value.find(item => item.vid === vid)

/** Changes a download, unless it was deleted meanwhile, and tells so. */
function change(vid: string, fields: Partial<NativeDownloadItem>): void {
  items.change(list => Object.assign(list.find(item => item.vid === vid) ?? {}, fields))
  const item = itemOf(vid)
  if (item) listener({ type: 'changed', item })
}

/** The credential is the film's address here. */
async function transfer({ vid, playAuth }: VidAuth): Promise<void> {
  const stop = new AbortController()
  running.get(vid)?.abort()
  running.set(vid, stop)
  change(vid, { status: 'Start' })
  try {
    const { status, file } = await download(
      playAuth,
      (received, total) => progress(vid, received, total),
      stop,
    )
    if (status !== 200) throw new Error(`status ${status}`)
    await (await caches.open(shelf)).put(`/${vid}`, new Response(file))
    takeBackAddress(`/${vid}`)
    change(vid, { status: 'Complete', progress: 100, size: file.size })
  } catch {
    const replaced = running.get(vid) !== stop
    if (!replaced) change(vid, { status: 'Error' })
  }
  if (running.get(vid) === stop) running.delete(vid)
}

function progress(vid: string, received: number, total: number): void {
  const percent = total ? Math.min(99, Math.floor((received / total) * 100)) : 0
  if (percent !== itemOf(vid)?.progress) change(vid, { progress: percent })
}

/** The film is not there any more, or not the same. */
function takeBackAddress(savePath: string): void {
  URL.revokeObjectURL(addresses.get(savePath) ?? '')
  addresses.delete(savePath)
}

function halt(vid: string): void {
  const stop = running.get(vid)
  running.delete(vid)
  stop?.abort()
}

/** Films really come over the network and stay in the browser's storage. */
export const downloadsStandIn: Downloads = {
  setDownloadListener: given => void (listener = given),

  prepareVidAuth(auth) {
    prepared = auth
    listener({ type: 'prepared', vid: auth.vid, qualities: ['流畅', '标清', '高清'] })
  },

  startDownload(quality) {
    if (!prepared) return
    const { vid } = prepared
    const fresh = { vid, quality, progress: 0, status: 'Start', savePath: `/${vid}`, coverUrl: '', size: 0 }
    items.change(list => list.splice(0, list.length, ...list.filter(item => item.vid !== vid), fresh))
    void transfer(prepared)
  },

  pauseDownload({ vid }) {
    halt(vid)
    change(vid, { status: 'Stop' })
  },

  resumeDownload: ({ vidAuth }) => void transfer(vidAuth),

  deleteFile({ vid }) {
    halt(vid)
    takeBackAddress(`/${vid}`)
    items.change(list => list.splice(0, list.length, ...list.filter(item => item.vid !== vid)))
    void caches.open(shelf).then(films => films.delete(`/${vid}`))
  },

  /** What was under way when the app was closed stands still. */
  getAllDownloadVideos: async () =>
    items.value.map(item =>
      item.status === 'Start' && !running.has(item.vid) ? { ...item, status: 'Stop' } : item,
    ),

  async addressOf({ savePath }) {
    const known = addresses.get(savePath)
    if (known) return known
    const film = await (await caches.open(shelf)).match(savePath)
    if (!film) return undefined
    const address = URL.createObjectURL(await film.blob())
    addresses.set(savePath, address)
    return address
  },
}
