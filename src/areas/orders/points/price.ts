import type { CheckoutInfo } from '@/areas/shop'
import { hundredths, pointsPrice, yuan } from '@/utils/money'
import type { PointsOrderInfo } from './types'

type Counted = Pick<PointsOrderInfo, 'final_score'> &
  Pick<CheckoutInfo, 'final_price' | 'save_money' | 'deduction_price' | 'deduction_score'>

/** What an order saves and comes to, the money in hundredths, when points pay a part of the money or don't. */
export function pointsAmounts(info: Counted, usesPoints: boolean) {
  const paid = usesPoints ? hundredths(info.deduction_price) : 0
  const due = Math.max(0, hundredths(info.final_price) - paid)
  const { final_score, deduction_score = 0 } = info
  const score = final_score + (usesPoints ? deduction_score : 0)
  return {
    due,
    saved: hundredths(info.save_money) + paid,
    total: pointsPrice({ score, price: yuan(due) }, { score: final_score, price: due }),
  }
}
