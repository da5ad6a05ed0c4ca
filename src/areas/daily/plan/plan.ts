import type { QueryInput, Route } from '@/phone/pages'
import type { StudyPlanCategory, StudyPlanDay, StudyPlanItem } from './types'

/** Each plan once, the user's own last. */
export function mergePlans(...generations: (readonly StudyPlanCategory[])[]): StudyPlanCategory[] {
  const plans = generations.flat().filter(({ id }, at, all) => all.findIndex(plan => plan.id === id) === at)
  const own = ({ id }: StudyPlanCategory) => id === -1
  return [...plans.filter(plan => !own(plan)), ...plans.filter(own)]
}

const timeOf = ({ plan_time }: StudyPlanItem) => Number((plan_time ?? '').replace(':', ''))

/** What both generations plan for a day, in the order of time. */
export function itemsOf(day: string, ...months: (readonly StudyPlanDay[])[]): StudyPlanItem[] {
  const planned = months.flatMap(
    month => month.find(one => one.day === day && one.plans?.length)?.plans ?? [],
  )
  return planned.sort((a, b) => timeOf(a) - timeOf(b))
}

/** A month with what both generations plan for each day. */
export function joinMonths(
  first: readonly StudyPlanDay[],
  second: readonly StudyPlanDay[],
): readonly StudyPlanDay[] {
  const also = new Map(second.map(({ day, plans }) => [day, plans]))
  return first.map(({ day, plans }) => ({ day, plans: [...(plans ?? []), ...(also.get(day) ?? [])] }))
}

export const isEmpty = (month: readonly StudyPlanDay[]) => month.every(({ plans }) => !plans?.length)

/** The picture of an item; nothing for kinds that are not known. */
export function iconOf({ type, status }: StudyPlanItem): string | undefined {
  const kind = ({ 1: 'questions', 2: 'video' } as const)[type]
  const state = ({ 0: '', 1: '-done' } as const)[status]
  return kind && state !== undefined ? `/static/study/plan-${kind}${state}.png` : undefined
}

/** Where an item is done. */
export function targetOf(item: StudyPlanItem, playsInPage: boolean): [Route, QueryInput] | undefined {
  const { type, course_id, chapter_id } = item
  const video = playsInPage ? 'pages1/video_list/video_look_new' : 'pages1/video_list/video_look'
  const route = ({ 1: 'pages1/topic_list/practice', 2: video } as const)[type]
  return route && [route, { course_id, chapter_id }]
}
