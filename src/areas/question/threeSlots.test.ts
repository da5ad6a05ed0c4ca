import { beforeEach, expect, test, vi } from 'vitest'
import { useThreeSlots } from './threeSlots'

const tips: string[] = []

beforeEach(() => {
  vi.useFakeTimers()
  tips.length = 0
  return () => vi.useRealTimers()
})

function slotsOf(count: number) {
  const slots = useThreeSlots<{ id: number }>(end => tips.push(end))
  slots.lists.value = Array.from({ length: count }, (_, id) => ({ id }))
  return slots
}

/** The ids in the three slots, the visible one in brackets. */
function view({ show_list, displayIndex }: ReturnType<typeof slotsOf>): string {
  return show_list.value
    .map((one, slot) => (slot === displayIndex.value ? `[${one?.id}]` : one?.id))
    .join(' ')
}

test('swipes go round the slots and round the list, and tell of its ends', () => {
  const slots = slotsOf(4)
  const walk = [1, 2, 0, 1, 0, 0].map(slot => {
    tips.length = 0
    slots.swiped(slot)
    return `${view(slots)} ${tips}`
  })
  expect(walk).toEqual([
    '0 [1] 2 ',
    '3 1 [2] ',
    '[3] 0 2 last',
    '3 [0] 1 first',
    '[3] 0 2 last',
    '[3] 0 2 ', // where it stands already
  ])
})

test('with few questions the neighbours repeat, and one question is both the first and the last', () => {
  const two = slotsOf(2)
  expect(view(two)).toBe('[0] 1 1')
  const one = slotsOf(1)
  one.swiped(1)
  one.swiped(0)
  expect(tips).toEqual(['first', 'last', 'last', 'first'])
  expect(view(one)).toBe('[0] 0 0')
  const none = slotsOf(0)
  none.changeItem(true)
  expect([none.current.value, none.originIndex.value]).toEqual([undefined, 0])
})

test('arrow taps within 300 ms of a move are dropped', () => {
  const slots = slotsOf(10)
  for (const wait of [0, 200, 100, 400]) {
    vi.advanceTimersByTime(wait)
    slots.changeItem(true)
  }
  expect(slots.originIndex.value).toBe(3)
})

test('a jump shows slot 0 and no tip; the progress is 0 until the first move', () => {
  const slots = slotsOf(3)
  expect(slots.totalProgress.value).toBe(0)
  slots.jumpTo(-1)
  expect(slots.totalProgress.value).toBe(0)
  slots.swiped(2)
  slots.jumpTo(0)
  expect([view(slots), slots.totalProgress.value, tips]).toEqual(['[0] 1 2', '33.33', ['last']])
})

test.each([
  ['the current one: the next takes its place', 1, 1, 2],
  ['the current and last one', 3, 3, 2],
  ['one before the current', 2, 0, 2],
  ['one behind the current', 1, 3, 1],
])('taking out %s', (_, current, gone, shown) => {
  const slots = slotsOf(4)
  slots.jumpTo(gone)
  const item = slots.current.value!
  slots.jumpTo(current)
  slots.remove(item)
  expect([slots.lists.value.length, slots.current.value?.id]).toEqual([3, shown])
})
