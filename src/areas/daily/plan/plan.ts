import type { QueryInput, Route } from '@/phone/pages'
import type { StudyPlanCategory, StudyPlanDay, StudyPlanItem } from './types'

/** Each plan once, the user's own last. */
export function mergePlans(...generations: (readonly StudyPlanCategory[])[]): StudyPlanCategory[] {
  const plans = generations.flat().filter(({ id }, at, all) => all.findIndex(plan => plan.id === id) === at)
  const own = ({ id }: StudyPlanCategory) => id === -1
  return [...plans.filter(plan => !own(plan)), ...plans.filter(own)]
}

const timeOf = ({ plan_time }: StudyPlanItem) => Number(plan_time.replace(':', ''))

/** What both generations plan for a day, in the order of time. */
export function itemsOf(day: string, ...months: (readonly StudyPlanDay[])[]): StudyPlanItem[] {
  const planned = months.flatMap(month => month.find(one => one.day === day && one.plans.length)?.plans ?? [])
  return planned.sort((a, b) => timeOf(a) - timeOf(b))
}

export const isEmpty = (month: readonly StudyPlanDay[]) => month.every(({ plans }) => !plans.length)

/** Where an item is done. */
export function targetOf(item: StudyPlanItem, playsInPage: boolean): [Route, QueryInput] | undefined {
  const { type, course_id, chapter_id } = item
  const video = playsInPage ? 'pages1/video_list/video_look_new' : 'pages1/video_list/video_look'
  const route = ({ 1: 'pages1/topic_list/practice', 2: video } as const)[type]
  return route && [route, { course_id, chapter_id }]
}
