import { api, cm } from '@/request'
import type { StudyPlanCategory, StudyPlanDay } from './types'

/** Plans come from two generations of the service, which are shown as one. */
const generations = {
  first: { plans: api.get_basics, month: api.studyPlan },
  second: { plans: api.studyV2Get_basics, month: api.studyV2Plan },
}

type Generation = keyof typeof generations

export const plansOf = (generation: Generation, ym: string) =>
  cm<{ list?: StudyPlanCategory[] }>(generations[generation].plans, { ym, type: 1 })

export const monthOf = (generation: Generation, ym: string, cate_id?: number) =>
  cm<{ lists?: StudyPlanDay[] }>(generations[generation].month, { ym, type: 1, cate_id })
