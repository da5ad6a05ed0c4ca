import { computed, ref } from 'vue'
import { events } from '@/phone/events'
import { isOffline } from '@/phone/network'
import { downloads } from '@/phone/outside/downloads'
import { modal, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed } from '@/request'
import { onChanged } from '@/store/changes'
import { downloadRecords, isOwnDownload } from '@/store/downloadRecords'
import { removeDownload } from '@/store/downloads'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { once } from '@/utils/once'
import { sameId } from '@/utils/sameId'
import * as requests from '../requests'
import type { Id } from '../types'
import { isWhole } from './onPhone'
import { rowsOf, says, type DownloadRow } from './rows'
import { beginDownload, vidAuth } from './startDownload'

/** The person's films on the phone, and those on their way there. */
export function useDownloads() {
  const page = usePage()
  const rows = ref<DownloadRow[]>([])
  const isLoaded = ref(false)
  /** The courses that the person has. Without a network nobody knows, and the service may refuse to tell. */
  const courses = ref<readonly Id[]>()
  const isRefused = ref(false)

  async function show(): Promise<void> {
    const items = await downloads.getAllDownloadVideos()
    rows.value = rowsOf(items, downloadRecords.value, session.user?.id)
    isLoaded.value = true
  }
  void show()
  onChanged(['downloads'], show)

  async function askCourses(): Promise<void> {
    if (isOffline()) return
    const reply = await requests.ownCourses()
    if (!failed(reply)) courses.value = reply.courses ?? []
    else isRefused.value = Boolean(reply)
  }
  void askCourses()

  events.on('downprogress', ({ vid, status, progress }) => {
    const row = rows.value.find(one => one.vid === vid)
    if (row && isWhole(row)) return
    if (row) Object.assign(row, { status, progress, nowDoStatus: status })
    if (!row || says(status, 'whole')) void show() // it has only now begun, or is complete
  })

  /** The course is not the person's any more. */
  const isExpired = ({ course_id }: DownloadRow) =>
    Boolean(course_id && courses.value && !courses.value.some(id => sameId(id, course_id)))

  function remove({ vid }: DownloadRow): void {
    removeDownload(vid)
    void show()
  }

  let lastTap = -Infinity
  /** The downloader is asked for one thing a second, whichever film it is about. */
  function isTooFast(duration?: number, mask = false): boolean {
    const now = performance.now()
    if (now - lastTap < 1000) {
      toast('您的操作太快了', duration, { mask })
      return true
    }
    lastTap = now
    return false
  }

  return {
    isLoaded,
    whole: computed(() => rows.value.filter(isWhole)),
    underWay: computed(() => rows.value.filter(row => !isWhole(row))),
    remove,

    isExpired,
    mayOpen: (row: DownloadRow) => !isExpired(row) && !(row.course_id && !courses.value && isRefused.value),

    pause(row: DownloadRow): void {
      if (isTooFast()) return
      downloads.pauseDownload(row)
      row.nowDoStatus = 'Stop'
    },

    async resume(row: DownloadRow): Promise<void> {
      if (says(row.status, 'runs') || isTooFast(2000, true)) return
      const auth = await vidAuth(row.chapter_id, row.vid)
      if (!auth) return
      downloads.resumeDownload({ vid: row.vid, vidAuth: auth })
      row.nowDoStatus = 'Start'
    },

    /** Begins anew, with the choice of a quality. */
    again: once(async (row: DownloadRow) => {
      if (isTooFast()) return
      const auth = await vidAuth(row.chapter_id, row.vid)
      if (!auth || !page.onTop || !isOwnDownload(row.vid)) return // left or cancelled meanwhile
      downloads.deleteFile({ vid: row.vid })
      globalData.isNavigateTo = false
      beginDownload(auth)
    }),

    async cancel(row: DownloadRow): Promise<void> {
      if (await modal({ title: '取消下载', content: '取消下载并删除该下载记录' })) remove(row)
    },
  }
}
