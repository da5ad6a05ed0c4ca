import { allTasks, createTask, taskStates, type DownloadTask, type TaskOptions } from '../../downloadTasks'
import { scaledPhoto } from '../../files'
import { send } from '../../network'
import { shelf } from '../../shelf'
import type { DownloaderEvent, Downloads, NativeDownloadItem, VidAuth } from './client'

interface FilmOptions extends TaskOptions {
  vid: string
  quality: string
  /** A small picture as a data address: it has to be there without a network, too. */
  cover?: string
}
type FilmTask = DownloadTask<FilmOptions>

const tasks = () => allTasks().filter((task): task is FilmTask => 'vid' in task.options)
const taskOf = (vid: string) => tasks().find(({ options }) => options.vid === vid)

const words = {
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
})

let listener: (event: DownloaderEvent) => void = () => {}
const follow = (task: FilmTask) =>
  task.addEventListener('change', () => listener({ type: 'changed', item: itemOf(task) }))
tasks().forEach(follow)

/** The storage takes a still from its films. */
async function addCover(task: FilmTask): Promise<void> {
  const still = await (await send({ url: `${task.url}?ci-process=snapshot&time=1&format=jpg` })).blob()
  const picture = await createImageBitmap(still)
  const small = await scaledPhoto(picture, 320 / picture.width, 0.8)
  const bytes = new Uint8Array(await small.arrayBuffer())
  task.note({ cover: `data:image/jpeg;base64,${btoa(String.fromCharCode(...bytes))}` })
}

let prepared: VidAuth | undefined
/** Addresses that were given for films on the phone: one for each, until it is removed. */
const addresses = new Map<string, string>()

/** Films really come over the network and stay on the phone. A credential is the film's address here. */
export const downloadsStandIn: Downloads = {
  setDownloadListener: given => void (listener = given),

  prepareVidAuth(auth) {
    prepared = auth
    listener({ type: 'prepared', vid: auth.vid, qualities: ['流畅', '标清', '高清'] })
  },

  startDownload(quality) {
    if (!prepared) return
    const { vid, playAuth } = prepared
    this.deleteFile({ vid })
    const task = createTask(playAuth, { filename: `films/${vid}`, vid, quality })
    follow(task)
    void addCover(task).catch(() => {}) // a film does without
    task.start()
  },

  pauseDownload: ({ vid }) => taskOf(vid)?.pause(),
  resumeDownload: ({ vid, vidAuth }) => taskOf(vid)?.start(vidAuth.playAuth),

  deleteFile({ vid }) {
    const task = taskOf(vid)
    if (!task) return
    task.abort()
    URL.revokeObjectURL(addresses.get(task.options.filename) ?? '')
    addresses.delete(task.options.filename)
  },

  getAllDownloadVideos: async () => tasks().map(itemOf),

  async addressOf({ savePath }) {
    const known = addresses.get(savePath)
    if (known) return known
    const film = await shelf.get(savePath)
    if (!film) return undefined
    const address = URL.createObjectURL(film)
    addresses.set(savePath, address)
    return address
  },
}
