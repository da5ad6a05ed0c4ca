import { stated } from './figures'

/** An amount as the service sends it, often as text. `null` and "" count as 0; a missing field is shown as "NaN". */
export type Amount = number | string | null | undefined

/** The amount as text with so many decimals. */
export function fixed(value: Amount, digits = 2): string {
  return ((Number(value) * 10) / 10).toFixed(digits)
}

export function fixedNo(value: Amount): string {
  return fixed(value, 0)
}

// Prices are reckoned in hundredths, so that 0.1 and 0.2 make 0.3. Not all of these are in use yet.

export function toNumber2(value: Amount): number {
  return (100 * Number(value)) / 100
}

export function fixedAdd(a: Amount, b: Amount, digits?: number): string {
  return fixed((100 * Number(a) + 100 * Number(b)) / 100, digits)
}

export function fixedDecrease(a: Amount, b: Amount, digits?: number): string {
  return fixed((100 * Number(a) - 100 * Number(b)) / 100, digits)
}

export function fixedMultiply(a: Amount, b: Amount, digits?: number): string {
  return fixed((100 * Number(a) * (100 * Number(b))) / 10_000, digits)
}

export function fixedDivide(a: Amount, b: Amount, digits?: number): string {
  return fixed((100 * Number(a)) / (100 * Number(b)), digits)
}

/** An amount in hundredths, for calculations: 9900 for "99.00". A missing amount is 0. */
export const hundredths = (value: Amount) => Math.round(Number(value ?? 0) * 100) || 0

/** Whether it is an amount at all. What isn't known isn't 0. */
export const isAmount = (value: Amount) => (value ?? '') !== '' && !Number.isNaN(Number(value))

/** The text of an amount in hundredths: "99.00" for 9900. */
export const yuan = (amount: number) => (amount / 100).toFixed(2)

/** An amount as the service sends it, with its sign: "￥98.00", or "￥--". */
export const inYuan = (amount: Amount) => stated`￥${amount}`

interface PointsPrice {
  score?: Amount
  price: Amount
}

/**
 * What something costs for points, money or both, in words. `by` decides which of them are told: a version costs what its
 * goods cost, only more or less of it.
 */
export function pointsPrice({ score, price }: PointsPrice, by: PointsPrice = { score, price }): string {
  const money = Number(by.price)
  if (Number(by.score) > 0) return money > 0 ? stated`${score}积分+${price}元` : stated`${score}积分`
  return money >= 0 ? stated`${price}元` : ''
}
