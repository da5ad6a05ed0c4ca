import type { CourseOrder } from '../types'

/** The order that a page was opened with; an empty one if it is missing or broken. */
export function handedOver(data = '{}'): Partial<CourseOrder> {
  try {
    const order = JSON.parse(data) as Partial<CourseOrder> | null
    return { ...order, items: Array.isArray(order?.items) ? order.items : [] }
  } catch {
    return {}
  }
}
