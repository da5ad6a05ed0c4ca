import { parsed } from '@/utils/parsed'
import type { CourseOrder } from '../types'

/** The order that a page was opened with; an empty one if it is missing or broken. */
export function handedOver(data?: string): Partial<CourseOrder> {
  const order = parsed<Partial<CourseOrder>>(data)
  return { ...order, items: Array.isArray(order?.items) ? order.items : [] }
}
