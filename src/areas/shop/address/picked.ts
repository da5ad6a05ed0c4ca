import { Emitter } from '@/phone/events'
import { pageBeneath, usePage } from '@/phone/pages'
import { storage } from '@/phone/storage'
import type { ShippingAddress } from '../types'

declare module '@/phone/storage' {
  interface StoredValues {
    ptAddress: ShippingAddress
    /** An activity that sends something, and waits to be told where. */
    '2022gqj': { addressInfo?: ShippingAddress }
  }
}

/** The address that the person picked last in their book: what they order next may open with it. */
export const pickedAddress = () => storage.get('ptAddress')
export const forgetPicked = () => storage.remove('ptAddress')

const picks = new Emitter<{ pick: ShippingAddress }>()

export function pickAddress(address: ShippingAddress): void {
  storage.set('ptAddress', address)
  picks.emit('pick', address)
}

/** Hears of what is picked for this page: in a book that was opened from it. */
export function onPicked(take: (address: ShippingAddress) => void): void {
  const page = usePage()
  picks.on('pick', address => {
    if (pageBeneath() === page) take(address)
  })
}

/** It was changed in the book. */
export function renewPicked(address: Partial<ShippingAddress>): void {
  const picked = pickedAddress()
  if (picked && picked.id === address.id) storage.set('ptAddress', { ...picked, ...address })
}

/** What an activity sends goes elsewhere than what is ordered. */
export const activityWaits = () => Boolean(storage.get('2022gqj'))
export const pickForActivity = (addressInfo: ShippingAddress) =>
  storage.set('2022gqj', { ...storage.get('2022gqj'), addressInfo })
