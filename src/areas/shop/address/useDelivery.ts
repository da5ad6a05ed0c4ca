import { shallowRef } from 'vue'
import { failed, type Reply } from '@/request'
import { addresses } from '../requests'
import type { ShippingAddress } from '../types'
import { forgetPicked, pickedAddress } from './picked'

export interface DeliveryRule {
  /** The page opens with the default address, whichever was picked last. */
  startsWithDefault?: boolean
  /** The book isn't asked: the service finds the address for who has picked none. */
  onlyPicked?: boolean
}

/**
 * Where an order goes: the address that was picked last, else the default one, else the one that is shown already, else
 * the first of the book. `settle` looks for it whenever the page is shown.
 */
export function useDelivery({ startsWithDefault, onlyPicked }: DeliveryRule) {
  const address = shallowRef(pickedAddress())
  let looks = 0

  /** Gives back what the book has replied: whoever seems to have no address may have one in a book that got lost. */
  async function settle(): Promise<Reply<unknown>> {
    const look = ++looks
    const picked = pickedAddress()
    if (picked || onlyPicked) address.value = picked
    if (onlyPicked) return true
    const reply = await addresses()
    if (failed(reply) || look !== looks) return reply
    const lists = reply?.lists ?? []
    // It may have been removed, or changed, on another phone.
    const held = picked && lists.find(({ id }) => id === picked.id)
    if (picked && !held) forgetPicked()
    const usual = lists.find(({ type }) => Number(type) === 1)
    const opensWith = startsWithDefault && look === 1 ? usual : undefined
    if (opensWith) forgetPicked() // what is picked from now on is meant for this order
    const shown = look > 1 ? lists.find(({ id }) => id === address.value?.id) : undefined
    address.value = opensWith || held || shown || usual || fromBook(lists, address.value)
    return reply
  }

  return { address, settle }
}

function fromBook(book: ShippingAddress[], shown?: ShippingAddress): ShippingAddress | undefined {
  return book.find(({ type }) => Number(type) === 1) ?? book.find(({ id }) => id === shown?.id) ?? book[0]
}
