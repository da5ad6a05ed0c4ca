import { api, cm, post } from '@/request'
import type { CheckIns } from './types'

export const checkIns = (year: number, month: number | string) =>
  cm<CheckIns>(api.everyCalendar, { year, month })

/** Makes up for a missed day with points. */
export const patchDay = (day: string) => post(api.everyPatchAction, { day })
