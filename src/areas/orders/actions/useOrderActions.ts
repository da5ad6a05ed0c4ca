import { ref } from 'vue'
import { modal, toast } from '@/phone/overlays'
import { navigateTo } from '@/phone/pages'
import { failed, isDone } from '@/request'
import { showWork } from '@/ui/atWork'
import { once } from '@/utils/once'
import { changeOrder, order } from '../requests'
import { actionOf, hubs, type ActionName, type HubName } from './actions'

interface Shown {
  place: 'list' | 'detail'
  /** Loads what the page shows anew. */
  renew(): unknown
  /** What follows when an order has been changed; by default it is loaded anew. */
  changed?(): void
  deleted(id: number): void
  pay?(): unknown
}

/** What can be done with the orders of a page: `OrderActions` draws the buttons. */
export function useOrderActions(hubName: HubName, shown: Shown) {
  const hub = hubs[hubName]
  /** The service doesn't say which orders it was reminded of. */
  const reminded = ref<readonly number[]>([])

  /** Asked when a reply is lost. What has been deleted can't be found. */
  async function hasArrived(id: number, name: ActionName): Promise<boolean> {
    const now = await showWork(order(id, { showToast: false }))
    if (failed(now)) return name === 'delete' && now !== undefined
    return Number(now.info.status) === actionOf(hub, name).becomes
  }

  const act = once(async (id: number, name: ActionName) => {
    const { opens, query, ask, does, done = '' } = actionOf(hub, name)
    if (opens) return navigateTo(hub.routes[opens], { id, ...query })
    if (!does) return void shown.pay?.()
    if (ask && !(await modal(ask))) return
    const reply = await showWork(changeOrder(does, id))
    if (failed(reply) && (reply || !(await hasArrived(id, name)))) {
      isDone(reply)
      return void shown.renew() // somebody else may have been faster
    }
    toast(done)
    if (name === 'remind') reminded.value = [...reminded.value, id]
    else if (name === 'delete') shown.deleted(id)
    else (shown.changed ?? shown.renew)()
  })

  return { hub, place: shown.place, reminded, act }
}

export type OrderActions = ReturnType<typeof useOrderActions>
