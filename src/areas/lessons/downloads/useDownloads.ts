import { computed, ref } from 'vue'
import { events } from '@/phone/events'
import { isOffline } from '@/phone/network'
import { downloads } from '@/phone/outside/downloads'
import { modal, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed } from '@/request'
import { onChanged } from '@/store/changes'
import { downloadRecords, isOwnDownload } from '@/store/downloadRecords'
import { isJustBegun, removeDownload } from '@/store/downloads'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { idOf } from '@/utils/idOf'
import { once } from '@/utils/once'
import * as requests from '../requests'
import { isWhole } from './onPhone'
import { rowsOf, says, type DownloadRow } from './rows'
import { beginDownload, newAddress, vidAuth } from './startDownload'

/** The person's films on the phone, and those on their way there. */
export function useDownloads() {
  const page = usePage()
  const rows = ref<DownloadRow[]>([])
  const isLoaded = ref(false)
  /** The courses that the person has. Without a network nobody knows, and the service may refuse to tell. */
  const courses = ref<readonly number[]>()
  const isRefused = ref(false)

  async function show(): Promise<void> {
    const items = await downloads.getAllDownloadVideos()
    const before = rows.value
    rows.value = rowsOf(items, downloadRecords.value, session.user?.id, isJustBegun)
    for (const row of rows.value) {
      const known = before.find(({ vid }) => vid === row.vid)
      if (known?.status === row.status) row.nowDoStatus = known.nowDoStatus
    }
    isLoaded.value = true
  }
  page.onShow(() => void show()) // it may have gone on while the app was in the background
  onChanged(['downloads'], show)

  async function askCourses(): Promise<void> {
    if (isOffline()) return
    const reply = await requests.ownCourses()
    if (!failed(reply)) courses.value = (reply.courses ?? []).map(id => idOf(id))
    else isRefused.value = Boolean(reply)
  }
  void askCourses()

  /** News may come in batches and out of order: for all of them, the list is read once. */
  let isBehind = false
  events.on('downprogress', () => {
    if (isBehind) return
    isBehind = true
    page.later(200, () => {
      isBehind = false
      void show()
    })
  })

  /** The course is not the person's any more. */
  const isExpired = ({ course_id }: DownloadRow) =>
    Boolean(course_id && courses.value && !courses.value.includes(course_id))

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
      const auth = await vidAuth(row.vid, newAddress(row.chapter_id))
      if (!auth) return
      downloads.resumeDownload({ vid: row.vid, vidAuth: auth })
      row.nowDoStatus = 'Start'
    },

    /** Begins anew, with the choice of a quality. */
    again: once(async (row: DownloadRow) => {
      if (isTooFast()) return
      const auth = await vidAuth(row.vid, newAddress(row.chapter_id))
      if (!auth || !page.onTop || !isOwnDownload(row.vid)) return // left or cancelled meanwhile
      globalData.isNavigateTo = false
      beginDownload(auth)
    }),

    async cancel(row: DownloadRow): Promise<void> {
      if (await modal({ title: '取消下载', content: '取消下载并删除该下载记录' })) remove(row)
    },
  }
}
