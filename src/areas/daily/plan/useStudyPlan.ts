import { ref, shallowRef } from 'vue'
import { toast } from '@/phone/overlays'
import { storage } from '@/phone/storage'
import { today } from '@/phone/today'
import { showWork } from '@/ui/atWork'
import { latest } from '@/utils/latest'
import { noReply } from '@/utils/texts'
import { isEmpty, itemsOf } from './plan'
import { allPlans, bothMonths, isMissing, type Wanted } from './requests'
import type { StudyPlanCategory, StudyPlanItem } from './types'

declare module '@/phone/storage' {
  interface StoredValues {
    /** Name of the study plan that was chosen last. */
    curPlanName: string
  }
}

export const noPlan = '切换计划'
const ownPlan = '个人计划'

/** Today's part of the study plan, and the plans there are. */
export function useStudyPlan() {
  /** The day whose part is shown. */
  const day = ref(today.value)
  const month = () => ({ ym: today.value.slice(0, 7) })
  const name = ref(storage.get('curPlanName') ?? noPlan)
  const plans = shallowRef<StudyPlanCategory[]>([])
  /** Id of the plan that is marked as chosen. */
  const chosen = ref<number>()
  const items = shallowRef<StudyPlanItem[]>([])
  /** Whether the day still holds something to do. */
  const hasTasks = ref(false)

  async function load(): Promise<void> {
    const all = await allPlans(month())
    if (isMissing(all)) {
      if (all.from === 'first') name.value = noPlan
      return
    }
    plans.value = all
    const known = plans.value.find(plan => plan.name === name.value)
    chosen.value = known?.id
    await show(known ?? plans.value[0])
  }

  const months = latest((wanted: Wanted, isAsked: boolean) => {
    const both = bothMonths(wanted)
    return isAsked ? showWork(both, '正在加载...') : both
  })

  /** Answers whether the plan has come. */
  async function show(plan?: StudyPlanCategory, isAsked = false): Promise<boolean> {
    const now = today.value
    const both = await months({ ...month(), cate_id: plan?.id }, isAsked)
    if (isMissing(both)) return false
    day.value = now
    if (plan) {
      name.value = plan.name
      storage.set('curPlanName', plan.name)
    }
    if (name.value === ownPlan && both.every(isEmpty)) storage.remove('curPlanName')
    items.value = itemsOf(now, ...both)
    if (items.value.length) hasTasks.value = items.value.some(({ status }) => status === 0)
    return true
  }

  async function choose(plan: StudyPlanCategory): Promise<void> {
    if (await show(plan, true)) chosen.value = plan.id
    else toast(noReply)
  }

  return { day, name, plans, chosen, items, hasTasks, load, choose }
}
