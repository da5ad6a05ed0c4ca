import { computed, ref, watch } from 'vue'
import { usePage } from '@/phone/pages'
import { onChanged } from '@/store/changes'
import { session } from '@/store/session'
import { useLoaded } from '@/ui/useLoaded'
import { idOf } from '@/utils/idOf'
import * as requests from '../requests'
import type { LiveItem } from '../types'
import { boxes, replays, upcoming } from './boxes'
import { useNow } from './useNow'
import type { Filter } from './ReplayFilter.vue'

/** The live classes of the subject in their tabs and boxes, and the one list of them that is shown. */
export function useLiveLists() {
  const page = usePage()
  const asked = (name: string, most: number) => {
    const number = Number(page.query[name])
    return Number.isInteger(number) && number > 0 && number <= most ? number : 0
  }
  /** 0 the square, 1 the person's own. */
  const tab = ref(asked('current', 1))
  const box = ref(asked('boxIndex', boxes.length - 1))
  const showsReplays = computed(() => tab.value === 1 && box.value === replays)

  const subject = () => session.user?.basic_type
  const all = useLoaded(() => requests.lives(subject()))
  const filter = ref<Filter>({ type: 1, status: 0, keywords: '' })
  const recordings = useLoaded(() => requests.replays({ basic_type: subject(), ...filter.value }))
  const loaded = computed(() => (showsReplays.value ? recordings : all))

  const shown = computed<LiveItem[]>(() => {
    const list = loaded.value.data.value?.list ?? []
    return tab.value === 0 || showsReplays.value ? list : list.filter(boxes[box.value]!.holds)
  })
  const isEmpty = computed(() => loaded.value.data.value !== undefined && !shown.value.length)
  const inRows = computed(() => tab.value === 1 && boxes[box.value]!.rows)

  /** Somebody who was sent here for a class that is not among their own finds it on the square. */
  async function begin(): Promise<void> {
    if (showsReplays.value) void recordings.restart()
    if (!(await all.restart()) || tab.value === 0 || box.value !== upcoming) return
    if (shown.value.length && !shown.value.some(({ id }) => id === idOf(page.query.id))) tab.value = 0
  }

  const load = () => void loaded.value.load()
  watch([tab, box], ([, now], [, before]) => {
    // The first boxes share one list.
    if (now === before || showsReplays.value) load()
  })
  watch(filter, () => void recordings.restart())

  void begin()
  // The service is still being told where the person has stopped in a recording.
  page.onReturn(() => page.later(showsReplays.value ? 1000 : 0, load))
  page.onPullDownRefresh(load)
  // Whoever waits for a class sees that it is on air.
  watch(useNow(), (now = 0, before = now) => {
    const begins = ({ date_start_timestamp: start }: LiveItem) => start * 1000 > before && start * 1000 <= now
    if (shown.value.some(begins)) load()
  })
  onChanged(['lives'], () => {
    void all.load()
    if (showsReplays.value) void recordings.load()
  })

  return { tab, box, filter, showsReplays, shown, isEmpty, inRows, loaded, begin }
}
