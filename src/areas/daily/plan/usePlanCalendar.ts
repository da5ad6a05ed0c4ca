import { computed, ref, shallowRef } from 'vue'
import { toast } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { today } from '@/phone/today'
import { showWork } from '@/ui/atWork'
import { latest } from '@/utils/latest'
import { isEmpty, itemsOf, joinMonths } from './plan'
import { allPlans, bothMonths, isMissing, type Missing, type Wanted } from './requests'
import type { StudyPlanCategory, StudyPlanDay, StudyPlanItem } from './types'
import { noPlan } from './useStudyPlan'

/** Plans that arrive this soon after the picker was opened don't load the month again. */
const pickerOpensMs = 800

/** The study plan by month and day, and the plans there are. */
export function usePlanCalendar() {
  const page = usePage()
  /** The one whose plan is listed. */
  const day = ref(today.value)
  const wanted: Wanted = { ym: day.value.slice(0, 7) }
  const name = ref(noPlan)
  const plans = shallowRef<readonly StudyPlanCategory[]>([])
  /** What the calendar marks. */
  const month = shallowRef<readonly StudyPlanDay[]>([])
  /** What is planned for the day, once that is known. */
  const items = shallowRef<readonly StudyPlanItem[]>()

  /** Why not all of it is shown. */
  const lacks = shallowRef<Missing>()
  /** Whether this has come. What lacks is told on the page. */
  function hasCome<Answer extends object>(answer: Answer | Missing): answer is Answer {
    lacks.value = isMissing(answer) ? answer : undefined
    return !lacks.value
  }

  /** The month that was asked for last hasn't come yet. */
  let isBehind = false
  let pickerOpened = -Infinity
  const loading = <Answer>(work: Promise<Answer>) => showWork(work, '正在加载...', page)
  const newestPlans = latest((given: Wanted) => loading(allPlans(given)))

  async function loadPlans(): Promise<void> {
    name.value = storage.get('curPlanName') || noPlan
    const all = await newestPlans(wanted)
    if (isMissing(all) && all.from === 'first') name.value = noPlan
    if (!hasCome(all)) return
    // The person's own plan alone is no choice.
    if (all.length !== 1 || Number(all[0]!.id) !== -1) plans.value = all
    if (isBehind || performance.now() - pickerOpened > pickerOpensMs) await loadMonth()
  }

  const ask = (given: Wanted) => loading(bothMonths(given))
  const newestMonths = latest(ask)
  const newestDay = latest(ask)
  const active = computed(() => plans.value.find(plan => plan.name === name.value))

  async function loadMonth(): Promise<void> {
    const plan = active.value ?? plans.value[0]
    if (plan) {
      wanted.cate_id = plan.id
      name.value = plan.name
      storage.set('curPlanName', plan.name)
    }
    const { ym } = wanted
    const both = await newestMonths({ ...wanted })
    if (!hasCome(both)) return
    isBehind = false
    month.value = joinMonths(...both)
    if (page.seen && isEmpty(month.value)) toast('该月没有计划', 2000)
    if (day.value.startsWith(ym)) items.value = itemsOf(day.value, ...both)
    else await loadDay()
  }

  /** For a day of another month than the one shown. */
  async function loadDay(): Promise<void> {
    const date = day.value
    const both = await newestDay({ ...wanted, ym: date.slice(0, 7) })
    if (day.value !== date) return
    if (hasCome(both)) items.value = itemsOf(date, ...both)
  }

  function load(): Promise<void> {
    isBehind = true
    lacks.value = undefined
    return loadPlans()
  }

  return {
    name,
    plans,
    active,
    month,
    day,
    items,
    lacks,
    load,

    /** Another month is shown; the day stays. */
    showMonth(ym: string): void {
      wanted.ym = ym
      void load()
    },

    backToday(): void {
      day.value = today.value
      wanted.ym = day.value.slice(0, 7)
      void load()
    },

    showDay(date: string): void {
      day.value = date
      items.value = month.value.find(one => one.day === date)?.plans
      if (!items.value) void loadDay()
    },

    renewPlans(): void {
      pickerOpened = performance.now()
      void loadPlans()
    },

    choose(plan: StudyPlanCategory): void {
      name.value = plan.name
      void loadMonth()
    },
  }
}
