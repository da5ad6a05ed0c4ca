import type { CheckoutInfo } from '@/areas/shop'
import { hundredths, yuan, type Amount } from '@/utils/money'
import type { PointsOrderInfo, PointsPrice } from './types'

/**
 * What something costs here, in words. `by` decides whether points, money or both are told: a version costs what
 * its goods cost, only more or less of it.
 */
export function pointsPrice(
  { score, price }: Record<keyof PointsPrice, Amount>,
  by: Record<keyof PointsPrice, Amount> = { score, price },
): string {
  const money = Number(by.price)
  if (Number(by.score) > 0) return money > 0 ? `${score}积分+${price}元` : `${score}积分`
  return money >= 0 ? `${price}元` : ''
}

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
