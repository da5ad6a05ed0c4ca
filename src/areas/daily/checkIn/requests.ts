import { api, cm, post } from '@/request'
import { isThere } from '@/store/sendOnce'
import type { CheckIns } from './types'

export const checkIns = (year: number, month: number) => cm<CheckIns>(api.everyCalendar, { year, month })

/** Makes up for a missed day with points. */
export const patchDay = (day: string) => post(api.everyPatchAction, { day })

/** Whether a day such as 2026-03-05 is checked in. */
export function isCheckedIn(date: string) {
  const [year, month, day] = date.split('-').map(Number) as [number, number, number]
  return isThere(
    () => checkIns(year, month),
    ({ lists }) => lists.some(one => Number(one) === day),
  )
}
