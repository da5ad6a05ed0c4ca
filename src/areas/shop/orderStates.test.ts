import { expect, test } from 'vitest'
import { isPaid, stateOf, type OrderState } from './orderStates'

test.each<[place: 'list' | 'detail', order: OrderState, offered: string[]]>([
  ['list', { status: 3 }, []],
  ['list', { status: 30 }, ['delete', 'rate']],
  ['detail', { status: 3, evaluation_status: 0 }, ['rate']],
  ['detail', { status: 3, evaluation_status: 1 }, []],
  ['list', { status: 2, refund_status: 0 }, ['return', 'follow', 'confirm']],
  ['list', { status: 5, refund_status: 2 }, []],
  ['list', { status: 5, refund_status: 3 }, ['followReturn']],
  ['detail', { status: 5, refund_status: 3 }, ['waybill', 'followReturn']],
])('in a %s %o offers %o', (place, order, offered) => {
  expect(stateOf(order)?.[place] ?? []).toEqual(offered)
})

test('only an order that says so is paid', () => {
  const states = [0, 1, 2, 3, 30, 4, 5, undefined, null] as number[]
  expect(states.filter(status => isPaid({ status }))).toEqual([1, 2, 3, 30, 5])
})
