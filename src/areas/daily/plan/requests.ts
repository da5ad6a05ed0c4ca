import { api, cm, failed, quietly, refusalIn, type Refusal } from '@/request'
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

/** The generation that did not answer, and its words if it has refused. */
export interface Missing {
  from: Generation
  refusal: string
}
const missing = (from: Generation, reply?: Refusal): Missing => ({ from, refusal: refusalIn(reply) })
export const isMissing = (answer: object): answer is Missing => 'refusal' in answer

/** Asks both at once. One that refuses has nothing for the person. If neither answers, the first is missing. */
async function ofBoth<Answer extends object>(
  kind: 'plans' | 'month',
  wanted: Wanted,
): Promise<[first: Partial<Answer>, second: Partial<Answer>] | Missing> {
  const ask = async (generation: Generation) =>
    (await cm<Answer>(generations[generation][kind], { ...wanted, type: 1 }, quietly)) ?? undefined
  const [first, second] = await Promise.all([ask('first'), ask('second')])
  if (!first || (failed(first) && failed(second))) return missing('first', first)
  if (!second) return missing('second')
  return [failed(first) ? {} : first, failed(second) ? {} : second]
}

export async function allPlans(wanted: Wanted): Promise<StudyPlanCategory[] | Missing> {
  const both = await ofBoth<{ list: StudyPlanCategory[] }>('plans', wanted)
  return isMissing(both) ? both : mergePlans(...both.map(({ list }) => list ?? []))
}

/** What each generation plans for a month. */
export async function bothMonths(wanted: Wanted): Promise<[StudyPlanDay[], StudyPlanDay[]] | Missing> {
  const both = await ofBoth<{ lists: StudyPlanDay[] }>('month', wanted)
  return isMissing(both) ? both : [both[0].lists ?? [], both[1].lists ?? []]
}
