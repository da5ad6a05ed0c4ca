import type { QueryInput, Route } from '@/phone/pages'
import { figures } from '@/utils/figures'
import type { Goods, GoodsInfo } from '../types'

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
export const sales = (number: number) =>
  figures`${number > 9999 ? `${(number / 10_000).toFixed(2)}w` : number}人购买`

/** How many have bought it: the real sales, with what is added to them for show. */
export const buyersOf = (goods?: Pick<GoodsInfo, 'sale_num' | 'virtual_sale_num'>) =>
  (goods?.sale_num ?? 0) + (goods?.virtual_sale_num ?? 0)
