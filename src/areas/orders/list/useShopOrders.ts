import { computed, ref, shallowRef } from 'vue'
import { usePage } from '@/phone/pages'
import { hubs, type HubName } from '../actions/actions'
import { useOrderActions } from '../actions/useOrderActions'
import { shopOrders } from '../requests'
import type { OrderStatusTab } from '../types'
import { useSearchedList } from './useSearchedList'

/** The list of posted goods that were ordered, its tabs (one for each state) and the orders' buttons. */
export function useShopOrders(hubName: HubName) {
  const page = usePage()
  const { orders, renewsAfterMs = 0 } = hubs[hubName]
  const tabs = shallowRef<readonly OrderStatusTab[]>([])
  const type = ref(0)

  const list = useSearchedList(
    wanted => shopOrders(orders, { ...wanted, type: type.value }),
    ({ types, lists, total_page }, number) => {
      if (number === 1) tabs.value = types ?? []
      return { rows: lists, more: number < total_page }
    },
  )

  const actions = useOrderActions(hubName, {
    place: 'list',
    renew: list.renew,
    changed: () => void page.later(renewsAfterMs, list.renew),
    deleted: gone => void list.remove(({ id }) => id === gone),
  })

  return {
    ...list,
    tabs,
    actions,
    /** The number of the chosen tab. */
    tab: computed({
      get: () => tabs.value.findIndex(one => one.type === type.value),
      set(index) {
        if (tabs.value[index]!.type === type.value) return
        type.value = tabs.value[index]!.type
        void list.restart()
      },
    }),
  }
}

export type ShopOrders = ReturnType<typeof useShopOrders>
