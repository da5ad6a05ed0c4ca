import { storage } from '@/phone/storage'
import type { ShippingAddress } from '../types'

declare module '@/phone/storage' {
  interface StoredValues {
    ptAddress: ShippingAddress
  }
}

/** The address that the person picked last in their book: what they order goes there. */
export const pickedAddress = () => storage.get('ptAddress')
