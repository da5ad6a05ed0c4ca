import type { AddOn } from './types'

type Priced = Pick<AddOn, 'price' | 'original_price'>

/** In hundredths, so that 0.1 and 0.2 make 0.3. */
const sum = (goods: readonly Priced[], field: keyof Priced) =>
  goods.reduce((total, row) => total + Math.round(Number(row[field]) * 100), 0)

/** What an order of these costs. Prices are written as they come until something was added or taken away. */
export function totalsOf(goods: readonly Priced[], written: 'short' | 'exact') {
  const [now, before] = [sum(goods, 'price'), sum(goods, 'original_price')]
  const text = (hundredths: number) =>
    written === 'exact' ? (hundredths / 100).toFixed(2) : String(hundredths / 100)
  return {
    count: goods.length,
    price: text(now),
    original: text(before),
    saved: before > now ? ((before - now) / 100).toFixed(2) : undefined,
  }
}
