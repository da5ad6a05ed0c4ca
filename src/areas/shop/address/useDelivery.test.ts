import { beforeEach, expect, test, vi } from 'vitest'
import { storage } from '@/phone/storage'
import type { ShippingAddress } from '../types'
import { useDelivery, type DeliveryRule } from './useDelivery'

const book = vi.hoisted(() => ({ addresses: vi.fn() }))
vi.mock('../requests', () => book)

const [home, work, school] = [1, 2, 3].map(id => ({ id, type: 0 }) as ShippingAddress)
const asDefault = (address = school!) => ({ ...address, type: 1 })

beforeEach(() => storage.remove('ptAddress'))

test.each<
  [what: string, rule: DeliveryRule, picked: object | undefined, lists: object[] | undefined, id?: number]
>([
  ['the picked one', {}, work, [work!, asDefault()], 2],
  ['the default one, when the picked one was removed elsewhere', {}, work, [home!, asDefault()], 3],
  ['else the default one', {}, undefined, [home!, asDefault()], 3],
  ['else the first one', {}, undefined, [home!, work!], 1],
  ['none in an empty book', {}, undefined, []],
  ['the default one before the picked one', { startsWithDefault: true }, work, [home!, asDefault()], 3],
  ['the picked one, where none is the default', { startsWithDefault: true }, work, [home!, work!], 2],
  ['none but the picked one', { onlyPicked: true }, undefined, [home!]],
  ['the picked one, when the book is lost', { startsWithDefault: true }, work, undefined, 2],
])('%s', async (_what, rule, picked, lists, id) => {
  if (picked) storage.set('ptAddress', picked as ShippingAddress)
  book.addresses.mockResolvedValue(lists && { lists })
  const delivery = useDelivery(rule)
  await delivery.settle()
  expect(delivery.address.value?.id).toBe(id)
})

test('a shown address stays as long as it is in the book; the picked one counts from the second look on', async () => {
  book.addresses.mockResolvedValue({ lists: [home, work] })
  const delivery = useDelivery({ startsWithDefault: true })
  storage.set('ptAddress', work!)
  await delivery.settle()
  storage.remove('ptAddress')
  await delivery.settle()
  expect(delivery.address.value).toEqual(work)
  book.addresses.mockResolvedValue({ lists: [home] })
  await delivery.settle()
  expect(delivery.address.value).toEqual(home)
  book.addresses.mockResolvedValue({ lists: [asDefault(home), school] })
  storage.set('ptAddress', school!)
  await delivery.settle()
  expect(delivery.address.value?.id).toBe(3)
})
