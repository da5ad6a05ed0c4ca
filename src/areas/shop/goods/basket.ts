import { computed, ref } from 'vue'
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
 * What the person has unticked is not ticked again when another variant offers it, too, or when the page opens anew after
 * a sign-in.
 */
const refused = new Set<number>()

/**
 * Goods with the add-ons that the person has ticked. Amounts are in hundredths.
 *
 *     const order = basket({ goods: () => variant.value, offered: () => bundle.data.value?.lists ?? [] })
 *     <AddOnList :add-ons :ticked="order.ticked.value" @tick="order.tick" />
 *
 * Call `reset` when another variant is chosen: the ticked add-ons belonged to the one before.
 */
export function basket<AddOn extends Priced & { id: number }>({
  goods,
  offered,
  startsTicked = false,
}: Basket<AddOn>) {
  /** The ids of ticked add-ons, in the order of the taps; undefined before the first tap. */
  const chosen = ref<readonly number[]>()
  const first = () => (startsTicked ? offered().flatMap(({ id }) => (refused.has(id) ? [] : id)) : [])
  const ids = computed(() => chosen.value ?? first())
  const ordered = computed(() => ids.value.flatMap(id => offered().find(addOn => addOn.id === id) ?? []))

  return {
    ticked: computed<ReadonlySet<number>>(() => new Set(ids.value)),
    /** The ticked add-ons, in the order of the taps. */
    ordered,
    isTouched: computed(() => chosen.value !== undefined),
    totals: computed(() => totalsOf([goods() ?? { price: 0 }, ...ordered.value])),

    tick(id: number): void {
      const others = ids.value.filter(known => known !== id)
      const isRefused = others.length < ids.value.length
      chosen.value = isRefused ? others : [...others, id]
      if (isRefused) refused.add(id)
      else refused.delete(id)
    },
    reset: () => void (chosen.value = undefined),
  }
}

/** The number of things and their sum, in hundredths. */
export interface Totals {
  count: number
  price: number
  original: number
}

export function totalsOf(goods: readonly Priced[]): Totals {
  const sum = (field: keyof Priced) => goods.reduce((total, row) => total + hundredths(row[field]), 0)
  return { count: goods.length, price: sum('price'), original: sum('original_price') }
}
