import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { storage } from '@/phone/storage'
import type { ShippingAddress } from '../types'
import { pickAddress } from './picked'
import { useDelivery } from './useDelivery'

const book = vi.hoisted(() => ({ addresses: vi.fn() }))
vi.mock('../requests', () => book)
const pages = vi.hoisted(() => ({ usePage: vi.fn(), pageBeneath: vi.fn() }))
vi.mock('@/phone/pages', () => pages)

const [home, work, mother] = [1, 2, 3].map(id => ({ id, type: 0 }) as ShippingAddress)
const asDefault = (address = mother!) => ({ ...address, type: 1 })

/** A checkout, on top until something is picked for it. */
const signedInFor = ref('')
const checkout = { onTop: true, choice: () => signedInFor }
function pick(address = mother!, beneath: object = checkout): void {
  checkout.onTop = false
  pages.pageBeneath.mockReturnValue(beneath)
  pickAddress(address)
}

beforeEach(() => {
  storage.remove('ptAddress')
  checkout.onTop = true
  signedInFor.value = ''
  pages.usePage.mockReturnValue(checkout)
})

test.each<
  [what: string, opensWith: 'default' | 'picked', picked: object | undefined, lists?: object[], id?: number]
>([
  ['the one picked last', 'picked', work, [work!, asDefault()], 2],
  ['the one picked last, kept with its id as text', 'picked', { ...work, id: '2' }, [work!, asDefault()], 2],
  ['the one picked last, when the book is lost', 'picked', work, undefined, 2],
  ['the default one, when that was removed elsewhere', 'picked', work, [home!, asDefault()], 3],
  ['else the default one', 'picked', undefined, [home!, asDefault()], 3],
  ['else the first one', 'picked', undefined, [home!, work!], 1],
  ['none in an empty book', 'picked', undefined, []],
  ['the default one', 'default', work, [home!, asDefault()], 3],
  ['where there is none, the one picked last', 'default', work, [home!, work!], 2],
  ['none, when the book is lost', 'default', work, undefined],
])('an order opens with %s', async (_what, opensWith, picked, lists, id) => {
  if (picked) storage.set('ptAddress', picked as ShippingAddress)
  book.addresses.mockResolvedValue(lists && { lists })
  const delivery = useDelivery(opensWith)
  await delivery.settle()
  expect(delivery.address.value?.id).toBe(id)
})

test('whoever had to sign in on the way to paying comes back to the address picked for this order', async () => {
  useDelivery('default')
  pick(work)
  checkout.onTop = true
  storage.remove('ptAddress')
  book.addresses.mockResolvedValue({ lists: [home!, work!, asDefault()] })
  const { address, settle } = useDelivery('default')
  await settle()
  expect(address.value?.id).toBe(2)
})

test('what is shown stays until another is picked for this order, or the book loses it', async () => {
  storage.set('ptAddress', work!) // for an earlier order
  const { address, settle } = useDelivery('default')
  const looksInto = async (...lists: object[]) => {
    book.addresses.mockResolvedValue({ lists })
    await settle()
    return address.value?.id
  }
  expect(await looksInto(asDefault(home), work!, mother!)).toBe(1)
  expect(await looksInto(home!, asDefault(work), mother!)).toBe(1)

  pick(mother, { another: 'checkout' })
  expect(address.value?.id).toBe(1)
  pick(mother)
  expect(await looksInto(asDefault(home))).toBe(3) // it says how the book was before
  checkout.onTop = true
  expect(await looksInto(asDefault(home), mother!)).toBe(3)
  expect(await looksInto(asDefault(home), work!)).toBe(1)
})
