import { api, cm } from '@/request'
import type { DailyPlan } from './types'

const post = { type: 'post' }

export const dailyPlan = () => cm<DailyPlan>(api.everyPlan)

/** `ids`: those of the subjects, joined by ",", or "all". */
export const saveDailyPlan = (plan: { ids: string; remind_time: string; status: boolean }) =>
  cm(api.everyPlanAction, plan, post)

/** What a study plan is drawn up from. */
export const askForPlan = (form: Record<string, string>) => cm(api.studyStudent_plan, form, post)
