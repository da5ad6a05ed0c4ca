import type { CourseCardItem } from '@/areas/courses'
import type { Goods } from '@/areas/shop'
import { toast } from '@/phone/overlays'
import { api, cm, failed, quietly, type Endpoint } from '@/request'
import type { FirstEntries, MoreEntries, RecommendedGoods } from './types'

async function ask<T>(path: Endpoint, fields = {}) {
  const reply = await cm<T>(path, fields, { isAllres: true })
  if (failed(reply) && reply?.msg) toast(reply.msg)
  return reply
}

export const shownFirst = () => cm<{ default_type?: number } | null>(api.courseGoods_config, {}, quietly)
export const recommendedGoods = () => ask<RecommendedGoods>(api.courseRecommend_list)
export const hotGoods = () => ask<{ list?: Goods[] }>(api.courseHot_list)

const search = { keyword: '', limit: 20 }

/** Classes and courses, everybody's or the user's own. Only the first page brings classes. */
const entrySources = {
  featured: { first: api.thirdClassesGet_list, later: api.classesCourse_list },
  own: { first: api.memberGet_list, later: api.memberCourse_list },
}

export async function entries(source: keyof typeof entrySources, page: number) {
  const { first, later } = entrySources[source]
  if (page > 1) {
    const reply = await ask<MoreEntries>(later, { ...search, page })
    return failed(reply)
      ? reply
      : { rows: (reply.data.list ?? []) as CourseCardItem[], more: reply.data.more }
  }
  const reply = await ask<FirstEntries>(first, { ...search })
  if (failed(reply)) return reply
  const { class_list, course_list, more } = reply.data
  const classes = (class_list ?? []).map(item => ({ ...item, isCollection: true as const }))
  const rows = [...classes, ...(course_list ?? [])]
  // Here the service says beside the data whether there are more pages. If it says nothing, the next page tells.
  return { rows, more: (reply as { more?: number }).more ?? more ?? course_list?.length }
}

export const classPackages = (page: number) =>
  cm<{ lists: Goods[]; more: number }>(api.classesMore_classes, { limit: 20, page }, { GoLogin202: true })
