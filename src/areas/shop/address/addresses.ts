import { isDone } from '@/request'
import { isThere, sendOnce } from '@/store/sendOnce'
import * as requests from '../requests'
import type { ShippingAddress } from '../types'
import { forgetPicked, pickedAddress, renewPicked } from './picked'

// The person's addresses. Each function answers whether the change is done, even if its reply was lost.

/** The fields that the person fills in. `AddressFields` shows them. */
export const fields = ['name', 'mobile', 'province', 'city', 'district', 'address'] as const
export type Written = Record<(typeof fields)[number], string>

/** Adds an address, or changes the one that has its `id`. */
export async function keep(written: Written & { id?: number }): Promise<boolean> {
  const isSame = (address: ShippingAddress) =>
    (!written.id || written.id === address.id) && fields.every(name => address[name] === written[name])
  const look = isThere(requests.addresses, ({ lists }) => lists.some(isSame))
  const save = () => requests.saveAddress(written)
  const isKept = isDone(await sendOnce(`address ${written.id ?? ''}`, look, save))
  if (isKept) renewPicked(written)
  return isKept
}

export async function remove({ id }: ShippingAddress): Promise<boolean> {
  const picked = pickedAddress()
  const look = isThere(requests.addresses, ({ lists }) => !lists.some(address => address.id === id))
  const isGone = isDone(await sendOnce(`no address ${id}`, look, () => requests.removeAddress(id)))
  // The person may have picked another address meanwhile.
  if (isGone && pickedAddress()?.id === picked?.id) forgetPicked()
  return isGone
}

/** Needs no look after a lost reply: sending it twice does no harm. */
export const makeDefault = async ({ id }: ShippingAddress) => isDone(await requests.makeDefault(id))
