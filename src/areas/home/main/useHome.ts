import { ref, shallowRef } from 'vue'
import type { Notice } from '@/areas/support'
import { usePage } from '@/phone/pages'
import { failed, orAsGuest } from '@/request'
import { lacksSubject } from '@/ui/subjects/subjects'
import { useLoaded } from '@/ui/useLoaded'
import { latest } from '@/utils/latest'
import { sortBanners, type SingleAdverts } from './adverts'
import * as requests from './requests'
import type { FeatureButton, HomeBanner, HomeReply, HomeStatistics } from './types'
import { useCourseTabs } from './useCourseTabs'

/** What the home tab shows for the chosen subject. */
export function useHome() {
  const page = usePage()
  /** Counts how often the page was filled. It is the key of all that has to start afresh then. */
  const loads = ref(0)
  const carousel = shallowRef<readonly HomeBanner[]>([])
  const adverts = shallowRef<SingleAdverts>({})
  const popupShown = ref(false)
  const buttons = shallowRef<readonly FeatureButton[]>([])
  const notices = shallowRef<readonly Notice[]>([])
  const statistics = shallowRef<HomeStatistics>()
  const courses = useCourseTabs()

  const loaded = useLoaded(
    async () => {
      const reply = await orAsGuest(requests.home)
      return failed(reply) || tellsOfHome(reply) ? reply : undefined
    },
    { show },
  )

  /**
   * After a change of user or subject, the chapters of the one before go at once. Advertisements that stand alone go only
   * when the subject has changed. Otherwise they stay until new ones are loaded. The one over the page would cover the
   * question for a newcomer's subject.
   */
  async function load(change?: 'person' | 'subject'): Promise<void> {
    if (change === 'subject') adverts.value = {}
    if (change) {
      courses.show([])
      popupShown.value = false
    }
    if (await (change ? loaded.restart() : loaded.load())) return
    carousel.value = []
    if (loaded.refusal.value) loadBesides()
  }

  function show({ banner, navigations, courses: banks }: HomeReply): void {
    const banners = sortBanners(banner ?? [])
    carousel.value = banners.carousel
    adverts.value = { ...adverts.value, ...banners.single }
    // The page is drawn first. Newcomers are asked for their subject instead.
    if (banners.single.popup && !lacksSubject()) page.later(100, () => (popupShown.value = true))
    buttons.value = navigations ?? []
    loads.value++
    courses.show(banks ?? [])
    loadBesides()
  }

  /** What the page shows whatever the service says to the rest of it. */
  function loadBesides(): void {
    void loadNotices()
    void refreshStatistics()
  }

  async function loadNotices(): Promise<void> {
    const reply = await requests.notices()
    if (!failed(reply)) notices.value = reply?.lists ?? []
  }

  const askStatistics = latest(requests.statistics)
  async function refreshStatistics(): Promise<void> {
    const reply = await askStatistics()
    if (!failed(reply)) statistics.value = reply?.statistics
  }

  return {
    loads,
    loaded,
    carousel,
    adverts,
    popupShown,
    buttons,
    notices,
    statistics,
    courses,
    load,
    refreshStatistics,
  }
}

/** Where there is nothing, such as no banner, the service may leave out the list. */
const tellsOfHome = (reply: HomeReply | null) =>
  [reply?.banner, reply?.navigations, reply?.courses].some(Array.isArray)
