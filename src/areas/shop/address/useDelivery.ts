import { shallowRef } from 'vue'
import { usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { addresses } from '../requests'
import type { ShippingAddress } from '../types'
import { onPicked, pickedAddress } from './picked'

/**
 * The delivery address of an order. At first it is the default address, or the one that was picked last. It changes only
 * when the person picks another one for this order, or has deleted it.
 */
export function useDelivery(opensWith: 'default' | 'picked') {
  const page = usePage()
  const address = shallowRef(opensWith === 'picked' ? pickedAddress() : undefined)
  onPicked(picked => (address.value = picked))
  let looks = 0

  /** Checks whether the address still exists. Returns the reply: if it was lost, there may be addresses all the same. */
  async function settle(): Promise<Reply<unknown>> {
    const look = ++looks
    const reply = await addresses()
    // Not while the person is in the address book to pick another address: the page checks again on return.
    if (!failed(reply) && look === looks && page.onTop) address.value = choose(reply.lists ?? [])
    return reply
  }

  function choose(saved: readonly ShippingAddress[]): ShippingAddress | undefined {
    const known = (wanted?: ShippingAddress) => saved.find(({ id }) => id === wanted?.id)
    const usual = saved.find(({ type }) => type === 1)
    return known(address.value) ?? usual ?? known(pickedAddress()) ?? saved[0]
  }

  return { address, settle }
}
