import { shallowRef } from 'vue'
import { usePage } from '@/phone/pages'
import { failed, type Reply } from '@/request'
import { addresses } from '../requests'
import type { ShippingAddress } from '../types'
import { onPicked, pickedAddress } from './picked'

/**
 * Where an order goes. It opens with the default address, or with the one that was picked last. What is shown stays until
 * the person picks another one for this order, or the book no longer has it.
 */
export function useDelivery(opensWith: 'default' | 'picked') {
  const page = usePage()
  const address = shallowRef(opensWith === 'picked' ? pickedAddress() : undefined)
  onPicked(picked => (address.value = picked))
  let looks = 0

  /** Looks into the book, and gives back its reply: who seems to have no address may have a book that got lost. */
  async function settle(): Promise<Reply<unknown>> {
    const look = ++looks
    const reply = await addresses()
    // Another page may be the one that picks by now. Who comes back from it looks again.
    if (!failed(reply) && look === looks && page.onTop) address.value = choose(reply.lists ?? [])
    return reply
  }

  function choose(book: readonly ShippingAddress[]): ShippingAddress | undefined {
    const known = (wanted?: ShippingAddress) => book.find(({ id }) => id === wanted?.id)
    const usual = book.find(({ type }) => Number(type) === 1)
    return known(address.value) ?? usual ?? known(pickedAddress()) ?? book[0]
  }

  return { address, settle }
}
