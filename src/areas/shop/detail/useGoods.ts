import { computed, ref, shallowRef } from 'vue'
import type { Endpoint } from '@/request'
import { useLoaded } from '@/ui/useLoaded'
import { basket, totalsOf } from '../goods/basket'
import * as requests from '../requests'
import type { AddOn, Bundle, Variant } from '../types'

/** How something is sold: where it comes from, and what a person finds chosen already. */
export interface Sale {
  sells: 'course' | 'product'
  info: Endpoint
  /** Where add-ons come from: what can be ordered along with it. */
  bundle: Endpoint
  /** All of them are ordered until the person says otherwise. */
  startsTicked?: boolean
  /** They are offered before a version is chosen, too. */
  addOnsAtOnce?: boolean
  /** Where a version brings none, those of the goods stay. */
  addOnsStay?: boolean
  /** The first version is ordered unless another one is chosen. */
  startsChosen?: boolean
  /** Whose price the bar shows once one is chosen; by default it keeps to the goods' own. */
  pricedBy?: 'combination' | 'variant'
  /** What the service is told as long as no version is chosen. */
  noVersion?: 0
}

/** Something for sale with its variants, and what can be ordered along with each of them. */
export function useGoods(sale: Sale, id?: string) {
  const { sells } = sale
  const goods = useLoaded(() => requests.goods(sale.info, id), { show: showGoods })
  const info = computed(() => goods.data.value?.info)
  const owned = computed(() => info.value?.buy_status === 1)

  const combinations = computed(() => goods.data.value?.composes ?? [])
  const specs = computed(() =>
    sells === 'product' && !combinations.value.length ? inOrder(goods.data.value?.specs ?? []) : [],
  )
  const variants = computed(() => [...combinations.value, ...specs.value])
  const tapped = ref(-1)
  const chosen = computed(() =>
    sale.startsChosen && specs.value.length ? Math.max(0, tapped.value) : tapped.value,
  )
  const variant = computed<Variant | undefined>(() => variants.value[chosen.value])

  /** The goods as they are ordered: a combination is one by itself, a version is one of the same. */
  const wanted = computed(() => {
    const isCombination = combinations.value.length > 0
    return {
      id: (isCombination && variant.value?.id) || info.value?.id,
      spec_id: isCombination ? undefined : variant.value?.id,
    }
  })

  const bundle = useLoaded(() => requests.bundle(sale.bundle, asked()), { show: showBundle })
  const free = shallowRef<readonly AddOn[]>([])
  const hasBundle = computed(() => {
    if (tapped.value >= 0) return true
    return sells === 'course' ? !owned.value : sale.addOnsAtOnce || !variants.value.length
  })
  const ownAddOns = shallowRef<readonly AddOn[]>([])
  const addOns = computed(() => {
    const brought = (hasBundle.value && bundle.data.value?.lists) || []
    return brought.length || combinations.value.length ? brought : ownAddOns.value
  })

  const pricesVariant = computed(
    () => sale.pricedBy === 'variant' || (sale.pricedBy === 'combination' && combinations.value.length > 0),
  )
  const order = basket({
    goods: () => (pricesVariant.value && variant.value) || info.value,
    offered: () => addOns.value,
    startsTicked: sale.startsTicked,
  })

  function asked() {
    const spec_id = tapped.value < 0 ? undefined : wanted.value.spec_id
    return { id: wanted.value.id, spec_id: spec_id ?? sale.noVersion }
  }

  function showBundle({ frees, lists = [] }: Bundle): void {
    if (sale.addOnsStay && tapped.value < 0) ownAddOns.value = lists
    // Where a variant brings none, those of the one before stay.
    if (frees?.length) free.value = frees
  }

  function showGoods(): void {
    if (hasBundle.value) void bundle.load()
  }

  return {
    goods,
    info,
    owned,
    combinations,
    variants,
    variant,
    wanted,
    addOns,
    companions: computed(() => (hasBundle.value ? free.value : [])),
    order,
    /** What the chosen variant comes to, with what goes along. */
    variantTotals: computed(() => variant.value && totalsOf([variant.value, ...order.ordered.value])),
    /** Whether the person has the chosen variant, and what it is then. */
    held: computed(() => {
      const { buy_status, type, temp_type } = bundle.data.value ?? {}
      if (tapped.value < 0 || (variant.value?.buy_status !== 1 && buy_status !== 1)) return undefined
      return { id: variant.value!.id, buy_status: 1, type, temp_type }
    }),
    /** What can go along with the newest choice is on its way: nothing is ordered until then. */
    isBundleComing: computed(() => hasBundle.value && bundle.state.value === 'loading'),

    chosen: computed({
      get: () => chosen.value,
      set(index) {
        tapped.value = index
        // What was ticked belonged to the variant before.
        order.reset()
        void bundle.restart()
      },
    }),
  }
}

/** What can't be chosen comes last. */
const inOrder = (specs: readonly Variant[]) => [
  ...specs.filter(({ status }) => Number(status ?? 1) !== 0),
  ...specs.filter(({ status }) => Number(status ?? 1) === 0),
]
