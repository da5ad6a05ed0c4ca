import { api, cm, failed } from '@/request'
import { mergePlans } from './plan'
import type { StudyPlanCategory, StudyPlanDay } from './types'

/** Plans come from two generations of the service, which are shown as one. */
const generations = {
  first: { plans: api.get_basics, month: api.studyPlan },
  second: { plans: api.studyV2Get_basics, month: api.studyV2Plan },
}
type Generation = keyof typeof generations

/** What both generations are asked: a month such as "2027-01", and a plan. */
export interface Wanted {
  ym: string
  cate_id?: number
}

/** The plans there are, or which generation did not answer. */
export async function allPlans(wanted: Wanted): Promise<StudyPlanCategory[] | Generation> {
  const ask = async (generation: Generation) =>
    (await cm<{ list?: StudyPlanCategory[] }>(generations[generation].plans, { ...wanted, type: 1 })) ??
    undefined
  const first = await ask('first')
  if (failed(first)) return 'first'
  const second = await ask('second')
  return failed(second) ? 'second' : mergePlans(first.list ?? [], second.list ?? [])
}

/** What each generation plans for a month; nothing when one of them did not answer. */
export async function bothMonths(wanted: Wanted): Promise<[StudyPlanDay[], StudyPlanDay[]] | undefined> {
  const ask = async (generation: Generation) =>
    (await cm<{ lists?: StudyPlanDay[] }>(generations[generation].month, { ...wanted, type: 1 })) ?? undefined
  const first = await ask('first')
  if (failed(first)) return undefined
  const second = await ask('second')
  return failed(second) ? undefined : [first.lists ?? [], second.lists ?? []]
}
