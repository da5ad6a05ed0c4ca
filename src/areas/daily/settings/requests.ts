import { api, cm, post } from '@/request'
import type { DailyPlan } from './types'

export const dailyPlan = () => cm<DailyPlan>(api.everyPlan)

/** `ids`: those of the subjects, joined by ",", or "all". */
export const saveDailyPlan = (plan: { ids: string; remind_time: string; status: boolean }) =>
  post(api.everyPlanAction, plan)

/** What a study plan is drawn up from. */
export const askForPlan = (form: Record<string, string>) => post(api.studyStudent_plan, form)
