import { computed, ref } from 'vue'
import { events } from '@/phone/events'
import { isOffline } from '@/phone/network'
import { downloads } from '@/phone/outside/downloads'
import { modal, toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { failed } from '@/request'
import { downloadRecords, forgetDownload } from '@/store/downloads'
import { globalData } from '@/store/globalData'
import { session } from '@/store/session'
import { sameId } from '@/utils/sameId'
import * as requests from '../requests'
import type { Id } from '../types'
import { rowsOf, says, type DownloadRow } from './rows'
import { isWhole, vidAuth } from './startDownload'

/** The person's films on the phone, and those on their way there. */
export function useDownloads() {
  const page = usePage()
  const rows = ref<DownloadRow[]>([])
  const isLoaded = ref(false)
  /** The courses that the person has; unknown without a network, and "refused" when the service does not say. */
  const courses = ref<readonly Id[] | 'refused'>()

  async function load(): Promise<void> {
    const items = await downloads.getAllDownloadVideos()
    rows.value = rowsOf(items, downloadRecords.value, session.user?.id)
    isLoaded.value = true
    if (isOffline()) return
    const reply = await requests.ownCourses()
    if (!failed(reply)) courses.value = reply.courses ?? []
    else if (reply) courses.value = 'refused'
  }
  void load()

  events.on('downprogress', ({ vid, status, progress }) => {
    const row = rows.value.find(one => one.vid === vid && !isWhole(one))
    if (!row) return
    Object.assign(row, { status, progress, nowDoStatus: status })
    if (says(status, 'whole')) void load()
  })

  function remove({ vid }: DownloadRow): void {
    downloads.deleteFile({ vid })
    forgetDownload(vid)
    rows.value = rows.value.filter(row => row.vid !== vid)
  }

  let lastTap = -Infinity
  /** The downloader is asked for one thing a second, whichever film it is about. */
  function isTooFast(): boolean {
    const now = performance.now()
    if (now - lastTap < 1000) {
      toast('您的操作太快了')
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

    /** Whether the person may see it by now; a film that belongs to no course is theirs. */
    isOwned({ course_id }: DownloadRow): boolean {
      if (!course_id || courses.value === undefined) return true
      return courses.value !== 'refused' && courses.value.some(id => sameId(id, course_id))
    },

    pause(row: DownloadRow): void {
      if (isTooFast()) return
      downloads.pauseDownload(row)
      row.nowDoStatus = 'Stop'
    },

    async resume(row: DownloadRow): Promise<void> {
      if (says(row.status, 'runs') || isTooFast()) return
      const auth = await vidAuth(row.vid)
      if (!auth) return
      downloads.resumeDownload({ vid: row.vid, vidAuth: auth })
      row.nowDoStatus = 'Start'
    },

    /** Begins anew, with the choice of a quality. */
    async again(row: DownloadRow): Promise<void> {
      if (isTooFast()) return
      const auth = await vidAuth(row.vid)
      if (!auth) return
      downloads.deleteFile({ vid: row.vid })
      page.later(1000, () => {
        Object.assign(globalData, { isNavigateTo: false, isStartDownload: true })
        downloads.prepareVidAuth(auth)
      })
    },

    async cancel(row: DownloadRow): Promise<void> {
      if (await modal({ title: '取消下载', content: '取消下载并删除该下载记录' })) remove(row)
    },
  }
}
