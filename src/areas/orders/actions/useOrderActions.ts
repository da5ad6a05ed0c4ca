import { ref } from 'vue'
import { modal, toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { failed, isDone, quietly } from '@/request'
import { showWork } from '@/ui/atWork'
import { once } from '@/utils/once'
import { changeOrder, order } from '../requests'
import { actionOf, hubs, type ActionName, type HubName } from './actions'

interface Shown {
  place: 'list' | 'detail'
  /** Loads what the page shows anew. */
  renew(): unknown
  /** Runs after an order has changed, in place of `renew`. */
  changed?(): void
  deleted(id: number): void
  pay?(): unknown
}

/** Does what the buttons of an order say; `OrderActions` draws them. */
export function useOrderActions(hubName: HubName, shown: Shown) {
  const hub = hubs[hubName]
  /** Orders whose 提醒发货 was tapped on this page: the service doesn't say it. */
  const reminded = ref<readonly number[]>([])

  /** Looks after a lost reply whether the order has changed. A deleted order is refused. */
  async function hasArrived(id: number, name: ActionName): Promise<boolean> {
    const now = await showWork(order(id, quietly))
    if (failed(now)) return name === 'delete' && now !== undefined
    return now.info.status === actionOf(hub, name).becomes
  }

  const act = once(async (id: number, name: ActionName) => {
    const { opens, query, ask, does, done = '' } = actionOf(hub, name)
    if (opens) return navigateTo(hub.routes[opens], { id, ...query })
    if (!does) return void shown.pay?.()
    if (ask && !(await modal(ask))) return
    const reply = await showWork(changeOrder(does, id))
    if (failed(reply) && (reply || !(await hasArrived(id, name)))) {
      isDone(reply)
      return void shown.renew() // the order may have changed on another phone
    }
    toast(done)
    if (name === 'remind') reminded.value = [...reminded.value, id]
    else if (name === 'delete') shown.deleted(id)
    else (shown.changed ?? shown.renew)()
  })

  return { hub, place: shown.place, reminded, act }
}

export type OrderActions = ReturnType<typeof useOrderActions>
