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
  /** The one that was picked for this order: whoever has to sign in on the way to paying comes back to it. */
  const ownPick = page.choice('address_id')
  onPicked(picked => {
    address.value = picked
    ownPick.value = String(picked.id)
  })
  /** What to ask the price for. */
  const addressId = () => address.value?.id ?? (Number(ownPick.value) || undefined)
  let looks = 0

  /** Checks whether the address still exists. Returns the reply: if it was lost, there may be addresses all the same. */
  async function settle(): Promise<Reply<unknown>> {
    const look = ++looks
    const reply = await addresses()
    // Not while the person is in the address book to pick another address: the page checks again on return.
    if (!failed(reply) && look === looks && page.onTop) address.value = choose(reply?.lists ?? [])
    return reply
  }

  function choose(saved: readonly ShippingAddress[]): ShippingAddress | undefined {
    const known = (wanted?: number) => saved.find(({ id }) => id === wanted)
    const usual = saved.find(({ type }) => type === 1)
    return known(addressId()) ?? usual ?? known(pickedAddress()?.id) ?? saved[0]
  }

  return { address, addressId, settle }
}
