import { computed, ref, shallowRef } from 'vue'
import type { Endpoint } from '@/request'
import { useLoaded } from '@/ui/useLoaded'
import { basket } from '../goods/basket'
import * as requests from '../requests'
import type { AddOn, Bundle, Variant } from '../types'

/** How a page sells: its endpoints, and what is chosen at first. */
export interface Sale {
  sells: 'course' | 'product'
  info: Endpoint
  /** The endpoint for the add-ons: what can be ordered along with the goods. */
  bundle: Endpoint
  /** All add-ons are ticked at first. */
  startsTicked?: boolean
  /** Offers add-ons even before a version is chosen. */
  addOnsAtOnce?: boolean
  /** A version without add-ons keeps those of the goods. */
  addOnsStay?: boolean
  /** The first version is chosen at first. */
  startsChosen?: boolean
  /** The `spec_id` that is sent while no version is chosen. */
  noVersion?: 0
}

/** Something for sale, with its variants and the add-ons of each. */
export function useGoods(sale: Sale, id?: number) {
  const { sells } = sale
  const goods = useLoaded(() => requests.goods(sale.info, id), { show: showGoods })
  const info = computed(() => goods.data.value?.info)
  /** Posted goods can be bought again, and nobody studies them here. */
  const owned = computed(() => sells === 'course' && info.value?.buy_status === 1)

  const combinations = computed(() => goods.data.value?.composes ?? [])
  const specs = computed(() =>
    sells === 'product' && !combinations.value.length ? inOrder(goods.data.value?.specs ?? []) : [],
  )
  const variants = computed(() => [...combinations.value, ...specs.value])
  /** The id of the one that was tapped: when the goods are loaded anew, it may stand elsewhere. */
  const tappedId = ref<number>()
  const tapped = computed(() => variants.value.findIndex(({ id }) => id === tappedId.value))
  const chosen = computed(() =>
    sale.startsChosen && specs.value.length ? Math.max(0, tapped.value) : tapped.value,
  )
  const variant = computed<Variant | undefined>(() => variants.value[chosen.value])

  /** The ids to order by: a combination has its own `id`, a version is the goods' `id` with a `spec_id`. */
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

  const order = basket({
    goods: () => variant.value ?? info.value,
    offered: () => addOns.value,
    startsTicked: sale.startsTicked,
  })

  function asked() {
    const spec_id = tapped.value < 0 ? undefined : wanted.value.spec_id
    return { id: wanted.value.id, spec_id: spec_id ?? sale.noVersion }
  }

  function showBundle({ frees, lists = [] }: Bundle): void {
    if (sale.addOnsStay && tapped.value < 0) ownAddOns.value = lists
    // A variant without free add-ons keeps those of the one before.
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
    /** The chosen variant, if the person has already bought it. */
    held: computed(() => {
      if (sells === 'product' || tapped.value < 0) return undefined
      const { buy_status, type, temp_type } = bundle.data.value ?? {}
      if (variant.value?.buy_status !== 1 && buy_status !== 1) return undefined
      return { id: variant.value!.id, buy_status: 1, type, temp_type }
    }),
    /** The add-ons of the chosen variant are loading. Nothing can be ordered until then. */
    isBundleComing: computed(() => hasBundle.value && bundle.state.value === 'loading'),

    chosen: computed({
      get: () => chosen.value,
      set(index) {
        tappedId.value = variants.value[index]?.id
        // The ticked add-ons belonged to the variant before.
        order.reset()
        void bundle.restart()
      },
    }),
  }
}

/** Variants that can't be chosen come last. */
const inOrder = (specs: readonly Variant[]) => [
  ...specs.filter(({ status }) => status !== 0),
  ...specs.filter(({ status }) => status === 0),
]
