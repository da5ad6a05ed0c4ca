import { allTasks, createTask, taskStates, type DownloadTask, type TaskOptions } from '@/phone/downloadTasks'
import { events } from '@/phone/events'
import { toast } from '@/phone/overlays'
import { storedRecord } from '@/phone/storage'
import { idOf } from '@/utils/idOf'

interface QueuedLesson {
  chapter_id: number
  name: string
  /** Where its file is fetched from. */
  url: string
}

interface Entry extends QueuedLesson {
  progress: number
  state: number
  /** The phone has a task for it. */
  isEnumerate: boolean
}

type LessonTask = DownloadTask<TaskOptions & Pick<QueuedLesson, 'chapter_id' | 'name'>>

declare module '@/phone/events' {
  interface GlobalEvents {
    /** A lesson of the queue goes on (3) or pauses (5): `{ state, chapter_id }` as JSON. */
    state: string
    /** The lesson with this id has arrived: its task as JSON. */
    [lesson: `${number}`]: string
  }
}

const underWay = storedRecord<Entry[]>('downloading_List', () => [])
const finished = storedRecord<Entry[]>('download_List', () => [])

const isOf = (id: number) => (lesson: { chapter_id: number }) => idOf(lesson.chapter_id) === id
const tasks = () => allTasks().filter((task): task is LessonTask => 'chapter_id' in task.options)
const taskOf = (id: number) => tasks().find(({ options }) => isOf(id)(options))
const taskUnderWay = (id: number) => (underWay.value.some(isOf(id)) ? taskOf(id) : undefined)

function takeOut(id: number): Entry[] {
  const taken = underWay.value.filter(isOf(id))
  underWay.change(list => taken.forEach(entry => list.splice(list.indexOf(entry), 1)))
  return taken
}

function finish({ target }: Event): void {
  const task = target as LessonTask
  if (task.state !== taskStates.whole) return
  const { chapter_id } = task.options
  events.emit(`${chapter_id}`, JSON.stringify(task))
  finished.change(list => list.push(...takeOut(chapter_id)))
}

const tell = (state: number, chapter_id: number) =>
  events.emit('state', JSON.stringify({ state, chapter_id }))

function start(id: number): void {
  const task = taskUnderWay(id)
  if (!task) return
  downloader.addEventListener(task)
  tell(taskStates.running, id)
}

/** Lessons that the phone fetches by itself, without the video service's downloader. No page uses it yet. */
export const downloader = {
  async createDownload(lesson: QueuedLesson): Promise<void> {
    const { chapter_id, name, url } = lesson
    if ([...underWay.value, ...finished.value].some(isOf(chapter_id))) return toast('该下载已在列表中', 2000)
    underWay.change(list => list.push({ ...lesson, progress: 0, state: 0, isEnumerate: false }))
    const filename = `_downloads/${encodeURIComponent(chapter_id)}`
    createTask(url, { chapter_id, filename, name })
    await this.getEnumerate()
  },

  /** Follows a task to its end, and starts it. */
  addEventListener(task: LessonTask): void {
    task.addEventListener('change', finish)
    task.start()
  },

  start,
  resume: start,

  pause(id: number): void {
    const task = taskUnderWay(id)
    if (!task) return
    task.pause()
    tell(taskStates.paused, id)
  },

  abort(id: number): void {
    if (takeOut(id).length) taskOf(id)?.abort()
  },

  /** Finds the phone's tasks for the lessons of the queue. */
  async getEnumerate(): Promise<readonly LessonTask[]> {
    underWay.change(list => {
      for (const entry of list) entry.isEnumerate = Boolean(taskOf(entry.chapter_id))
    })
    return tasks()
  },
}
