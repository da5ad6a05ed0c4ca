import { allTasks, createTask, taskStates, type DownloadTask, type TaskOptions } from '../../downloadTasks'
import { scaledPhoto } from '../../files'
import { send } from '../../network'
import { keptFiles } from '../../keptFiles'
import type { DownloaderEvent, Downloads, NativeDownloadItem } from './client'

interface FilmOptions extends TaskOptions {
  vid: string
  quality: string
  /** A small picture as a data address: it has to be there without a network, too. */
  cover?: string
}
type FilmTask = DownloadTask<FilmOptions>

const tasks = () => allTasks().filter((task): task is FilmTask => 'vid' in task.options)
const taskOf = (vid: string) => tasks().find(({ options }) => options.vid === vid)

const words: Record<DownloadTask['state'], NativeDownloadItem['status']> = {
  [taskStates.failed]: 'Error',
  [taskStates.made]: 'Start',
  [taskStates.running]: 'Start',
  [taskStates.whole]: 'Complete',
  [taskStates.paused]: 'Stop',
}
const itemOf = ({ options, state, percent, downloadedSize }: FilmTask): NativeDownloadItem => ({
  vid: options.vid,
  quality: options.quality,
  progress: state === taskStates.whole ? 100 : Math.min(99, percent),
  status: words[state],
  savePath: options.filename,
  coverUrl: options.cover ?? '',
  size: downloadedSize,
  problem: options.problem,
})

/** The browser has thrown the film away to make room: it can be downloaded again. */
const lostItemOf = (task: FilmTask) => ({ ...itemOf(task), progress: 0, status: words[taskStates.failed] })

let listener: (event: DownloaderEvent) => void = () => {}
const follow = (task: FilmTask) =>
  task.addEventListener('change', () => listener({ type: 'changed', item: itemOf(task) }))
tasks().forEach(follow)

/** The storage takes a still from its films; one that can't be had is done without. */
async function coverOf(film: string): Promise<string | undefined> {
  try {
    const still = await (await send({ url: `${film}?ci-process=snapshot&time=1&format=jpg` })).blob()
    const picture = await createImageBitmap(still)
    const small = await scaledPhoto(picture, 320 / picture.width, 0.8)
    const bytes = new Uint8Array(await small.arrayBuffer())
    return `data:image/jpeg;base64,${btoa(String.fromCharCode(...bytes))}`
  } catch {
    return undefined
  }
}

/** A film in pieces may have no address of its own, or that of the list of its pieces. */
const isFile = (address: string) => address !== '' && !/\.m3u8($|\?)/.test(address)

const prepared = new Map<string, { address: string; cover: Promise<string | undefined> }>()
/** Addresses that were given for films on the phone. A player that has one keeps it, also when the film is removed. */
const addresses = new Map<string, string>()

/** Films really come over the network and stay on the phone. */
export const downloadsStandIn: Downloads = {
  setDownloadListener: given => void (listener = given),

  prepareVidAuth({ vid, ...auth }) {
    const address = auth.address || (taskOf(vid)?.url ?? '')
    const canBeHad = isFile(address)
    if (canBeHad) prepared.set(vid, { address, cover: coverOf(address) })
    listener({ type: 'prepared', vid, qualities: canBeHad ? ['流畅', '标清', '高清'] : [] })
  },

  startDownload({ vid, quality }) {
    const film = prepared.get(vid)
    if (!film) return
    this.deleteFile({ vid })
    const task = createTask<FilmOptions>(film.address, { filename: `films/${vid}`, vid, quality })
    follow(task)
    void film.cover.then(cover => task.note({ cover }))
    task.start()
  },

  pauseDownload: ({ vid }) => taskOf(vid)?.pause(),
  resumeDownload: ({ vid, vidAuth }) => taskOf(vid)?.start(vidAuth.address || undefined),

  deleteFile({ vid }) {
    const task = taskOf(vid)
    if (!task) return
    task.abort()
    addresses.delete(task.options.filename)
  },

  async getAllDownloadVideos() {
    const names = await keptFiles.names().catch(() => undefined)
    const isLost = ({ state, options }: FilmTask) =>
      state === taskStates.whole && names?.includes(options.filename) === false
    return tasks().map(task => (isLost(task) ? lostItemOf(task) : itemOf(task)))
  },

  async addressOf({ savePath }) {
    const known = addresses.get(savePath)
    if (known) return known
    const task = tasks().find(({ options }) => options.filename === savePath)
    const film = task?.state === taskStates.whole && (await keptFiles.get(savePath))
    if (!film) return undefined
    // iPhones play only what says that it is a film.
    const address = URL.createObjectURL(new Blob([film], { type: 'video/mp4' }))
    addresses.set(savePath, address)
    return address
  },
}
