import { computed, reactive, ref, watch } from 'vue'
import { today } from '@/phone/today'
import { failed } from '@/request'
import { showWork } from '@/ui/atWork'
import { useLoaded } from '@/ui/useLoaded'
import { getzf } from '@/utils/dates'
import { monthOf, monthText } from '../monthGrid'
import { monthBefore } from './checkInDays'
import { checkIns } from './requests'

/** The days on which the person has practised, month by month, and what they add up to. */
export function useCheckIns() {
  const current = computed(() => monthOf(today.value))
  /** How many months before the current one is shown. */
  const ago = ref(0)
  const shown = computed(() => monthBefore(current.value, ago.value)!)
  /** The days with a check-in, by month. Until a month is loaded it isn't in here, and none of its days counts as missed. */
  const signed = reactive(new Map<string, Set<string>>())

  const days = useLoaded(
    async () => {
      const asked = shown.value
      const reply = await checkIns(asked.year, asked.month)
      return failed(reply) ? reply : { info: reply.info, key: monthText(asked), dates: reply.lists ?? [] }
    },
    {
      show({ key, dates }) {
        // A day that was once checked in stays so.
        const known = signed.get(key) ?? []
        signed.set(key, new Set([...known, ...dates.map(day => `${key}-${getzf(Number(day))}`)]))
      },
    },
  )

  // A new day begins with its month. Somebody who only looks elsewhere finds the month that they left.
  watch(today, () => {
    ago.value = 0
    void days.load()
  })

  return {
    shown,
    title: computed(() => monthText(shown.value)),
    /** The figures of the whole time, whichever month was asked for. */
    info: computed(() => days.data.value?.info),
    marks: computed(() => signed.get(monthText(shown.value))),
    hasOlder: computed(() => Boolean(monthBefore(current.value, ago.value + 1))),
    hasNewer: computed(() => ago.value > 0),
    days,

    /** 1 goes to the month before, -1 to the next one. */
    turn(step: 1 | -1): void {
      ago.value += step
      const loading = days.load()
      if (!signed.has(monthText(shown.value))) void showWork(loading, '正在加载...')
    },
  }
}

export type CheckInDays = ReturnType<typeof useCheckIns>
