import type { LiveItem } from './types'

/** Whether a course or a class package has the live class in it. */
export const isSoldWithGoods = ({ bind_goods_type, bind_goods_id }: LiveItem): boolean =>
  Boolean(bind_goods_type && bind_goods_id)
