import { Emitter } from '@/phone/events'
import { pageBeneath, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import { idOf } from '@/utils/idOf'
import type { ShippingAddress } from '../types'

declare module '@/phone/storage' {
  interface StoredValues {
    ptAddress: ShippingAddress
    /** Set while a promotion waits for the address of its gift. */
    '2022gqj': { addressInfo?: ShippingAddress }
  }
}

/** The address that the person picked last, with which the next order may open. */
export function pickedAddress(): ShippingAddress | undefined {
  const picked = storage.get('ptAddress')
  return picked && { ...picked, id: idOf(picked.id) }
}
export const forgetPicked = () => storage.remove('ptAddress')

const picks = new Emitter<{ pick: ShippingAddress }>()
/** The pages with an order that needs an address. */
const orders = new WeakSet<object>()

export function pickAddress(address: ShippingAddress): void {
  storage.set('ptAddress', address)
  picks.emit('pick', address)
}

/** Calls `take` when an address is picked in an address book that was opened from this page. */
export function onPicked(take: (address: ShippingAddress) => void): void {
  const page = usePage()
  orders.add(page)
  picks.on('pick', address => {
    if (pageBeneath() === page) take(address)
  })
}

/** Updates the picked address when it was changed in the address book. */
export function renewPicked(address: Partial<ShippingAddress>): void {
  const picked = pickedAddress()
  if (picked && picked.id === address.id) storage.set('ptAddress', { ...picked, ...address })
}

/**
 * The address for a promotion's gift is kept apart from the one for orders. A promotion that was over long ago may still
 * wait: an order that has opened the address book comes first.
 */
export const activityWaits = () => Boolean(storage.get('2022gqj')) && !orders.has(pageBeneath() ?? {})
export const pickForActivity = (addressInfo: ShippingAddress) =>
  storage.set('2022gqj', { ...storage.get('2022gqj'), addressInfo })
