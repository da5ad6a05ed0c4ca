import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { basket } from './basket'

vi.mock('@/phone/pages', () => ({ usePage: () => ({ choice: () => ref('') }) }))

const course = { price: '99.00', original_price: '199.00' }
const addOns = [
  { id: 1, price: '10.10', original_price: '20.00' },
  { id: 2, price: '5.20' },
]

test.each([
  [true, [1, 2]],
  [false, []],
])('what is ticked is ordered, and reckoned in hundredths (ticked at first: %s)', (startsTicked, first) => {
  const goods = ref(course)
  const order = basket({ goods: () => goods.value, offered: () => addOns, startsTicked })
  const ids = () => [...order.ticked.value]
  expect(ids()).toEqual(first)
  if (startsTicked) order.tick(1)
  else order.tick(2)
  order.tick(1)
  expect(ids()).toEqual([2, 1])
  expect(order.totals.value).toEqual({ count: 3, price: 11430, original: 22420 })

  goods.value = { price: '0.10', original_price: '0.20' }
  order.reset()
  expect(ids()).toEqual(first)
  order.tick(2)
  expect(order.totals.value.price).toBe(startsTicked ? 1020 : 530)
  order.reset()
  expect(ids(), 'what was unticked stays so').toEqual(startsTicked ? [1] : [])
})
