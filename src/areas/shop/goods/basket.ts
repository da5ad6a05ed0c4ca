import { computed, ref } from 'vue'
import { hundredths, type Amount } from '@/utils/money'

export interface Priced {
  price: Amount
  original_price?: Amount
}

interface Basket<AddOn> {
  /** What is ordered in any case: something for sale, or the variant of it that was chosen. */
  goods: () => Priced | undefined
  /** What can be ordered along with it. */
  offered: () => readonly AddOn[]
  /** All of it is, until the person says otherwise. */
  startsTicked?: boolean
}

/**
 * What a person puts together to order. Amounts are counted in hundredths.
 *
 *     const order = basket({ goods: () => variant.value, offered: () => bundle.data.value?.lists ?? [] })
 *     <AddOnList :add-ons :ticked="order.ticked.value" @tick="order.tick" />
 *
 * When another variant is chosen, `reset` it: what was ticked belonged to the one before.
 */
export function basket<AddOn extends Priced & { id: number }>({
  goods,
  offered,
  startsTicked = false,
}: Basket<AddOn>) {
  /** What the person has ticked, the last one at the end; nothing as long as they have touched none. */
  const chosen = ref<readonly number[]>()
  const ids = computed(() => chosen.value ?? (startsTicked ? offered().map(({ id }) => id) : []))
  const ordered = computed(() => ids.value.flatMap(id => offered().find(addOn => addOn.id === id) ?? []))

  return {
    ticked: computed<ReadonlySet<number>>(() => new Set(ids.value)),
    /** The add-ons that go along, in the order in which they were ticked. */
    ordered,
    isTouched: computed(() => chosen.value !== undefined),
    totals: computed(() => totalsOf([goods() ?? { price: 0 }, ...ordered.value])),

    tick(id: number): void {
      const others = ids.value.filter(known => known !== id)
      chosen.value = others.length < ids.value.length ? others : [...others, id]
    },
    reset: () => void (chosen.value = undefined),
  }
}

/** How many things are ordered, and what they cost together, in hundredths. */
export interface Totals {
  count: number
  price: number
  original: number
}

export function totalsOf(goods: readonly Priced[]): Totals {
  const sum = (field: keyof Priced) => goods.reduce((total, row) => total + hundredths(row[field]), 0)
  return { count: goods.length, price: sum('price'), original: sum('original_price') }
}
