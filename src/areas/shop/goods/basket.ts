import { computed } from 'vue'
import { usePage } from '@/phone/pages'
import { hundredths, type Amount } from '@/utils/money'

export interface Priced {
  price: Amount
  original_price?: Amount
}

interface Basket<AddOn> {
  /** The goods themselves, or their chosen variant. */
  goods: () => Priced | undefined
  /** The add-ons to choose from. */
  offered: () => readonly AddOn[]
  /** All add-ons are ticked at first. */
  startsTicked?: boolean
}

/**
 * Goods with the add-ons that the person has ticked. Amounts are in hundredths.
 *
 *     const order = basket({ goods: () => variant.value, offered: () => bundle.data.value?.lists ?? [] })
 *     <AddOnList :add-ons :ticked="order.ticked.value" @tick="order.tick" />
 *
 * Call `reset` when another variant is chosen: the ticked add-ons belonged to the one before. What was unticked stays so.
 * After a sign-in the page opens anew, and the person finds their choice again.
 */
export function basket<AddOn extends Priced & { id: number }>({
  goods,
  offered,
  startsTicked = false,
}: Basket<AddOn>) {
  const kept = usePage().choice('addOns')
  /** The ids of what the person has tapped, in the order of the taps. What they have unticked has a minus before it. */
  const taps = computed({
    get: () => kept.value.split(',').map(Number).filter(Boolean),
    set: ids => (kept.value = ids.join()),
  })

  const untouched = () => offered().filter(({ id }) => !taps.value.includes(id) && !taps.value.includes(-id))
  const ids = computed(() => [
    ...(startsTicked ? untouched().map(({ id }) => id) : []),
    ...taps.value.filter(id => id > 0),
  ])
  const ordered = computed(() => ids.value.flatMap(id => offered().find(addOn => addOn.id === id) ?? []))

  return {
    ticked: computed<ReadonlySet<number>>(() => new Set(ordered.value.map(({ id }) => id))),
    /** The ticked add-ons, in the order of the taps. */
    ordered,
    isTouched: computed(() => taps.value.length > 0),
    totals: computed(() => totalsOf([goods() ?? { price: 0 }, ...ordered.value])),

    tick(id: number): void {
      const others = taps.value.filter(known => Math.abs(known) !== id)
      taps.value = [...others, ids.value.includes(id) ? -id : id]
    },
    reset: () => void (taps.value = taps.value.filter(id => startsTicked && id < 0)),
  }
}

/** The number of things and their sum, in hundredths. */
export interface Totals {
  count: number
  price: number
  original: number
}

export function totalsOf(goods: readonly Priced[]): Totals {
  const sum = (amountOf: (row: Priced) => number) => goods.reduce((total, row) => total + amountOf(row), 0)
  const price = (row: Priced) => hundredths(row.price)
  // What names no list price is sold at it.
  return {
    count: goods.length,
    price: sum(price),
    original: sum(row => hundredths(row.original_price) || price(row)),
  }
}
