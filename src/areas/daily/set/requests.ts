import type { SentAnswer } from '@/areas/question'
import { today } from '@/phone/today'
import { api, cm, post } from '@/request'
import type { DailySet, SetResult } from './types'

/** `type`: 0 goes on with the day's questions, 1 starts them anew. */
export const dailySet = (type: string) => cm<DailySet>(api.everyIndex, { type })

/**
 * Gives the id of the result. Only another day than today is named: the service knows best which day it is, as the phone's
 * clock may be wrong, or another country's.
 */
export const handInSet = (day: string, exams: SentAnswer[]) =>
  post<{ id: number }>(api.everySubmitAction, { day: day === today.value ? null : day, exams })

export const setResult = (id?: string) => cm<{ info: SetResult }>(api.everyFruit, { id })
export const answeredSet = (id?: string) => cm<DailySet>(api.everyParse, { id })
