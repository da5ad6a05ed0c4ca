import { appLife } from './lifecycle'
import { download } from './network'
import { toast } from './overlays'
import { keptFiles } from './keptFiles'
import { storage } from './storage'

/** Numbered as phones do. */
export const taskStates = { failed: -1, made: 0, running: 3, whole: 4, paused: 5 } as const
type TaskState = (typeof taskStates)[keyof typeof taskStates]

/** What is kept with a task, also when the app is closed. */
export interface TaskOptions {
  /** Where the file stays on the phone. */
  filename: string
  /** Why the task has failed, if that is the phone's fault. */
  problem?: string
}

interface TaskRecord {
  url: string
  options: TaskOptions
  state: TaskState
  /** In bytes. */
  downloadedSize: number
  totalSize: number
}

declare module './storage' {
  interface StoredValues {
    downloadTasks: TaskRecord[]
  }
}

/** A web page came in the file's place, or the list of the pieces that a film comes in. */
const isOther = ({ type }: Blob) => /^text\/html|mpegurl/i.test(type)

/** Reading, writing and removing one file wait for each other: otherwise a removed film could be written once more. */
const work = new Map<string, Promise<unknown>>()
function next(filename: string, act: () => Promise<unknown>): void {
  const before = work.get(filename) ?? Promise.resolve()
  work.set(filename, before.then(act).catch(console.error))
}

/** A file on its way to the phone; "change" tells how it gets on. A paused one goes on from where it stopped. */
export class DownloadTask<Options extends TaskOptions = TaskOptions>
  extends EventTarget
  implements TaskRecord
{
  #stop = new AbortController()

  constructor(
    public url: string,
    readonly options: Options,
    public state: TaskState = taskStates.made,
    public downloadedSize = 0,
    public totalSize = 0,
  ) {
    super()
  }

  /** Takes another address, because the old one may no longer be valid after a pause. */
  start(url = this.url): void {
    if (this.state === taskStates.running || this.state === taskStates.whole) return
    this.url = url
    this.options.problem = undefined
    const stop = (this.#stop = new AbortController())
    this.#turn(taskStates.running)
    next(this.options.filename, () => this.#receive(stop))
  }

  pause(): void {
    if (this.state !== taskStates.running) return
    this.#turn(taskStates.paused)
    this.#stop.abort()
  }

  /** Ends the task and removes what has arrived. */
  abort(): void {
    keep(tasks.filter(task => task !== this))
    this.#stop.abort()
    next(this.options.filename, () => keptFiles.remove(this.options.filename))
  }

  /** Adds to what is found with the task again. */
  note(more: Partial<Options>): void {
    Object.assign(this.options, more)
    this.#turn(this.state)
  }

  async #receive(stop: AbortController): Promise<void> {
    if (stop.signal.aborted) return
    const { filename } = this.options
    let stopKeeping = () => {}
    try {
      const kept = await keptFiles.get(filename)
      const pieces: BlobPart[] = kept ? [kept] : []
      // The phone may end an app in the background: what has arrived by then stays.
      stopKeeping = appLife.on('hide', () => {
        keep(tasks)
        keptFiles.put(filename, new Blob(pieces)).catch(console.error)
      })
      const reply = await download(this.url, this.#count, stop, pieces).catch(() => undefined)
      if (reply && (reply.status >= 300 || isOther(reply.file))) return this.#stopAs(taskStates.failed, stop)
      await keptFiles.put(filename, new Blob(pieces))
      if (reply) this.#turn(taskStates.whole)
      else this.#stopAs(taskStates.paused, stop) // the connection was lost: the rest can follow
    } catch (error) {
      if ((error as Error).name === 'QuotaExceededError') {
        this.options.problem = '手机存储空间不足'
        toast(this.options.problem, 3000)
      }
      this.#stopAs(taskStates.failed, stop)
    } finally {
      stopKeeping()
    }
  }

  /** Unless the person has stopped it meanwhile, or even started it anew. */
  #stopAs(state: TaskState, stop: AbortController): void {
    if (this.#stop === stop && this.state === taskStates.running) this.#turn(state)
  }

  #count = (received: number, total: number): void => {
    const percent = this.percent
    Object.assign(this, { downloadedSize: received, totalSize: total })
    if (this.percent !== percent) this.dispatchEvent(new Event('change'))
  }

  get percent(): number {
    return this.totalSize && Math.floor((this.downloadedSize / this.totalSize) * 100)
  }

  #turn(state: TaskState): void {
    if (!tasks.includes(this)) return
    this.state = state
    keep(tasks)
    this.dispatchEvent(new Event('change'))
  }
}

/** What was under way when the app was closed stands still. */
let tasks: DownloadTask[] = (storage.get('downloadTasks') ?? []).map(
  ({ url, options, state, downloadedSize, totalSize }) =>
    new DownloadTask(
      url,
      options,
      state === taskStates.running ? taskStates.paused : state,
      downloadedSize,
      totalSize,
    ),
)

function keep(changed: DownloadTask[]): void {
  tasks = changed
  storage.set('downloadTasks', tasks)
}

export const allTasks = (): readonly DownloadTask[] => tasks

/** A browser that needs room throws away the files of sites that weren't opened for long, unless it was asked to keep them. */
const askToKeepFiles = () => void navigator.storage?.persist?.().catch(() => {})

export function createTask<Options extends TaskOptions>(
  url: string,
  options: Options,
): DownloadTask<Options> {
  askToKeepFiles()
  const task = new DownloadTask(url, options)
  keep([...tasks, task])
  return task
}
