import { expect, test } from 'vitest'
import { boardRows, freePlaces } from './board'
import type { BoardEntry, GroupMember } from './types'

const entry = (name: string) => ({ name, avatars: [] }) as unknown as BoardEntry
const members = [{ avatar: 'a' }, { avatar: 'b' }] as GroupMember[]

test('the own group stands first with its own place, once, and the others count from 1', () => {
  const reply = { mine: { ...entry('own'), rank_num: 26 }, lists: [entry('x'), entry('y')], total_page: 3 }
  const places = (page: number) => boardRows(reply, page, members).map(({ name, place }) => [name, place])
  expect(places(1)).toEqual([
    ['own', 26],
    ['x', 1],
    ['y', 2],
  ])
  expect(places(2)).toEqual([
    ['x', 11],
    ['y', 12],
  ])
  expect(boardRows(reply, 1, members)[0]!.avatars).toEqual(['a', 'b'])
  expect(boardRows({ ...reply, mine: null }, 1, members)[0]).toMatchObject({ name: 'x', place: 1 })
})

test('a small group shows one or two free places', () => {
  expect([1, 2, 3, 4, 5].map(freePlaces)).toEqual([2, 2, 1, 0, 0])
})
