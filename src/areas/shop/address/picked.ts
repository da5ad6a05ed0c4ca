import { storage } from '@/phone/storage'
import type { ShippingAddress } from '../types'

declare module '@/phone/storage' {
  interface StoredValues {
    ptAddress: ShippingAddress
    /** An activity that sends something, and waits to be told where. */
    '2022gqj': { addressInfo?: ShippingAddress }
  }
}

/** The address that the person picked last in their book: what they order goes there. */
export const pickedAddress = () => storage.get('ptAddress')
export const pickAddress = (address: ShippingAddress) => storage.set('ptAddress', address)
export const forgetPicked = () => storage.remove('ptAddress')

/** It was changed in the book. */
export function renewPicked(address: Partial<ShippingAddress>): void {
  const picked = pickedAddress()
  if (picked && picked.id === address.id) pickAddress({ ...picked, ...address })
}

/** What an activity sends goes elsewhere than what is ordered. */
export const activityWaits = () => Boolean(storage.get('2022gqj'))
export const pickForActivity = (addressInfo: ShippingAddress) =>
  storage.set('2022gqj', { ...storage.get('2022gqj'), addressInfo })
