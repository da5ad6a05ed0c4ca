import { device } from '../../device'
import { download } from '../../network'
import { storedRecord } from '../../storage'
import type { DownloaderEvent, Downloads, ItemSomewhere, NativeDownloadItem, VidAuth } from './client'

/** Where the files are. The phone's cache is another place: clearing it leaves the films alone. */
const shelf = 'films'

const items = storedRecord<NativeDownloadItem[]>('nativeDownloads', () => [])
const running = new Map<string, AbortController>()
let listener: (event: DownloaderEvent) => void = () => {}
let prepared: VidAuth | undefined

const itemOf = (vid: string) => items.value.find(item => item.vid === vid)

function change(vid: string, fields: Partial<NativeDownloadItem>): NativeDownloadItem | undefined {
  items.change(list => Object.assign(list.find(item => item.vid === vid) ?? {}, fields))
  return itemOf(vid)
}

/** Hands an item over where this kind of phone puts it. */
function tell(
  type: Exclude<DownloaderEvent['type'], 'prepared'>,
  item: NativeDownloadItem | undefined,
): void {
  if (!item) return // deleted meanwhile
  const inItself: ItemSomewhere = { ...item }
  const ios = { completion: inItself, stop: { ...item, info: item } }
  const android = { progress: { info: { info: item } }, error: { info: { info: item } } }
  const places: Partial<Record<typeof type, ItemSomewhere>> = device.platform === 'ios' ? ios : android
  listener({ type, data: places[type] ?? { info: item } })
}

/** The credential is the film's address here. */
async function transfer({ vid, playAuth }: VidAuth): Promise<void> {
  const stop = new AbortController()
  running.get(vid)?.abort()
  running.set(vid, stop)
  tell('start', change(vid, { status: 'Start' }))
  try {
    const { status, file } = await download(
      playAuth,
      (received, total) => progress(vid, received, total),
      stop,
    )
    if (status !== 200) throw new Error(`status ${status}`)
    await (await caches.open(shelf)).put(`/${vid}`, new Response(file))
    tell('completion', change(vid, { status: 'Complete', progress: 100, size: file.size }))
  } catch {
    const replaced = running.get(vid) !== stop
    if (!replaced) tell('error', change(vid, { status: 'Error' }))
  }
  if (running.get(vid) === stop) running.delete(vid)
}

function progress(vid: string, received: number, total: number): void {
  const percent = total ? Math.min(99, Math.floor((received / total) * 100)) : 0
  if (percent !== itemOf(vid)?.progress) tell('progress', change(vid, { progress: percent }))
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
    listener({ type: 'prepared', data: { quality: ['流畅', '标清', '高清'], list: [{ vid: auth.vid }] } })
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
    tell('stop', change(vid, { status: 'Stop' }))
  },

  resumeDownload: ({ vidAuth }) => void transfer(vidAuth),

  deleteFile({ vid }) {
    halt(vid)
    items.change(list => list.splice(0, list.length, ...list.filter(item => item.vid !== vid)))
    void caches.open(shelf).then(films => films.delete(`/${vid}`))
  },

  /** What was under way when the app was closed stands still. */
  getAllDownloadVideos: async () =>
    items.value.map(item =>
      item.status === 'Start' && !running.has(item.vid) ? { ...item, status: 'Stop' } : item,
    ),
}
