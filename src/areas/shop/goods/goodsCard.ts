import type { QueryInput, Route } from '@/phone/pages'
import type { Goods } from '../types'

const courseTypes = [1, 2]
const postedTypes = [3, 4]

/** The page of something for sale, by its type. Unknown types have none. */
export function pageOfGoods({ id, buy_status }: Goods, type = 0): [Route, QueryInput] | undefined {
  if (courseTypes.includes(type))
    return ['pages3/courseScheduleDetail/courseScheduleDetail', { course_id: id, type: buy_status }]
  if (postedTypes.includes(type)) return ['pages3/productGoods/productGoods', { id }]
  return undefined
}

/** "9999人购买", then "1.00w人购买". */
export function sales(number: number): string {
  return `${number > 9999 ? `${(number / 10_000).toFixed(2)}w` : number}人购买`
}
